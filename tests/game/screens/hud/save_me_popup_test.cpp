/*
 * Crashes a runner and follows the offer to continue the run for free, for keys or for a video.
 * The Offer fixture prepares the conditions, crashes, and then lets a test call the popup's
 * handlers directly and send video results as SDK messages. Outcome plays on until the run
 * continues or the result opens. SaveMeManager holds the price, the number of videos watched and a
 * flag that is up while the offer is pending, and these outlive a single offer, so tests check
 * them after it closes.
 */
#include "game/screens/hud/ingame/save_me_popup.h"

#include <gtest/gtest.h>

#include "dev/stories/belongings.h"
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/device/system_info.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/sprite.h"
#include "game/data/upgrades.h"
#include "game/progression/missions/tasks_data.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/game_stats.h"
#include "game/run/revive/save_me_manager.h"
#include "game/run/states/die.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

/// The runner has crashed, and the player gets the offer to keep running.
struct Offer : RunScreens {
  // With the defaults there is neither a video nor a free revival, so the offer shows only the
  // button for keys.
  explicit Offer(bool video = false, int freeOnes = 0, int videosSeen = 0, std::uint64_t seed = 1) {
    systemInfo->network = true;
    sdk.answers["hasRewardAd"] = video;
    GameStats::Instance().reviveCount = freeOnes;
    // One counted video is enough to put the keys next to the video button.
    for (int i = 0; i < videosSeen; ++i) SaveMeManager::CountVideo();
    random.Seed(seed);
    // The popup opens during the crash and chooses its buttons and its gift then, so everything
    // above must be set before.
    Crash();
  }
  SaveMePopup& popup() const { return *screens.GetScreen<SaveMePopup>("SaveMePopup"); }
  // Names the active buttons in the fixed order free, video, keys, whatever their place. A button
  // at x = 0 stands alone in the middle; any other x is reported as "beside".
  std::string Buttons() const {
    std::string shown;
    for (const Ref<Object>& each : {popup().FreeBtn, popup().WatchVideoBtn, popup().UseKeysBtn})
      if (each->active()) shown += each->name + (each->localPosition().x == 0 ? " " : " beside ");
    return shown;
  }
  bool open() const { return screens.GetCurrentPopupName() == "SaveMePopup"; }
  /// What the offer leads to: the run goes on, the result opens, or neither happens within 12 seconds.
  std::string Outcome() {
    // The state is checked before the first frame, so an outcome that is already there costs no
    // time. Real time sets the limit, which holds even while the game's time stands still.
    for (const double end = clock.realTime + 12; clock.realTime < end; Frame()) {
      if (!game().isDead) return "runs";
      if (screens.GetTopScreenName() == "GameoverUI") return "result";
    }
    return "waits";
  }
};

TEST(SaveMeManager, EachRevivalForKeysDoublesThePrice) {
  const PlayerStage stage;
  for (const int price : {2, 4, 8, 16}) {
    EXPECT_EQ(SaveMeManager::GetNumberOfKeysToSaveMe(), price);
    SaveMeManager::IncrementNumberOfUsedKeys();
  }
  // After 44 revivals doubling would give 2 to the power of 45, which doesn't fit an int. The
  // price has to stop at the largest int instead of turning negative.
  for (int i = 0; i < 40; ++i) SaveMeManager::IncrementNumberOfUsedKeys();
  EXPECT_EQ(SaveMeManager::GetNumberOfKeysToSaveMe(), 2147483647);
  SaveMeManager::ResetSaveMeForNewRun();
  EXPECT_EQ(SaveMeManager::GetNumberOfKeysToSaveMe(), 2);
}

