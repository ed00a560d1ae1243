/*
 * Adds rewards to the player's profile and opens the popup that shows them. Each paying call ends
 * in PayReward, which picks the currency, upgrade, token, experience or season method that fits
 * the type. The calls that also show something pack the rewards into a Grant and pass it to Show.
 * The profile has therefore changed before the popup opens, while counting coins for missions and
 * reporting statistics wait in the callback that runs when it closes.
 */
#include "game/progression/rewards/free_reward_manager.h"

#include <algorithm>

#include "game/data/characters.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/progression/chests/chests_data.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/progression/rewards/character_tokens.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/shop/purchases/character_screen_manager.h"
#include "game/startup/global_init.h"
#include "game/ui/figures/ui_pos_scales_and_atlas.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

/// Counts a reward for missions, and reports it. Both wait until the player has closed the popup that shows the reward.
void CountClaimed(const FreeRewardPopupData& reward) {
  // Coins advance the mission by the full amount even when nothing is reported. Statistics need a
  // name in event3 and take coins and keys only, keys under gems_get. Coins from ShowAwards, for
  // example, count for the mission but send no statistics.
  const bool isCoins = reward.rewardType == RewardType::coins;
  if (isCoins) TasksManager::Instance().PlayerDidThis(TaskTarget::EarnCoin, reward.num);
  if (!reward.event3.empty() && (isCoins || reward.rewardType == RewardType::keys))
    OrvelApp::Statistics3(isCoins ? StatisticsEventOne::coins_get : StatisticsEventOne::gems_get, reward.event3,
                          reward.num);
}

void Show(const Grant& grant) {
  // The lambda keeps its own copy of the grant, because the callers build theirs as temporaries
  // that are gone by the time the popup closes.
  UIScreenController::Instance().PushPopup("GetFreeRewardPopup", grant, [grant] {
    for (const FreeRewardPopupData& reward : grant) CountClaimed(reward);
    // Only the callback of the first reward is ever called, once all rewards have been counted. A
    // callback stored on a later reward would be ignored.
    if (!grant.empty() && grant.front().getCallback) grant.front().getCallback();
  });
}

// ---- what some kinds of rewards do

void GiveExperience(PrizeEntryType box, int amount) {
  PlayerInfo& player = PlayerInfo::Instance();
  // A box is worth its ExpPoint, so 3 boxes of 50 points add 150. The amount is widened to 64 bits
  // before the multiplication, and a box without a template adds nothing.
  if (const PrizeEntryTemplate* entry = ChestsData::GetPrizeEntryTemplate(box))
    player.AddExp(std::int64_t{amount} * entry->ExpPoint);
}

// The result of MakeCharacterOwned isn't used, so the animation is shown and the character is
// selected even if the player already had it.
void GiveSeasonCharacter() {
  const CharacterType type = GlobalInit::SuperRunCharReward;
  PlayerInfo::Instance().StatisticsRoles(type, 0);
  FreeRewardManager::MakeCharacterOwned(type);
  CharacterScreenManager::OnCharacterUnlocked(type, 0);
  UIScreenController::Instance().ShowUnlockAnimationForCharacter(type, 0, true, false);
  Game::ChooseCharacter(type, 0);
}

// Unlocks the season's board and puts it on at once, which replaces the board the player had
// chosen. Like the season's character, it ignores the amount passed to PayReward.
void GiveSeasonBoard() {
  const HelmType type = GlobalInit::SuperRunHelmReward;
  PlayerInfo::Instance().UnlockHelmet(type);
  PlayerInfo::Instance().currentHelmet.Set(type);
  UIScreenController::Instance().ShowUnlockAnimationForHelmet(type);
}

}  // namespace

void FreeRewardManager::PayReward(RewardType type, int amount, std::string_view event) {
  SaveTogether();
  PlayerInfo& player = PlayerInfo::Instance();
  // There is no default, so a compiler that checks switches over enums can point out a new type
  // that has no payment yet. `event` reaches only the three currencies.
  switch (type) {
    case RewardType::coins: return player.Add(Currency::Coins, amount, event);
    case RewardType::keys: return player.Add(Currency::Keys, amount, event);
    case RewardType::daibi: return player.Add(Currency::EventTokens, amount, event);
    case RewardType::headstart2000: return player.IncreaseUpgradeAmount(PropType::headstart2000, amount);
    case RewardType::scorebooster: return player.IncreaseUpgradeAmount(PropType::scorebooster, amount);
    case RewardType::helmet: return player.IncreaseUpgradeAmount(PropType::helmet, amount);
    case RewardType::kenzoSymbol:
    case RewardType::wembrastSymbol:
    case RewardType::vampireSymbol:
    case RewardType::workerSymbol: return player.CollectSymbol(CharacterOf(type), amount);
    case RewardType::seb: return GiveExperience(PrizeEntryType::SEB, amount);
    case RewardType::meb: return GiveExperience(PrizeEntryType::MEB, amount);
    case RewardType::leb: return GiveExperience(PrizeEntryType::LEB, amount);
    case RewardType::collect: return CollectUpgradeManager::Instance().AddToActiveRolePack(amount);
    // The season counter has only a getter and a setter here, so the sum is written back: 7
    // collected and an amount of 3 store 10.
    case RewardType::bp_icon: return GameStats::SetBattlePassCollectNum(GameStats::BattlePassCollectNum() + amount);
    case RewardType::bp_helmet: return GiveSeasonBoard();
    case RewardType::bp_role: return GiveSeasonCharacter();
    case RewardType::notset:
    case RewardType::NormalChest:
    case RewardType::SliverChest: return;  // the code that gives a chest also opens it
  }
}

