/*
 * Chooses the sprite and the amount text for a reward. The FreshReward methods differ in whether
 * the type first goes through AsPaid and in which sprite lookup they use, and all of them end in
 * Show. Show fills the icon and then adjusts the texts for a few special types.
 */
#include "game/ui/kit/scoring_reward.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/reward_icon.h"

namespace play {

DEFINE(ScoringReward)

namespace {

struct Icon {
  RewardType type;
  std::string_view sprite;
  // If false, GetIconByRewardTypeTip shows the first icon of the table instead.
  bool inTips = true;
};
// The first entry is also the fallback for types that have none, so coins must stay first.
constexpr Icon icons[] = {
    {RewardType::coins, "box_icon_coin"},
    {RewardType::keys, "box_icon_gem"},
    {RewardType::headstart2000, "box_icon_headstart"},
    {RewardType::scorebooster, "box_icon_scoreboost"},
    {RewardType::kenzoSymbol, "Unlock_l", false},
    {RewardType::wembrastSymbol, "Unlock_t", false},
    {RewardType::helmet, "box_icon_helmet"},
    {RewardType::seb, "A_level_exp", false},
    {RewardType::NormalChest, "normal_box"},
    {RewardType::SliverChest, "silver_box"},
    {RewardType::vampireSymbol, "Unlock_v", false},
    {RewardType::workerSymbol, "Unlock_b", false},
    {RewardType::daibi, "box_event_token"},
    {RewardType::bp_icon, "bp_icon"},
    {RewardType::bp_helmet, "Crazy_Runner_icon_board", false},
    {RewardType::bp_role, "Crazy_Runner_icon_role", false},
};

const Icon& IconOf(RewardType type) {
  // Searches from the front, so if a type were listed twice, the first entry would win.
  const auto found = std::ranges::find(icons, type, &Icon::type);
  return found == std::end(icons) ? icons[0] : *found;
}

}  // namespace

RewardType ScoringReward::AsPaid(RewardType type) {
  // Once the battle pass is over, daibi turns into coins; the number stays as it is.
  return type == RewardType::daibi && BattlePassManager::Instance().isOver() ? RewardType::coins : type;
}

std::string_view ScoringReward::GetIconByRewardType(RewardType type) { return IconOf(type).sprite; }
std::string_view ScoringReward::GetIconByRewardTypeTip(RewardType type) {
  return (IconOf(type).inTips ? IconOf(type) : icons[0]).sprite;
}

void ScoringReward::FreshReward(RewardType reward, int num) {
  FreshReward3(reward, num);
  // Has to come after FreshReward3, whose Show sets the amount too. It also replaces the empty
  // text of bp_helmet and bp_role, so these show a number here.
  rewardIcon->amount->SetText("+" + AmountText(num));
}
void ScoringReward::FreshReward2(RewardType reward, int num) { FreshReward3(AsPaid(reward), num); }
void ScoringReward::FreshReward3(RewardType reward, int num) { Show(reward, GetIconByRewardType(reward), num); }
void ScoringReward::FreshRewardTip(RewardType reward, int num) {
  // Only the icon follows the paid type. Show gets the original one, which makes no difference for
  // daibi, because Show treats neither it nor coins specially.
  Show(reward, GetIconByRewardTypeTip(AsPaid(reward)), num);
}

void ScoringReward::Show(RewardType reward, std::string_view icon, int num) {
  rewardIcon->Show(icon, num);
  // Has to follow rewardIcon->Show, which is given the number.
  if (reward == RewardType::bp_helmet || reward == RewardType::bp_role) rewardIcon->amount->SetText("");
  if (!ScorePlus) return;
  // Set for every type, so that an object reused for another reward doesn't keep the score
  // booster's label.
  ScorePlus->object().SetActive(reward == RewardType::scorebooster);
  if (reward == RewardType::scorebooster)
    ScorePlus->SetText("+" + Text(Truncate(PlayerInfo::Instance().GetPowerupDuration(PropType::scorebooster))));
}

}  // namespace play