TEST(SaveMePopup, HasNoHoleWhateverItOffers) {
  for (const auto& [video, freeOnes, videosSeen] :
       {std::tuple{false, 0, 0}, {true, 0, 0}, {true, 1, 0}, {true, 0, 1}}) {
    Offer offer(video, freeOnes, videosSeen);
    offer.Seconds(0.5);
    const SaveMePopup& popup = offer.popup();
    // Corners are measured in the scaled screen, so distances are divided by the card's scale to
    // compare them in layout units.
    const float unit = popup.card->object().scale().y;
    float above = popup.clockSprite->Corners()[0].y;  // the lower edge of the row above
    // The rows are listed from top to bottom, and an inactive one is skipped, so the gap it leaves
    // is measured too. Of two buttons beside each other the second gives a negative gap, which
    // passes.
    for (const Ref<Object>& row : {popup.rival, popup.FreeBtn, popup.UseKeysBtn, popup.WatchVideoBtn, popup.why}) {
      if (!row->active()) continue;
      EXPECT_LT((above - row->Get<Widget>()->Corners()[1].y) / unit, 45) << row->name;
      above = row->Get<Widget>()->Corners()[0].y;
    }
    // Between the last visible row and the card's lower edge there must be 20 to 50 units.
    EXPECT_NEAR((above - popup.card->Corners()[0].y) / unit, 35, 15) << offer.Buttons();
  }
}

TEST(SaveMePopup, OffersWhatThePlayerHas) {
  EXPECT_EQ(Offer(true, 1).Buttons(), "free ");
  EXPECT_EQ(Offer(false).Buttons(), "keys ");
  EXPECT_EQ(Offer(true).Buttons(), "video ");
  EXPECT_EQ(Offer(true, 0, 1).Buttons(), "video beside keys beside ");

  const Offer offer(true, 0, 0, 2);
  const PropType gift = *SaveMeManager::propType;
  ASSERT_NE(gift, PropType::coinmagnet) << "choose another seed: the layout shows a magnet anyway";
  EXPECT_EQ(offer.popup().propIcon->sprite, Upgrades::upgrades().at(gift).iconName);
}

TEST(SaveMePopup, StaysForSixSeconds) {
  Offer offer;
  EXPECT_TRUE(*SaveMeManager::IS_PURCHASE_RUNNING_INGAME);
  EXPECT_FALSE(offer.Sees("IngameUI/pauseButton"));
  std::string clock;
  for (int second = 0; second < 6; ++second) {
    // The first step is half a second, so each reading falls in the middle of a second, at 0.5,
    // 1.5 and so on to 5.5, where a frame more or less can't change the digit.
    offer.Seconds(second == 0 ? 0.5 : 1);
    clock += offer.Read("SaveMePopup/seconds");
  }
  EXPECT_EQ(clock, "543210");
  // 5.5 + 0.65 = 6.15 seconds, and the offer is still open; at 6.25 it is closed.
  offer.Seconds(0.65);
  EXPECT_TRUE(offer.open());
  offer.Seconds(0.1);
  EXPECT_FALSE(offer.open());
  EXPECT_FALSE(*SaveMeManager::IS_PURCHASE_RUNNING_INGAME);
  EXPECT_EQ(offer.Outcome(), "result");
}

TEST(SaveMePopup, CanBeDeclinedAfterASecond) {
  Offer offer;
  // Declining is ignored at 0 and at 0.9 seconds and works at 1.1, which keeps a tap meant for the
  // run from dismissing the offer.
  offer.popup().Decline();
  offer.Seconds(0.9);
  offer.popup().Decline();
  EXPECT_TRUE(offer.open());
  offer.Seconds(0.2);
  offer.popup().Decline();
  EXPECT_FALSE(offer.open());
  EXPECT_FALSE(*SaveMeManager::IS_PURCHASE_RUNNING_INGAME);
  EXPECT_EQ(offer.Outcome(), "result");
}

