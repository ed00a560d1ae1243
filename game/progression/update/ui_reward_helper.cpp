/*
 * Fills those widgets that the layout has and keeps a copy of the reward, so GetReward pays what
 * was shown last; before the first RefreshUI its amount is 0.
 */
#include "game/progression/update/ui_reward_helper.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/progression/rewards/prizes.h"

namespace play {

DEFINE(UIRewardHelper)

void UIRewardHelper::RefreshUI(const UpdateReward& reward) {
  reward_ = reward;
  if (Icon) Icon->SetSprite(reward.icon);
  if (description) description->SetText(NameOf(reward.kind()));
  if (!Number) return;
  Number->SetText("X " + ToString(reward.number));
  Number->color = reward.color;
}

}  // namespace play
