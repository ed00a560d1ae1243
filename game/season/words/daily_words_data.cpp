/*
 * Picks the word of the day, tracks its letters and hands out the chests for completed words.
 * FreshUnlockTime begins a day, called by the constructor and by NewDay. PickedupLetter sets a bit
 * in the profile for each letter; the last one leads to Complete, which queues a chest until
 * TakeChest removes it. Everything here is derived from stored preferences and the profile, and
 * OnLetterChanged tells listeners when the word or its letters change.
 */
#include "game/season/words/daily_words_data.h"

#include <algorithm>
#include <bit>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "game/data/authored_table.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/platform/orvel_app.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/progression/notices/ui_slider_in_controller.h"

namespace play {

DEFINE(WordTable)

const WordTable& WordTable::Instance() { return AuthoredTable<WordTable>("season/Words"); }

// With seven chests in the table, streak 2 gives index 2, and streak 9 gives 6, the last.
int WordTable::StreakDay(int streak) const { return std::clamp(streak, 0, static_cast<int>(WordsReward.size()) - 1); }

const WordTable::OnedailywordsReward& WordTable::RewardOf(int streak) const {
  return WordsReward.at(static_cast<std::size_t>(StreakDay(streak)));
}

std::string_view WordTable::OnedailywordsReward::sprite() const {
  return reward == ChestType::Gold ? "A_box_ingame_super" : reward == ChestType::Sliver ? "sliver_box" : "normal_box";
}

// ---- the day

namespace {

/// Uses a copy of the game's random generator, so that a seed lays the same track whether or not a day has begun.
int PickWordExcept(int lastId) {
  std::vector<int> ids;
  for (const WordTable::OneWords& each : WordTable::Instance().WordsList)
    if (each.id != lastId) ids.push_back(each.id);
  // The last word comes again only if the table has no other.
  return ids.empty() ? lastId : Random(random).OneOf(ids);
}

const Subscription newDay(NewDay::utc, [] { DailyWordsData::Instance().FreshUnlockTime(); });

}  // namespace

DailyWordsData& DailyWordsData::Instance() {
  static Global<DailyWordsData> instance;
  return *instance;
}

DailyWordsData::DailyWordsData() { FreshUnlockTime(); }

void DailyWordsData::FreshUnlockTime() {
  // Until the word expires, further calls change nothing, so both the constructor and the event
  // can call this.
  if (clock.utc() <= expires()) return;
  const DateTime today = clock.utc().midnight();
  // If the last completed word was that of the 4th, the streak grows on the 5th, but starts again
  // at 0 on the 6th.
  const bool inARow = lastGetRewardTime_.NextFreeDTime().midnight() == today - Duration::Days(1);
  current_dayRewardID.Set(inARow ? current_dayRewardID() + 1 : 0);
  current_wordID.Set(PickWordExcept(current_wordID()));
  dailylettersShowYellowBtn.Set(0);
  freshTime_.SetFreeTime(today + Duration::Days(1));
  // The bits stand for positions in the word, so they have to be cleared along with it.
  PlayerInfo::Instance().current_wordGet.Set(0);
  SaveTogether();
  OnLetterChanged();
}

// ---- the word

const WordTable::OneWords* DailyWordsData::Today() const {
  const auto& words = WordTable::Instance().WordsList;
  // The stored id may be missing from the table; the word is then empty, and counts as neither
  // missing a letter nor complete.
  const auto found = std::ranges::find(words, current_wordID(), &WordTable::OneWords::id);
  return found == words.end() ? nullptr : &*found;
}

std::string_view DailyWordsData::dailyWord() const { return Today() ? Today()->word : std::string_view(); }

std::string DailyWordsData::Question(std::string_view word) const {
  std::string hint;
  for (const char each : Strings::Get(Today() ? Today()->question : LanguageKey::NULL_))
    if (each == '#') hint += word;
    else hint += each;
  return hint;
}

// ---- its letters

int DailyWordsData::lettersHeld() const {
  // Counts the set bits from the lowest up to the first gap: binary 0111 gives 3, 1011 gives 2.
  // The limit below keeps the result within the word.
  const int held = std::countr_one(static_cast<unsigned>(PlayerInfo::Instance().current_wordGet()));
  return std::min(held, static_cast<int>(dailyWord().size()));
}

char DailyWordsData::GetNewDailyLetter() const {
  // lettersHeld is at most the word's length, so substr stays in range and gives an empty rest for
  // a full word.
  const std::string_view missing = dailyWord().substr(static_cast<std::size_t>(lettersHeld()));
  return missing.empty() ? '\0' : missing.front();
}

std::string DailyWordsData::ColoredWord(int held, std::string_view missingColor) const {
  const std::string_view word = dailyWord();
  const std::size_t split = std::min(static_cast<std::size_t>(held), word.size());
  return Format("[FFC125]{0}[-][{1}]{2}[-]", word.substr(0, split), missingColor, word.substr(split));
}

void DailyWordsData::PickedupLetter(char letter) {
  // Accepts only the next letter in order. With "CA" of "CAT" held, another C or A is ignored.
  if (!IsLetterMissing() || letter != GetNewDailyLetter()) return;
  const int index = lettersHeld();
  ProfileValue<int>& held = PlayerInfo::Instance().current_wordGet;
  // Sets the bit after those already held: with two letters, 1 << 2 turns binary 011 into 111.
  held.Set(held() | 1 << index);
  UISliderInController::OnLetterTaskShowLetter(ToString(index));
  // Comes before the save, so that the owed chest is stored along with the last letter.
  if (isDailyWordComplete()) Complete(letter);
  SaveTogether();
  OnLetterChanged();
}

// ---- its chest

/// The word counts for its own day, even if it is completed after midnight.
void DailyWordsData::Complete(char lastLetter) {
  // Queues the streak rather than the chest; the table is consulted only when the chest is taken.
  PlayerInfo::Instance().owedWordChests.raw().push_back(current_dayRewardID());
  // A word's expiry less one day is the midnight that began its day, so finishing it at 00:10 the
  // next day still keeps the streak.
  lastGetRewardTime_.SetFreeTime(expires() - Duration::Days(1));
  UISliderInController::OnLetterTaskShowComplete(std::string(1, lastLetter));
  OrvelApp::Statistics3(StatisticsEventOne::letters_collect, "finish,1");
}

std::optional<WordTable::OnedailywordsReward> DailyWordsData::TakeChest() {
  std::vector<int>& owed = PlayerInfo::Instance().owedWordChests.raw();
  if (owed.empty()) return std::nullopt;
  // The chest that was earned first is taken first.
  const int streak = owed.front();
  owed.erase(owed.begin());
  SaveTogether();
  return WordTable::Instance().RewardOf(streak);
}

}  // namespace play
