/*
 * Holds the table of level bands and answers from it what a level costs, what a mission pays and
 * which prizes the video box offers. LoadFile() fills the table, and the lookups go through
 * BandOf(), which picks the band for a level. The prizes are then drawn from the lists of that
 * band. Callers get pointers into the table, so these must not be kept across another LoadFile().
 */
#include "game/progression/levels/level_exp_manager.h"

#include "engine/content/records.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/profile/player_info.h"
#include "game/profile/timers.h"
#include "game/progression/levels/experience.h"
#include "game/progression/rewards/character_tokens.h"
#include "game/progression/rows.h"
#include "game/progression/weighted.h"

namespace play {

namespace {

constexpr const char* path = "Characters/levelExp";

Global<OrderedMap<int, LevelExpManager::LevelExpData>> bands;

bool IsUsefulToken(LevelPrizeType type) {
  // The range check relies on the characters' tokens standing next to each other in
  // LevelPrizeType, from Kenzo to Work.
  return type >= LevelPrizeType::Kenzo && type <= LevelPrizeType::Work && IsOfUse(RewardOf(type));
}

OrderedMap<int, LevelExpManager::LevelExpData> BuiltIn() {
  using Manager = LevelExpManager;
  const std::vector<Manager::LevelAwardStruct> awards(2);
  const std::vector<Manager::PrizeEntry> prizes(3);
  // The bands overlap, and the first match wins: levels 1 to 9 use 29, and 10 to 19 use 39.
  // Neither key reaches the number of bands, so from level 20 on there is no band, and
  // GetExpCoefficient() falls back to 29.
  return {{0, {1, 10, 29, 2, 2, awards, prizes, prizes, prizes}},
          {1, {2, 20, 39, 2, 2, awards, prizes, prizes, prizes}}};
}

}  // namespace

OrderedMap<int, LevelExpManager::LevelExpData>& LevelExpManager::levelExpDatas() { return *bands; }

// ---- the table

bool LevelExpManager::LoadFile() {
  const std::optional<Json> file = ReadTable(path);
  if (!file) {
    LogError("the table of levels is missing; using the built-in ones");
    *bands = BuiltIn();
    return false;
  }
  if (!file->is_object() || file->empty()) return false;
  // Rows are gathered here first, so that a JsonError leaves the bands in use untouched.
  OrderedMap<int, LevelExpData> read;
  EachRow(path, *file, [&](const std::string& key, const std::string& row) {
    const std::optional<int> number = ParseInt(key);
    if (!number || read.contains(*number)) throw JsonError("each band needs a number of its own");
    read.insert_or_assign(*number, FromJson<LevelExpData>(row));
  });
  *bands = std::move(read);
  return true;
}

bool LevelExpManager::SaveFile() {
  Json file = Json::object();
  for (const auto& [key, band] : *bands) file[ToString(key)] = ToJson(band, EnumFormat::AsNumbers);
  // An empty table is not written, and counts as a failure.
  return !bands->empty() && WriteTable(path, file);
}

// ---- what a level costs and brings

const LevelExpManager::LevelExpData* LevelExpManager::BandOf(float level) {
  // With three bands keyed 1, 2 and 3, the last one takes the levels that the first two lack. With
  // keys 0, 1 and 2, none does, and a level outside their ranges gives null.
  for (const auto& [key, band] : *bands)
    if (band.Contains(level) || key >= static_cast<int>(bands->size())) return &band;
  return nullptr;
}

float LevelExpManager::GetExpCoefficient(int level) {
  const LevelExpData* band = BandOf(static_cast<float>(level));
  return static_cast<float>(band ? band->expCoefficient : 29);
}

// With a coefficient of 29, level 1 costs 50 and level 5 costs 29 * 4 + 50 = 166.
float LevelExpManager::GetNeededExp(int level) { return GetExpCoefficient(level) * static_cast<float>(level - 1) + 50; }

OrderedMap<LevelAwardType, int> LevelExpManager::GetTaskLevelRewards(float level) {
  OrderedMap<LevelAwardType, int> awards;
  if (const LevelExpData* band = BandOf(level))
    for (const LevelAwardStruct& award : band->levelAwards)
      awards.insert_or_assign(award.levelAwardType, award.awardNum);
  return awards;
}

TimeCoolDown LevelExpManager::NextTaskCoolDown() { return {"GetNextTaskCoolingDown", 4 * 3600, false}; }

// ---- the video box

RewardType RewardOf(LevelPrizeType prize) {
  using enum RewardType;
  // Must stay in the order of LevelPrizeType, whose value is the index here. None is one past the
  // end and so gives `notset`.
  constexpr RewardType inOrder[] = {seb,           meb,         leb, coins, keys, collect, kenzoSymbol, wembrastSymbol,
                                    vampireSymbol, workerSymbol};
  const auto index = static_cast<std::size_t>(prize);
  return index < std::size(inOrder) ? inOrder[index] : notset;
}

std::vector<const LevelExpManager::PrizeEntry*> LevelExpManager::GetLevelFreeViewBox(float level, int count,
                                                                                     bool withCollect) {
  std::vector<const PrizeEntry*> prizes(withCollect ? 3 : 2);
  const LevelExpData* band = BandOf(level);
  if (!band) return prizes;
  // The level cap is checked against the player's own level, not `level`. A band that was chosen
  // only as the catch-all doesn't contain the level, so it also gives a token in the first slot.
  const bool canLevelUp = PlayerInfo::Instance().amountOfLevel() < Experience::topLevel && band->Contains(level);
  prizes[0] = canLevelUp ? band->Roll() : band->Roll3();
  prizes[1] = band->Roll2(count);
  if (withCollect) prizes[2] = band->Roll3();
  return prizes;
}

const LevelExpManager::PrizeEntry* LevelExpManager::LevelExpData::Roll() const { return PickWeighted(prizeEntries); }

const LevelExpManager::PrizeEntry* LevelExpManager::LevelExpData::Roll2(int) const {
  // Without an entry for coins, the first entry of the list stands in.
  const auto coins = std::ranges::find(prizeEntries2, PrizeEntryType::Coin, &PrizeEntry::itemType);
  return coins != prizeEntries2.end() ? &*coins : prizeEntries2.empty() ? nullptr : &prizeEntries2.front();
}

const LevelExpManager::PrizeEntry* LevelExpManager::LevelExpData::Roll3() const {
  return PickWeighted(prizeEntries3, [](const PrizeEntry& prize) { return IsUsefulToken(prize.itemType); });
}

}  // namespace play
