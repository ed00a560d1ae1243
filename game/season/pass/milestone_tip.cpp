#include "game/season/pass/milestone_tip.h"

#include <utility>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/season/pass/play_through.h"
#include "game/season/reward_looks.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(MilestoneTip)

void MilestoneTip::Collapse() {
  Stop(switching_);
  BottomTipAni->Stop();
  BottomTipAni->object().SetLocalScale({1, 0, 1});
  shownTier_ = 0;
}

int MilestoneTip::TierFor(float scrollValue) {
  using Tiers = BattlePassDatas;
  constexpr struct {
    int tier;
    float upToScrollValue;
  } milestones[] = {{Tiers::coinsTier, 0.27f}, {Tiers::boardTier, 0.63f}, {Tiers::runnerTier, 0.964f}};
  for (const auto& [tier, upToScrollValue] : milestones)
    if (scrollValue <= upToScrollValue && GameStats::BattlePassRewardIdx() <= tier) return tier;
  return 0;
}

void MilestoneTip::Follow(float scrollValue) {
  const int tier = TierFor(scrollValue);
  if (tier != shownTier_ && !switching_.Running()) switching_ = Start(SwitchTo(tier));
}

Routine MilestoneTip::SwitchTo(int tier) {
  const int before = std::exchange(shownTier_, tier);
  if (before != 0) co_await PlayThrough(BottomTipAni, "BattlePass_reward_tip_close");
  if (tier == 0) co_return;
  Fill(tier);
  co_await PlayThrough(BottomTipAni, "BattlePass_reward_tip_open");
}

void MilestoneTip::Fill(int tier) {
  const BattlePassItemData item = *BattlePassDatas::Instance().GetBattlePassItemData(tier);
  const LanguageKey reward = item.Freereward == RewardType::bp_role     ? LanguageKey::BP_REWARD01
                             : item.Freereward == RewardType::bp_helmet ? LanguageKey::BP_REWARD02
                             : item.Freereward == RewardType::keys      ? LanguageKey::BP_REWARD04
                                                                        : LanguageKey::BP_REWARD03;
  icon->SetSprite(PassRewardSprite(item.Freereward));
  text->SetText(Format(Strings::Get(LanguageKey::BP_REWARD_TIP),
                       {ToString(tier), Format(Strings::Get(reward), AmountText(item.FreerewardNum))}));
}

}  // namespace play
