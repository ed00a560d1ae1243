/*
 * Fills a prize card, flips it into view after a delay, and works out where each card of a group
 * belongs.
 */
#include "game/ui/kit/prize_card.h"

#include "engine/core/fields.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/progression/rewards/prizes.h"
#include "game/progression/rewards/reward_icon.h"

namespace play {

DEFINE(PrizeCard)

void PrizeCard::Show(RewardType type, int amount) {
  const PrizeEntryTemplate* prize = PrizeTemplateOf(type);
  fill->SetSprite(prize ? std::string_view(prize->bg_large) : "stamp_s");
  reward->Show(type, amount);
  scoreLbl->SetText(RewardCaption(type));
  if (description) description->SetText(NameOf(type));
}

float PrizeCard::Appear(float delay) {
  // Ends an earlier delay that is still running, so that it can't start the clip a second time.
  Stop(appearing_);
  appearing_ = Start(AppearAfter(delay));
  return anim->State("Appear")->length();
}

Routine PrizeCard::AppearAfter(float delay) {
  anim->Stop();
  // Hides the card during the delay; the clip has to bring the scale back.
  fill->object().SetLocalScale(0);
  if (delay > 0) co_await RealSeconds(delay);
  anim->Play("Appear");
}

glm::vec2 PrizeCard::PositionOf(int index, int count, glm::vec2 pitch) {
  // Four cards make two rows of two. For card 3 of 5, rowLength is 3, row 1 and inRow 2, so it
  // sits half a pitch left of and below the origin.
  const int rowLength = count == 4 ? 2 : 3;
  const int rows = (count + rowLength - 1) / rowLength, row = index / rowLength;
  const int inRow = std::min(count - row * rowLength, rowLength);
  return pitch * glm::vec2(2 * (index % rowLength) - (inRow - 1), rows - 1 - 2 * row) * 0.5f;
}

}  // namespace play
