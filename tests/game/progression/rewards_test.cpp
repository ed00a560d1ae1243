/*
 * Follows rewards on their ways into the profile: paid directly or with a popup by
 * FreeRewardManager, queued as celebrations in RewardManager, or earned with a video. A last test
 * covers the badges that point to news. PlayerStage supplies the profile, and the managers are
 * reached through static calls, so tests mostly compare a value with the one noted just before.
 * Payment and display are separate steps: closing a popup must leave the balance alone.
 */
#include <gtest/gtest.h>

#include "engine/core/object.h"
#include "engine/device/preferences.h"
#include "game/platform/tavro_sdk.h"
#include "game/progression/notification.h"
#include "game/progression/notifications_observer.h"
#include "game/progression/rewards/free_reward_button.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/progression/rewards/reward_manager.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/startup/global_init.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/game/profile/player.h"

namespace play {
namespace {

TEST(Rewards, EachKindGoesToItsPlace) {
  PlayerStage stage;
  PlayerInfo& player = stage.player();
  player.SetAmountOfLevel(29);  // high enough that the experience doesn't raise the level
  // Pieces of a campaign can only be collected while it runs. This one began a day ago and ends in
  // a day, and its pieces are counted in the preferences under its own id, "007".
  CollectUpgradeManager::Instance().packs = {{"007", clock.utc() - Duration::Days(1), clock.utc() + Duration::Days(1)}};
  struct Case {
    RewardType type;
    std::function<int()> amount;
    // What a single unit adds to the amount. Three of `meb`, for example, must add 3 * 30 = 90
    // experience.
    int each = 1;
  };
  // The inner function is called after the outer one has returned, so it holds its own copy of
  // `type`.
  const auto stock = [&](PropType type) { return [&player, type] { return player.GetUpgradeAmount(type); }; };
  const auto tokens = [&](CharacterType type) { return [&player, type] { return player.GetCollectedSymbols(type); }; };
  const auto exp = [&] { return player.amountOfExp(); };
  const Case cases[] = {{RewardType::coins, [&] { return player.amountOfCoins(); }},
                        {RewardType::keys, [&] { return player.amountOfKeys(); }},
                        {RewardType::daibi, [&] { return player.amountOfDaibi(); }},
                        {RewardType::headstart2000, stock(PropType::headstart2000)},
                        {RewardType::scorebooster, stock(PropType::scorebooster)},
                        {RewardType::helmet, stock(PropType::helmet)},
                        {RewardType::kenzoSymbol, tokens(CharacterType::tubist)},
                        {RewardType::wembrastSymbol, tokens(CharacterType::beekeeper)},
                        {RewardType::vampireSymbol, tokens(CharacterType::photographer)},
                        {RewardType::workerSymbol, tokens(CharacterType::skier)},
                        {RewardType::seb, exp, 10},
                        {RewardType::meb, exp, 30},
                        {RewardType::leb, exp, 100},
                        {RewardType::collect, [] { return preferences->ReadInt("007"); }},
                        {RewardType::bp_icon, [] { return preferences->ReadInt("BattlePassCollectNum"); }}};
  for (const Case& test : cases) {
    // The amount is read anew for each case because several cases share one: after `seb` has added
    // 30 experience, `meb` must be measured from there, not from the start.
    const int before = test.amount();
    FreeRewardManager::PayReward(test.type, 3);
    EXPECT_EQ(test.amount() - before, 3 * test.each) << ToString(test.type);
  }
}

TEST(Rewards, TheSeasonsCharacterAndBoardAreOwnedAndTaken) {
  PlayerStage stage;
  PlayerInfo& player = stage.player();
  constexpr CharacterType character = GlobalInit::SuperRunCharReward;
  constexpr HelmType board = GlobalInit::SuperRunHelmReward;
  // The character already has a token when the reward arrives. It must still be unlocked as a
  // whole.
  player.CollectSymbol(character, 1);
  FreeRewardManager::PayReward(RewardType::bp_role, 999);
  FreeRewardManager::PayReward(RewardType::bp_helmet, 999);
  EXPECT_TRUE(player.IsUnlockCharacterType(character));
  EXPECT_EQ(player.currentCharacter(), static_cast<int>(character));
  EXPECT_TRUE(player.helmetUnlockStatus().at(board));
  EXPECT_EQ(player.currentHelmet(), board);
  // Paying them also leaves one celebration for each, which waits until it is shown.
  EXPECT_EQ(RewardManager::rewardsToUnlockCount(), 2);
}

TEST(Rewards, ArePaidExactlyOnce) {
  PlayerStage stage;
  UIScreenController& screens = UIScreenController::Instance();
  const int coins = stage.player().amountOfCoins();
  const auto paid = [&] { return stage.player().amountOfCoins() - coins; };

  int called = 0;
  FreeRewardManager::SetAwards({{RewardType::coins, 200}, {RewardType::keys, 10}, {RewardType::helmet, 1}},
                               [&] { ++called; });
  // The coins arrive with the call, while the popup is still waiting. Closing it then runs the
  // callback and leaves the balance as it is.
  EXPECT_EQ(paid(), 200);
  EXPECT_TRUE(screens.IsPopupAlreadyQueued("GetFreeRewardPopup"));
  screens.ClosePopup();
  EXPECT_EQ(paid(), 200);
  EXPECT_EQ(called, 1);

  FreeRewardManager::SetCollectReward("", "", 5);  // there is no campaign
  EXPECT_FALSE(screens.isShowingPopup());

  FreeRewardManager::SetDailyLandingAward({.type = DailyLandingRewardType::Coins, .Amount = 70}, "daily");
  FreeRewardManager::SetWheelReward({.type = WheelRewardType::Coin, .count = 2}, "lottery", false);  // already paid
  // 200 from the first grant and 70 from this one. The 2 coins of the wheel are missing from the
  // sum because SetWheelReward leaves their payment to its caller.
  EXPECT_EQ(paid(), 270);
  screens.CloseAllPopups();
  EXPECT_EQ(paid(), 270);
}

// The amount is the same for all origins, so a test can tell from the coins how many rewards were
// paid: 5 for one, 10 for two.
CelebrationReward Reward(CelebrationRewardOrigin origin,
                         CelebrationRewardType type = CelebrationRewardType::character) {
  return {.origin = origin, .rewardType = type, .amount = 5};
}

TEST(Celebrations, WaitInOrderAndOverARestart) {
  PlayerStage stage;
  // Asks RewardManager for the list on every call, so the same function serves before and after
  // the restart.
  const auto origins = [] {
    std::vector<CelebrationRewardOrigin> list;
    for (const CelebrationReward& reward : RewardManager::GetRewardsToUnlockForCelebration())
      list.push_back(reward.origin);
    return list;
  };
  const auto character = CelebrationRewardOrigin::CharacterUnlock, board = CelebrationRewardOrigin::HelmetUnlock,
             score = CelebrationRewardOrigin::NewHighScore;
  for (const CelebrationRewardOrigin origin : {character, score, board})
    RewardManager::AddRewardToUnlock(Reward(origin));
  EXPECT_EQ(origins(), std::vector{board}) << "only the last one is news";
  *RewardManager::canShowMultipleQueuedCelebrations = true;
  // The order isn't that of adding: the score came second but is celebrated last, after the
  // character and the board.
  EXPECT_EQ(origins(), (std::vector{character, board, score}));

  // The queue is part of the profile, so it must be saved before the restart to be found again.
  stage.player().Save();
  stage.RestartGame();
  EXPECT_EQ(origins(), (std::vector{character, board, score}));
  // None of the three comes from a chest, so the payout empties the queue.
  RewardManager::PayoutNonChestRewards();
  EXPECT_EQ(RewardManager::rewardsToUnlockCount(), 0);
}

TEST(Celebrations, ADamagedOneStandsInNobodysWay) {
  PlayerStage stage;
  // A reward without an origin is refused and leaves no trace in the queue.
  RewardManager::AddRewardToUnlock(Reward(CelebrationRewardOrigin::Notset));
  EXPECT_EQ(RewardManager::rewardsToUnlockCount(), 0);
  // Goes straight into the profile, past the checks of AddRewardToUnlock, as if an earlier save
  // had held it. The two rewards added after it must still get in, which makes 3.
  stage.player().AddPendingReward(
      Reward(CelebrationRewardOrigin::Chest, CelebrationRewardType::coins));  // it has no Uid
  RewardManager::AddRewardToUnlock(Reward(CelebrationRewardOrigin::CharacterUnlock));
  RewardManager::AddRewardToUnlock(Reward(CelebrationRewardOrigin::HelmetUnlock));
  EXPECT_EQ(RewardManager::rewardsToUnlockCount(), 3);
  // This is the reward that was added last, so the queue must recognise it and stay at 3.
  RewardManager::AddRewardToUnlock(*stage.player().lastAddedReward);
  EXPECT_EQ(RewardManager::rewardsToUnlockCount(), 3) << "the same one twice";
}

TEST(Celebrations, PayWhatOldProfilesStillHold) {
  PlayerStage stage;
  const int coins = stage.player().amountOfCoins();
  RewardManager::AddRewardToUnlock(Reward(CelebrationRewardOrigin::Chest, CelebrationRewardType::coins));
  RewardManager::AddRewardToUnlock(Reward(CelebrationRewardOrigin::ChestMini, CelebrationRewardType::coins));
  RewardManager::PayoutNonChestRewards();
  // Only one of the two rewards is paid, so the balance rises by 5 and not by 10. The other one
  // stays in the queue.
  EXPECT_EQ(stage.player().amountOfCoins() - coins, 5);
  EXPECT_EQ(RewardManager::rewardsToUnlockCount(), 1);
}

TEST(FreeRewardButton, GivesKeysForItsVideo) {
  PlayerStage stage;
  TavroSdk::Instance().Init();
  stage.sdk.answers["hasRewardAd"] = true;
  Object& holder = MakeObject("holder");
  Object& button = MakeObject("button", &holder);
  // The holder is inactive while the component is added, so `child` is set before the component is
  // first enabled.
  holder.SetActive(false);
  FreeRewardButton& offer = holder.Add<FreeRewardButton>();
  offer.child = &button;
  holder.SetActive(true);
  EXPECT_TRUE(button.active());
  offer.OnClick();
  EXPECT_EQ(UIScreenController::Instance().GetCurrentPopupName(), "VideoLoadingPopup");
  stage.Seconds(1);

  const int keys = stage.player().amountOfKeys();
  // No further video is on offer from here on, so the button must be hidden once the reward has
  // arrived.
  stage.sdk.answers["hasRewardAd"] = false;
  for (const char* answer : {"0|4|rolehelmet", "0|2|rolehelmet"}) stage.sdk.Send("onReceiveReward", answer);
  // What the SDK sends takes effect in the following frames, so the keys can't be checked straight
  // after sending.
  stage.Frames(2);
  EXPECT_EQ(stage.player().amountOfKeys() - keys, 2);
  EXPECT_FALSE(button.active());
  // With the holder inactive, an answer that would otherwise count must give nothing. The
  // difference is still taken from the first count of keys, so 2 means that none were added.
  holder.SetActive(false);
  stage.sdk.Send("onReceiveReward", "0|2|rolehelmet");
  stage.Frames(2);
  EXPECT_EQ(stage.player().amountOfKeys() - keys, 2);
}

TEST(Badges, LightTheDotsThatHaveNews) {
  PlayerStage stage;
  Object& button = MakeObject("button");
  Notification& badge = button.Add<Notification>();
  // Each number is a set of bits, one bit for each kind of news. The first dot has bits 0 and 2,
  // the second bit 0, the third bit 1. A finished achievement (bit 0) therefore lights the first
  // two, a high score (bit 2) only the first, and the daily reward (bit 1) only the third.
  for (const int kinds : {0b0101, 0b0001, 0b0010}) {
    badge.dots.emplace_back(&MakeObject("dot", &button));
    badge.ids.push_back(kinds);
  }
  NotificationsObserver::RegisterNotification(badge);
  // One character for each dot, in the order of `dots`: "100" means that only the first is lit.
  const auto lit = [&] {
    std::string dots;
    for (const Ref<Object>& dot : badge.dots) dots += dot->active() ? "1" : "0";
    return dots;
  };
  preferences->Write("IsHighScore", 1);
  NotificationsObserver::NotifyNotificationDataChange();
  EXPECT_EQ(lit(), "100");
  NotificationsObserver::NotifyNotificationDataChange(NotificationType::DialyLandingReward, true);
  EXPECT_EQ(lit(), "101");
  // The progress is written directly, so nobody is told of it. The dots for achievements stay dark
  // until that kind of news is notified, even when another kind is notified first.
  stage.player().achievementProgress.raw()[0] = Achievements::achievementArray()[0].aim;
  preferences->Write("IsHighScore", 0);
  NotificationsObserver::NotifyNotificationDataChange(NotificationType::TopRunUp);
  EXPECT_EQ(lit(), "001") << "the achievement hasn't been looked for";
  NotificationsObserver::NotifyNotificationDataChange(NotificationType::AchiementFinished);
  EXPECT_EQ(lit(), "111");
}

}  // namespace
}  // namespace play