TEST(SaveMePopup, TheStreetStaysDimUntilTheResultCoversIt) {
  Offer offer;
  Object& shade = MakeObject("shade", &*offer.screens.popupAnchor);
  // Alpha starts at 0, so any dimness read later was set by the game's code.
  const Panel& dimness = shade.Add<Panel>([](Panel& panel) { panel.alpha = 0; });
  offer.Seconds(1.1);
  offer.popup().Decline();
  float atResult = 0;
  // Keeps the value from the last frame before the result is on top. It must not have faded by
  // then, or the street would flash up between the two.
  for (; offer.screens.GetTopScreenName() != "GameoverUI"; offer.Frame()) atResult = dimness.alpha;
  EXPECT_GT(atResult, 0.5);
  offer.Seconds(0.2);
  EXPECT_EQ(dimness.alpha, 0);
}

TEST(SaveMePopup, KeysBringTheRunnerBack) {
  Offer offer;
  SetBalance(Currency::Keys, 2);  // just enough
  offer.popup().OnClick();
  offer.popup().OnClick();  // a second tap costs nothing
  EXPECT_EQ(offer.player().amountOfKeys(), 0);
  EXPECT_EQ(offer.Outcome(), "runs");
  EXPECT_EQ(SaveMeManager::GetNumberOfKeysToSaveMe(), 4);
  EXPECT_FALSE(*SaveMeManager::IS_PURCHASE_RUNNING_INGAME);
  EXPECT_TRUE(offer.Sees("IngameUI/pauseButton"));

  offer.Seconds(0.5);
  EXPECT_EQ(offer.Read("IngameUI/countdownLabel"), "3");
  // The runner moves along z, so a larger value later shows that he is running again.
  const float z = offer.runner().z;
  offer.Seconds(2);
  EXPECT_GT(offer.runner().z, z);
}

TEST(SaveMePopup, KeysAreNoLongerTakenInTheLastSecond) {
  // One video has been watched, so both buttons are offered and can be compared in the last
  // second.
  Offer offer(true, 0, 1);
  const int keys = offer.player().amountOfKeys();
  const Button& button = *offer.popup().UseKeysBtn->Get<Button>();
  // The offer lasts 6 seconds: at 4.9 keys are still accepted, at 5.1 they aren't.
  offer.Seconds(4.9);
  EXPECT_TRUE(button.usable());
  offer.Seconds(0.2);
  EXPECT_FALSE(button.usable());
  offer.popup().OnClick();
  EXPECT_EQ(offer.player().amountOfKeys(), keys);

  // A video can still be started in the last second, since it stops the offer from running out.
  offer.popup().WatchVideoOnClick();
  offer.sdk.Send("onReceiveReward", "0|3|custom");
  ASSERT_EQ(offer.Outcome(), "runs");
  offer.Crash();
  // The button is the same object in the next offer, so being switched off must not carry over.
  EXPECT_TRUE(button.usable()) << "in the next offer";
}

/// The popup that sells keys stops the offer's clock.
TEST(SaveMePopup, WaitsForAPlayerWhoHasTooFewKeys) {
  Offer offer;
  SetBalance(Currency::Keys, 1);
  offer.popup().OnClick();
  EXPECT_EQ(offer.screens.GetCurrentPopupName(), "NotEnoughCurencyPopup");
  // The price is 2 and the player has 1, so the other popup is open now. The time left must be
  // exactly the same after it has been up for 10 seconds.
  const float remaining = offer.popup().getAnimationTimeLeft();
  offer.Seconds(10);
  EXPECT_EQ(offer.popup().getAnimationTimeLeft(), remaining);
  SetBalance(Currency::Keys, 20);
  offer.screens.ClosePopup();
  // Gives the offer time to come back to the front before the next tap, which takes 2 of the 20
  // keys.
  offer.Seconds(0.5);
  offer.popup().OnClick();
  EXPECT_EQ(offer.player().amountOfKeys(), 18);
  EXPECT_EQ(offer.Outcome(), "runs");
}

