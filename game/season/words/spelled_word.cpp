/*
 * Fills the word, its hint and the countdown from the day's data. Show calls the virtual Hint, so
 * a subclass can change the hint's markup and keep the rest.
 */
#include "game/season/words/spelled_word.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/season/words/daily_words_data.h"
#include "game/ui/kit/countdown.h"

namespace play {

DEFINE(SpelledWord)

void SpelledWord::Show() {
  const DailyWordsData& words = DailyWordsData::Instance();
  // An expired word loses only its countdown; the word and hint are still filled in.
  countdown->object().SetActive(clock.utc() < words.expires());
  countdown->RunUntil(words.expires());
  letter->SetText(words.ColoredWord(words.lettersHeld(), "29509a"));
  word->SetText(Hint());
}

std::string SpelledWord::Hint() const {
  const DailyWordsData& words = DailyWordsData::Instance();
  return words.Question(words.dailyWord());
}

}  // namespace play
