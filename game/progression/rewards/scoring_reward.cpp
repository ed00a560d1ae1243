/*
 * Draws one reward as a picture with an amount. The FreshReward variants settle which picture to
 * use and all end in Show, the one place that fills the icon and the booster label. The kind and
 * the picture travel separately, so Show can still test the original kind where the picture has
 * been swapped for coins.
 */
#include "game/progression/rewards/scoring_reward.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/season/season_item.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(ScoringReward)

RewardType ScoringReward::AsPaid(RewardType type) {
  return type == RewardType::daibi && BattlePassManager::Instance().isOver() ? RewardType::coins : type;
}

std::string ScoringReward::GetIconByRewardType(RewardType type) {
  if (type == RewardType::bp_helmet) return SeasonItem::Of(SeasonReward::rushBoard).sprite();
  if (type == RewardType::bp_role) return SeasonItem::Of(SeasonReward::rushRunner).sprite();
  return std::string(RewardIcon::SpriteOf(type == RewardType::notset ? RewardType::coins : type));
}

std::string_view ScoringReward::GetIconByRewardTypeTip(RewardType type) {
  using enum RewardType;
  constexpr RewardType inTips[] = {keys, headstart2000, scorebooster, helmet, NormalChest, SliverChest, daibi, bp_icon};
  return RewardIcon::SpriteOf(std::ranges::count(inTips, type) > 0 ? type : coins);
}

void ScoringReward::FreshReward(RewardType reward, int num) {
  FreshReward3(reward, num);
  // Has to come after FreshReward3, because for bp_helmet and bp_role Show sets the amount to an
  // empty text that would otherwise replace this one.
  rewardIcon->amount->SetText("+" + AmountText(num));
}
void ScoringReward::FreshReward2(RewardType reward, int num) { FreshReward3(AsPaid(reward), num); }
void ScoringReward::FreshReward3(RewardType reward, int num) { Show(reward, GetIconByRewardType(reward), num); }
void ScoringReward::FreshRewardTip(RewardType reward, int num) {
  // Only the picture follows AsPaid; Show gets the kind as it was passed in.
  Show(reward, GetIconByRewardTypeTip(AsPaid(reward)), num);
}

void ScoringReward::Show(RewardType reward, std::string_view icon, int num) {
  rewardIcon->Show(icon, num);
  if (reward == RewardType::bp_helmet || reward == RewardType::bp_role) rewardIcon->amount->SetText("");
  if (!ScorePlus) return;
  // Also switches the label off for other kinds, so a widget that is used again doesn't keep an
  // earlier booster's text.
  ScorePlus->object().SetActive(reward == RewardType::scorebooster);
  if (reward == RewardType::scorebooster)
    ScorePlus->SetText("+" + ToString(Truncate(PlayerInfo::Instance().GetPowerupDuration(PropType::scorebooster))));
}

}  // namespace play
