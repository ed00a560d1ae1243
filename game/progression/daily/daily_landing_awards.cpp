/*
 * Loads the daily landing awards from one table and keeps them in two calendars of equal length.
 * LoadFile gives the first half of the rows to one and the second half to the other, and
 * GetDailyLandingAwardByID picks a day from either. SaveFile writes both back in the same order,
 * so that the table splits at the same place when it is loaded again.
 */
#include "game/progression/daily/daily_landing_awards.h"

#include "engine/core/global.h"
#include "engine/core/log.h"
#include "game/data/character_themes.h"
#include "game/progression/rows.h"

namespace play {

// These names are the keys in the stored rows, so renaming one here cuts it off from existing
// tables.
template <class Visitor> static void VisitMembers(DailyLandingAward& award, Visitor& visit) {
  visit("type", award.type);
  visit("Amount", award.Amount);
  visit("chestType", award.chestType);
  visit("characterType", award.characterType);
  visit("characterThemeIndex", award.characterThemeIndex);
  visit("helmetType", award.helmetType);
}

namespace {

constexpr const char* path = "Text/dailyLanding";

struct Calendar {
  std::vector<DailyLandingAward> first, repeating;
};
Global<Calendar> calendar;

// Reads enum values by their names and leaves other types to RowReader. Without the using
// declaration, the template below would hide the base class's overloads. The row is held by
// reference and must outlive the reader.
struct AwardReader : RowReader {
  explicit AwardReader(const Json& award) : RowReader(award), award(award) {}
  const Json& award;
  using RowReader::operator();
  template <Enumerated E> void operator()(const char* name, E& value) const {
    const std::string* text = TextAt(name);
    // A missing name keeps the field's default without a message; an unknown one keeps it, too,
    // but is logged.
    if (!text) return;
    if (const std::optional<E> known = FromName<E>(*text)) value = *known;
    else LogError(ToJsonText(award) + "Parse Error.");
  }
};

}  // namespace

RewardType DailyLandingAward::rewardType() const {
  switch (type) {
    case DailyLandingRewardType::Coins: return RewardType::coins;
    case DailyLandingRewardType::Keys: return RewardType::keys;
    case DailyLandingRewardType::ScoreBooster: return RewardType::scorebooster;
    case DailyLandingRewardType::HeadSprint: return RewardType::headstart2000;
    // Awards of other types have no RewardType, so callers must look at the type itself.
    default: return RewardType::notset;
  }
}

LanguageKey DailyLandingAward::characterName() const {
  const CharacterTheme* outfit = CharacterThemes::GetThemeForCharacter(characterType, characterThemeIndex);
  // Without a matching outfit, the award goes by the character's own name.
  return outfit ? outfit->title : Characters::characterData().at(characterType).name;
}

DailyLandingAward DailyLandingAward::Parse(std::string_view json) {
  return ReadRow<DailyLandingAward, AwardReader>(json);
}
std::string DailyLandingAward::ToJson(const DailyLandingAward& award) { return WriteRow(award); }

std::vector<DailyLandingAward>& DailyLandingAwards::firstAwards() { return calendar->first; }
std::vector<DailyLandingAward>& DailyLandingAwards::awards() { return calendar->repeating; }

const DailyLandingAward* DailyLandingAwards::GetDailyLandingAwardByID(int day, bool first) {
  const std::vector<DailyLandingAward>& days = first ? firstAwards() : awards();
  // Days count from 1, so day 1 is index 0; day 0 or a day past the end gives null. The pointer is
  // valid only until LoadFile fills the calendars again.
  return day >= 1 && day <= static_cast<int>(days.size()) ? &days[static_cast<std::size_t>(day - 1)] : nullptr;
}

bool DailyLandingAwards::LoadFile() {
  const std::optional<Json> file = ReadTable(path);
  // A missing or empty table leaves the calendars as they were.
  if (!file || !file->is_array() || file->empty()) return false;
  std::vector<DailyLandingAward> days;
  EachRow(path, *file,
          [&](const std::string&, const std::string& row) { days.push_back(DailyLandingAward::Parse(row)); });
  // 14 rows give 7 and 7. With 15 rows, half is still 7 and the last row is dropped.
  const auto half = static_cast<std::ptrdiff_t>(days.size() / 2);
  calendar->first.assign(days.begin(), days.begin() + half);
  calendar->repeating.assign(days.begin() + half, days.begin() + 2 * half);
  return true;
}

bool DailyLandingAwards::SaveFile() {
  // Each award is stored as a string of JSON inside the array, the form that Parse takes.
  Json file = Json::array();
  for (const std::vector<DailyLandingAward>* days : {&calendar->first, &calendar->repeating})
    for (const DailyLandingAward& award : *days) file.push_back(DailyLandingAward::ToJson(award));
  return WriteTable(path, file);
}

}  // namespace play