TEST(SaveMePopup, WaitsWhileACallCoversTheGame) {
  Offer offer;
  offer.Play("focus off");
  const float remaining = offer.popup().getAnimationTimeLeft();
  offer.Seconds(10);
  EXPECT_NEAR(offer.popup().getAnimationTimeLeft(), remaining, 0.1);
  offer.Play("focus on");
  // Longer than the whole offer, so it has to run out now if its clock goes on with the focus.
  offer.Seconds(7);
  EXPECT_FALSE(offer.open());
}

TEST(SaveMePopup, AVideoBringsTheRunnerBackHoweverLongItTakes) {
  Offer offer(true);
  offer.Seconds(4);
  offer.popup().WatchVideoOnClick();
  EXPECT_EQ(offer.sdk.calls.back(), "showRewardAd 3");
  offer.Seconds(40);  // frames go on while the video plays
  ASSERT_TRUE(offer.open());
  offer.screens.QueuePopup("Task_popup");  // a waiting popup must still open afterwards
  const int keys = offer.player().amountOfKeys();
  offer.sdk.Send("onReceiveReward", "0|3|custom");
  // The same reward arrives twice and must count once: one view, and a price that is still 2
  // because no keys were paid.
  offer.sdk.Send("onReceiveReward", "0|3|custom");
  EXPECT_EQ(offer.Outcome(), "runs");
  EXPECT_EQ(offer.player().amountOfKeys(), keys);
  EXPECT_EQ(SaveMeManager::numberOfViewInCurrentRun(), 1);
  EXPECT_EQ(SaveMeManager::GetNumberOfKeysToSaveMe(), 2);
  EXPECT_EQ(offer.screens.GetCurrentPopupName(), "Task_popup");
}

TEST(SaveMePopup, MissionsCountOnlyKeysThatWerePaid) {
  for (const bool video : {false, true}) {
    Offer offer(video);
    // The targets are far above what one revival adds, so no mission completes and the progress
    // can be read. Paying keys adds the price of 2 to the first task, a video adds 0.
    TasksData::singleuseTasks().at(1) = {Task{TaskType::SpendKeys, 100}, Task{TaskType::PickupKeys, 1000},
                                         Task{TaskType::BumpBush, 1000}};
    TasksManager::Instance().SetCurrentTaskSet(1);
    if (video) {
      offer.popup().WatchVideoOnClick();
      offer.sdk.Send("onReceiveReward", "0|3|custom");
    } else {
      offer.popup().OnClick();
    }
    EXPECT_EQ(offer.Outcome(), "runs");
    EXPECT_EQ(TasksManager::Instance().GetTaskInfo(0).progress, video ? 0 : 2);
  }
}

TEST(SaveMePopup, NoVideoHoldsThePlayer) {
  {
    Offer silent(true);
    silent.popup().WatchVideoOnClick();
    silent.Seconds(0.2);
    // An offer that waits for a video stays open for 40 seconds and more, so a result within the
    // 12 seconds of Outcome shows that this decline was accepted, although the offer is only 0.2
    // seconds old.
    silent.popup().Decline();
    EXPECT_EQ(silent.Outcome(), "result");
  }
  {
    Offer silent(true);
    silent.popup().WatchVideoOnClick();
    // No message ever comes from the video, and nobody declines. The offer must give up by itself.
    silent.Seconds(90);
    EXPECT_EQ(silent.Outcome(), "result");
  }
  for (const char* end : {"onReceiveReward 1|3|custom", "onVideoAdClosed custom"}) {
    Offer offer(true);
    offer.popup().WatchVideoOnClick();
    const std::string message(end);
    // The first space parts the name of the message from its content. A reward that starts with 1
    // instead of 0 doesn't revive the runner, and neither does a closed video.
    offer.sdk.Send(message.substr(0, message.find(' ')), message.substr(message.find(' ') + 1));
    EXPECT_EQ(offer.Outcome(), "result") << end;
  }
}

}  // namespace
}  // namespace play
