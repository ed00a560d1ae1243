#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "game/profile/remembered.h"
#include "game/profile/timers.h"
#include "game/progression/chests/chests_data.h"

namespace play {

enum class LanguageKey : int;

/// The words and the chests of a streak: content/season/Words.
class WordTable : public Component {
 public:
  static const WordTable& Instance();

  struct OneWords {
    int id = 0;
    std::string word;        // A to Z, the same in every language
    LanguageKey question{};  // its hint, with "#" in the place of the word
    RECORD(OneWords, id, word, question)
  };
  struct OnedailywordsReward {
    ChestType reward = ChestType::Normal;
    int num = 1;  // prizes of a golden chest
    RECORD(OnedailywordsReward, reward, num)

    std::string_view sprite() const;
  };
  COMPONENT(WordTable, WordsList, WordsReward)
  std::vector<OneWords> WordsList;
  std::vector<OnedailywordsReward> WordsReward;  // for each further day in a row

  int StreakDay(int streak) const;  // its place in WordsReward, whose last chest repeats
  const OnedailywordsReward& RewardOf(int streak) const;
};

/// The word of the UTC day. Its letters are collected on the track from left to right; the last one earns a chest that
/// grows with the days in a row. A run that lasts over midnight keeps its word.
class DailyWordsData {
 public:
  static DailyWordsData& Instance();
  DailyWordsData();

  static constexpr Remembered current_wordID{"current_wordID"};
  static constexpr Remembered current_dayRewardID{"current_dayRewardID"};              // days in a row before this one
  static constexpr Remembered dailylettersShowYellowBtn{"dailylettersShowYellowBtn"};  // 1: the word has been seen

  // ---- today's word; empty if the table no longer has it
  std::string_view dailyWord() const;
  std::string Question(std::string_view word) const;  // its hint, with this in the place of the word
  DateTime expires() const { return freshTime_.NextFreeDTime(); }
  void FreshUnlockTime();  // draws the next one if it has expired

  // ---- its letters
  int lettersHeld() const;
  char GetNewDailyLetter() const;  // the first that is missing, or 0
  bool HasLetterLeft() const { return GetNewDailyLetter() != 0; }
  bool isDailyWordComplete() const { return !dailyWord().empty() && !HasLetterLeft(); }
  /// With markup: the first `held` letters in gold, the others in a colour, RRGGBB.
  std::string Spelled(int held, std::string_view missingColor) const;
  void PickedupLetter(char letter);
  Event<> OnLetterChanged;

  /// The chest of a completed word waits in the profile. Whoever takes it opens it in the same frame.
  static std::optional<WordTable::OnedailywordsReward> TakeChest();

 private:
  const WordTable::OneWords* Today() const;
  void Complete(char lastLetter);

  DateTimeS freshTime_{"DailyWordsFreshTime", LatestMoment::NextMidnight};         // at which the word expires
  DateTimeS lastGetRewardTime_{"DailyWordsLastGetRewardTime", LatestMoment::Now};  // the day of the last full word
};

}  // namespace play