void FreeRewardManager::PayAwards(std::initializer_list<Award> awards, std::string_view event) {
  for (const Award& award : awards) PayReward(award.type, award.amount, event);
}

bool FreeRewardManager::MakeCharacterOwned(CharacterType type) {
  PlayerInfo& player = PlayerInfo::Instance();
  if (player.IsUnlockCharacterType(type)) return false;
  const Characters::Model& row = Characters::characterData().at(type);
  // Ownership is reached by collecting the tokens that are still missing, plus one. With a price
  // of 500 and 120 collected, that is 381. With 500 or more collected, or a price of 0, std::max
  // stops at 0 and one token is still added, so the amount is never zero.
  player.CollectSymbol(type, std::max(row.Price - player.GetCollectedSymbols(type), 0) + 1);
  SaveTogether();
  // Leaving here keeps such a character from being counted twice for the mission. Characters with
  // another unlock type are counted by the two calls below.
  if (row.unlockType == Characters::UnlockType::symbols) return true;  // CollectSymbol has already counted it
  TasksManager::Instance().PlayerDidThis(TaskTarget::HaveCharacters, 1);
  player.UpdateGoogleAchievement_UnlockedCharacterCount();
  return true;
}

// ---- pay and show

void FreeRewardManager::SetAwards(std::initializer_list<Award> awards, Callback callback) {
  PayAwards(awards);
  ShowAwards(awards, std::move(callback));
}

void FreeRewardManager::SetRewardType(RewardType type, std::string_view method, std::string_view event3, int amount,
                                      Callback callback) {
  // No event is passed with the payment. The name in event3 travels with the popup's data instead,
  // and is reported when the popup closes.
  PayReward(type, amount);
  Show({{type, amount, std::string(method), std::string(event3), std::move(callback)}});
}

void FreeRewardManager::SetFreeViewReward(RewardType type, std::string_view method, std::string_view event3,
                                          Callback callback) {
  const UIPosScalesAndAtlas& amounts = UIPosScalesAndAtlas::Instance();
  // Any type other than coins gets the amount meant for keys.
  SetRewardType(type, method, event3,
                type == RewardType::coins ? amounts.freeViewCoinReward : amounts.freeViewGemReward,
                std::move(callback));
}

void FreeRewardManager::SetCollectReward(std::string_view method, std::string_view event3, int amount,
                                         Callback callback) {
  // Without an active campaign nothing is paid, no popup opens and the callback is never called,
  // so a caller can't depend on it to continue.
  if (CollectUpgradeManager::Instance().GetActiveRolePack())
    SetRewardType(RewardType::collect, method, event3, amount, std::move(callback));
}

void FreeRewardManager::SetDailyLandingAward(const DailyLandingAward& award, std::string_view method,
                                             Callback callback) {
  const RewardType type = award.rewardType();
  const bool reported = type == RewardType::coins || type == RewardType::keys;
  SetRewardType(type, method, reported ? "daily" : "", award.Amount, std::move(callback));
}

// ---- only show

void FreeRewardManager::ShowAwards(std::span<const Award> awards, Callback callback) {
  Grant rewards;
  for (const Award& award : awards) rewards.push_back({award.type, award.amount});
  // The callback goes to the first reward, where Show looks for it. With no awards it is dropped,
  // but the popup still opens with an empty grant.
  if (!rewards.empty()) rewards.front().getCallback = std::move(callback);
  Show(rewards);
}

void FreeRewardManager::SetPayInShopAward(RewardType type, int amount, Callback callback) {
  Show({{type, amount, {}, {}, std::move(callback)}});
}

void FreeRewardManager::SetWheelReward(const WheelReward& reward, std::string_view method, bool inFront,
                                       Callback callback) {
  const RewardType type = reward.rewardType();
  std::string event3;
  if (type == RewardType::coins) event3 = "get_coins";
  else if (type == RewardType::keys) event3 = "get_gems";
  else if (type == RewardType::seb || type == RewardType::meb || type == RewardType::leb) event3 = "get_exp";
  // The suffix tells the two places of the wheel apart: coins won in the menu become
  // "get_coins_menu_lottery", and after a run "get_coins_game_over_lottery". Other kinds of
  // rewards keep an empty name and so stay unreported.
  if (!event3.empty()) event3 += inFront ? "_menu_lottery" : "_game_over_lottery";
  Show({{type, reward.count, std::string(method), event3, std::move(callback)}});
}

}  // namespace play
