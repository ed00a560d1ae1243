/*
 * Fills the sliding card in one of two ways: the day's word with its letters coloured, or the
 * day's reward with the completion mark. Both methods set both visibilities, so either can follow
 * the other.
 */
#include "game/season/words/letter_task_helper.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/season/words/daily_words_data.h"

namespace play {

DEFINE(LetterTaskHelper)

void LetterTaskHelper::ShowLetters(std::string_view index) {
  icon->SetSprite("letters");
  // Index 2 colours three letters; text that isn't a number counts as index 0.
  line2->SetText(DailyWordsData::Instance().ColoredWord(ParseInt(index).value_or(0) + 1, "FFFFF0"));
  line2->object().SetActive(true);
  Complete->SetActive(false);
}

void LetterTaskHelper::ShowComplted() {
  icon->SetSprite(WordTable::Instance().RewardOf(DailyWordsData::current_dayRewardID()).sprite());
  line2->object().SetActive(false);
  Complete->SetActive(true);
}

}  // namespace play
