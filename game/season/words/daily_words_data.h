#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "game/profile/preference.h"
#include "game/profile/timers.h"
#include "game/progression/chests/chests_data.h"

namespace play {

enum class LanguageKey : int;

/// The words to spell, and the chests for days in a row on which the player spells them: content/season/Words.
class WordTable : public Component {
 public:
  static const WordTable& Instance();

  struct OneWords {
    int id = 0;
    std::string word;        // with letters from A to Z; the same in every language
    LanguageKey question{};  // its hint, with "#" as a placeholder for the word
    RECORD(OneWords, id, word, question)
  };
  struct OnedailywordsReward {
    ChestType reward = ChestType::Normal;
    int num = 1;  // the number of prizes in a golden chest
    RECORD(OnedailywordsReward, reward, num)

    std::string_view sprite() const;
  };
  COMPONENT(WordTable, WordsList, WordsReward)
  std::vector<OneWords> WordsList;
  std::vector<OnedailywordsReward> WordsReward;  // a chest for each day in a row

  int StreakDay(int streak) const;  // the streak's index in WordsReward, whose last chest repeats
  const OnedailywordsReward& RewardOf(int streak) const;
};

/// The word of the day, by UTC. The runner collects its letters on the track, from the first to the last. The last
/// letter earns a chest, which gets better with the number of days in a row. A run that goes on past midnight keeps its
/// word.
class DailyWordsData {
 public:
  static DailyWordsData& Instance();
  DailyWordsData();

  static constexpr Preference current_wordID{"current_wordID"};
  /// The number of days in a row, up to yesterday, on which the player completed the word.
  static constexpr Preference current_dayRewardID{"current_dayRewardID"};
  static constexpr Preference dailylettersShowYellowBtn{"dailylettersShowYellowBtn"};  // 1: the word has been seen

  // ---- today's word; empty if the table no longer has it
  std::string_view dailyWord() const;
  std::string Question(std::string_view word) const;  // the word's hint, with `word` in place of "#"
  DateTime expires() const { return freshTime_.NextFreeDTime(); }
  void FreshUnlockTime();  // picks the next word if this one has expired

  // ---- its letters
  int lettersHeld() const;
  char GetNewDailyLetter() const;  // the first missing letter, or 0
  bool IsLetterMissing() const { return GetNewDailyLetter() != 0; }
  bool isDailyWordComplete() const { return !dailyWord().empty() && !IsLetterMissing(); }
  /// The word with colour markup: the first `held` letters in gold, the others in `missingColor` (RRGGBB).
  std::string ColoredWord(int held, std::string_view missingColor) const;
  void PickedupLetter(char letter);
  Event<> OnLetterChanged;

  /// Takes the chest of a completed word out of the profile, if one waits there. The caller has to open it in the same
  /// frame.
  static std::optional<WordTable::OnedailywordsReward> TakeChest();

 private:
  const WordTable::OneWords* Today() const;
  void Complete(char lastLetter);

  DateTimeS freshTime_{"DailyWordsFreshTime", MaxTimes::NextMidnight};         // when the word expires
  DateTimeS lastGetRewardTime_{"DailyWordsLastGetRewardTime", MaxTimes::Now};  // the day of the last completed word
};

}  // namespace play
