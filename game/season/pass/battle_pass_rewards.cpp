#include "game/season/pass/battle_pass_rewards.h"

#include <optional>

#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/progression/chests/open_box_popup.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_btn.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/shop/purchases/character_screen_manager.h"
#include "game/shop/purchases/purchase_handler.h"
#include "game/startup/global_init.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

std::optional<ChestType> ChestOf(RewardType reward) {
  if (reward == RewardType::NormalChest) return ChestType::Normal;
  if (reward == RewardType::SliverChest) return ChestType::Sliver;
  return {};
}

void MarkClaimed(int tier) {
  GameStats::SetBattlePassRewardIdx(tier);
  OrvelApp::Statistics3(StatisticsEventOne::data_bp, "claim_tier", tier);
  SaveTogether();
}

}  // namespace

/// Gives the pass's runner and board itself, because PayReward would give those of the special modes.
void BattlePassRewards::ClaimTier(int tier) {
  if (!BattlePassBtn::HasRewardToGet(tier)) return;
  const BattlePassItemData item = *BattlePassDatas::Instance().GetBattlePassItemData(tier);
  MarkClaimed(tier);
  if (const std::optional<ChestType> chest = ChestOf(item.Freereward)) {
    OpenBoxPopup::Open(*chest);
  } else if (item.Freereward == RewardType::bp_helmet) {
    PlayerInfo::Instance().UnlockHelmet(GlobalInit::BattlePassHelmReward);
    UIScreenController::Instance().ShowUnlockAnimationForHelmet(GlobalInit::BattlePassHelmReward);
  } else if (item.Freereward == RewardType::bp_role) {
    GiveRunner(GlobalInit::BattlePassCharReward);
    const bool isLastChance = BattlePassBtn::IsBattlePassOver() && BattlePassBtn::HasLoopRewardToGet();
    if (!isLastChance) UIScreenController::Instance().CloseShownPopup("BattlePassPopup");
  } else {
    FreeRewardManager::SetRewardType(item.Freereward, "", "battlepass", item.FreerewardNum);
  }
}

void BattlePassRewards::ClaimLoopTier() {
  if (!BattlePassBtn::HasLoopRewardToGet()) return;
  const int tier = BattlePassBtn::NextLoopTier();
  const BattlePassItemData_Loop& item = BattlePassDatas::Instance().LoopTier(tier);
  MarkClaimed(tier);
  const std::optional<ChestType> chest = ChestOf(item.Freereward2);
  if (!chest)
    return FreeRewardManager::SetAwards(
        {{item.Freereward, item.FreerewardNum}, {item.Freereward2, item.FreerewardNum2}});
  OpenBoxPopup::Owe(*chest);
  FreeRewardManager::SetRewardType(item.Freereward, "", "battlepass", item.FreerewardNum, OpenBoxPopup::OpenOwed);
}

bool BattlePassRewards::CanSkip() {
  const BattlePassDatas& tiers = BattlePassDatas::Instance();
  return !BattlePassBtn::IsBattlePassOver() && !tiers.WaitsForItsDay() &&
         tiers.GetRewardLevelByCollectNum().tier < BattlePassDatas::fixedTierCount;
}

bool BattlePassRewards::Skip() {
  if (!CanSkip() || !PurchaseHandler::Charge(Currency::Keys, keysForSkip, "bpskip")) return false;
  GameStats::SetBattlePassCollectNum(GameStats::BattlePassCollectNum() +
                                     BattlePassDatas::Instance().GetRewardLevelByCollectNum().needed);
  return true;
}

void BattlePassRewards::GiveRunner(CharacterType type) {
  FreeRewardManager::MakeCharacterOwned(type);
  UIScreenController::Instance().ShowUnlockAnimationForCharacter(type, 0, true, true);
  Game::ChooseCharacter(type, 0);
  CharacterScreenManager::OnCharacterUnlocked(type, 0);
  PlayerInfo::Instance().StatisticsRoles(type, 0);
}

}  // namespace play
