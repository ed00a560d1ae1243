/*
 * Tests the SDK that takes the phone's place on a desktop, and the rules that hold for any SDK.
 * The first two tests use the scripted one that a Stage brings along. The others create a Game
 * after the Stage, which puts the desktop SDK in its place and records messages and pauses in one
 * list. Stories steer what the next page or purchase does, and time has to pass on the stage
 * before the list is compared.
 */
#include "engine/device/sdk.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/core/text.h"
#include "engine/device/application.h"
#include "standins/sdk/desktop_sdk.h"
#include "tests/support/stage.h"

namespace play {
namespace {

/// Takes the place of the game, and notes the SDK's messages and pauses in order.
struct Game : RefTarget {
  std::vector<std::string> received;
  Game() {
    SetSdk(MakeDesktopSdk());
    sdk().Open();
    sdk().message.Add(this, &Game::OnMessage);
    // Pauses go into the same list as messages, so the tests can see which came first.
    application->pauseChanged.Add(this, &Game::OnPause);
  }
  void OnMessage(std::string_view handler, std::string_view payload) {
    received.push_back(std::string(handler) + " " + std::string(payload));
  }
  void OnPause(bool paused) { received.push_back(paused ? "paused" : "resumed"); }
};

// The scripted answer is true, yet the closed SDK returns the caller's default, and no call
// reaches it. Once it is open, the same question gets the scripted answer, and one without a
// script gets the default but is recorded.
TEST(Sdk, GivesTheDefaultWhileItIsClosed) {
  Stage stage;
  stage.sdk.answers["hasFull custom"] = true;
  EXPECT_FALSE(sdk().Ask("hasFull", false, "custom"));
  EXPECT_EQ(sdk().Ask("getConfig", "0", 1), "0");
  sdk().Tell("showFullAd", "custom");
  EXPECT_TRUE(stage.sdk.calls.empty());

  ASSERT_TRUE(sdk().Open());
  EXPECT_TRUE(sdk().Ask("hasFull", false, "custom"));
  EXPECT_FALSE(sdk().Ask("hasFull", false, "start"));
  EXPECT_EQ(stage.sdk.calls.back(), "hasFull start");
}

TEST(Sdk, MayAnswerFromThreadsOfItsOwn) {
  constexpr int threadCount = 4, messageCount = 5000;
  struct Game : RefTarget {
    std::vector<int> received = std::vector<int>(threadCount);  // how many messages have come from each thread
  } game;
  Stage stage;
  stage.sdk.message.Add(&game, [&](std::string_view thread, std::string_view number) {
    // The count before the increment is the number expected next: 0 for a thread's first message,
    // 4999 for its last. Threads may mix with each other, but each must keep its own order.
    EXPECT_EQ(number, ToString(game.received[static_cast<std::size_t>(*ParseInt(thread))]++)) << "in order";
  });
  {
    // The threads are joined at the end of this block. The frames inside it receive messages while
    // others are still being sent, and the frames after it fetch the rest.
    std::vector<std::jthread> threads;
    for (int thread = 0; thread < threadCount; ++thread)
      threads.emplace_back([&stage, thread] {
        for (int i = 0; i < messageCount; ++i) stage.sdk.Send(ToString(thread), ToString(i));
      });
    stage.Frames(1000);
  }
  stage.Frames();
  EXPECT_EQ(game.received, std::vector<int>(threadCount, messageCount));
}

// The first number of onReceiveReward is 0 after a finished video and 1 after a closed or failed
// one. A failed video opens no page and so causes no pause, and a silent one pauses without any
// message. The last case gives an order for another kind of advertisement, which must leave the
// video alone.
TEST(DesktopSdk, PagesPauseTheGameAndTheirMessagesArriveAfterwards) {
  const struct {
    const char *story, *received;
  } cases[] = {
      {"", "paused,resumed,onReceiveReward 0|3|custom,onVideoAdClosed custom"},
      {"sdk next video closed", "paused,resumed,onReceiveReward 1|3|custom,onVideoAdClosed custom"},
      {"sdk next video failed", "onReceiveReward 1|3|custom"},
      {"sdk next video silent", "paused,resumed"},
      {"sdk next full closed", "paused,resumed,onReceiveReward 0|3|custom,onVideoAdClosed custom"},
  };
  for (const auto& each : cases) {
    // A new stage for each case keeps an unused order, such as the one for "full", from reaching
    // the next case.
    Stage stage;
    Game game;
    EXPECT_EQ(stage.Play(each.story), "");
    sdk().Tell("showRewardAd", 3);
    EXPECT_TRUE(game.received.empty()) << "nothing arrives inside the call";
    stage.Seconds(2.2);
    EXPECT_EQ(Join(game.received, ","), each.received) << each.story;
  }
}

TEST(DesktopSdk, AVideoThatThePlayerClosesPaysNothing) {
  Stage stage;
  Game game;
  sdk().Tell("showRewardAd", 3);
  // The tap comes while the video is still showing and has to give the same messages as the order
  // "closed" in the table above.
  EXPECT_EQ(stage.Play("wait screen \"Video for reward 3\" within 1; wait 1; tap 520 1080; wait 0.1"), "");
  EXPECT_EQ(Join(game.received, ","), "paused,resumed,onReceiveReward 1|3|custom,onVideoAdClosed custom");
}

TEST(DesktopSdk, MessagesComeAsLateAsTheStorySays) {
  Stage stage;
  Game game;
  EXPECT_EQ(stage.Play("sdk next full finished after 5"), "");
  sdk().Tell("showFullAd", "custom");
  // By 6.5 s the game has resumed but has heard nothing; the messages come within the next second.
  // So a game can't take the end of a pause for the answer.
  stage.Seconds(6.5);
  EXPECT_EQ(Join(game.received, ","), "paused,resumed");
  stage.Seconds(1);
  EXPECT_EQ(Join(game.received, ","), "paused,resumed,onAdShow 1|custom,onFullAdClosed custom");
}

TEST(DesktopSdk, KeepsPaidPurchasesOpenUntilTheGameFinishesThem) {
  Stage stage;
  // Each round replaces the SDK but keeps the stage, so what is still open has to come from stored
  // data. Of the four purchases two stay open, numbered 1 and 2 without a gap.
  for (const char* end : {"silent", "closed", "failed", "finished"}) {
    Game game;  // the program was started again, on the same data
    EXPECT_EQ(stage.Play(std::string("sdk next purchase ") + end), "");
    EXPECT_TRUE(sdk().Ask("buy", false, 7));
    stage.Seconds(2.2);
  }
  Game game;
  sdk().Tell("reportPurchases");
  stage.Frames(1);
  EXPECT_EQ(Join(game.received, ","), "onPurchase 0|7|purchase-1,onPurchase 0|7|purchase-2");
  sdk().Tell("finishPurchase", "purchase-1");
  // Cleared so that the second report stands alone: the finished purchase must be missing from it,
  // and the other must come again.
  game.received.clear();
  sdk().Tell("reportPurchases");
  stage.Frames(1);
  EXPECT_EQ(Join(game.received, ","), "onPurchase 0|7|purchase-2");
}

TEST(DesktopSdk, AnswersAsTheStorySaysAndKnowsItsMethods) {
  Stage stage;
  Game game;
  // The defaults passed here differ from the expected answers, which shows that the answers come
  // from the SDK and not from the caller.
  EXPECT_EQ(sdk().Ask("getRemoteConfigInt", 1, "Show_ads"), 0);
  EXPECT_EQ(sdk().Ask("getRemoteConfigInt", 0, "not in the table"), 1);
  EXPECT_EQ(sdk().Ask("getRemoteConfigString", "", "Show_inter_New_endless_config"), "1,120");
  // An answer with an argument holds for that argument alone, and one without holds for the rest:
  // "Show_ads" gives 2 and "data" gives 5.
  EXPECT_EQ(stage.Play("sdk answer getRemoteConfigInt Show_ads = 2; sdk answer getRemoteConfigInt = 5"), "");
  EXPECT_EQ(sdk().Ask("getRemoteConfigInt", 1, "Show_ads"), 2);
  EXPECT_EQ(sdk().Ask("getRemoteConfigInt", 1, "data"), 5);
  EXPECT_EQ(
      stage.Play("expect sdk getRemoteConfigInt data; expect not sdk getRemoteConfigInt Data; expect not sdk rate"),
      "");
  // This is Base64 with padding: one byte over gives two equals signs, two bytes give one, three
  // give none. The last case needs the slash of the standard alphabet, which the variant for URLs
  // replaces.
  for (const auto& [text, encoded] : {std::pair("", ""), std::pair("a", "YQ=="), std::pair("ab", "YWI="),
                                      std::pair("abc", "YWJj"), std::pair("\xFF\xFE\xFD\xFC", "//79/A==")})
    EXPECT_EQ(sdk().Ask("encodeParams", "", text), encoded);

  EXPECT_EQ(stage.Errors(), 0);
  // The method exists for a number, as used above, so the type of an argument is part of what has
  // to match.
  sdk().Tell("showRewardAd", "three");  // a phone has no such method either
  EXPECT_TRUE(stage.Logged("The SDK has no such method: showRewardAd three"));
}

TEST(DesktopSdk, ATappedIconAnswersUntilItIsClosed) {
  Stage stage;
  Game game;
  // The icon covers 560 to 680 across and 700 to 820 down. The tap at 555 misses it by 5, and the
  // one at 620, 760 hits its middle, so one message is right.
  sdk().Tell("showGlimbetIconAd", 560, 700, 120, 120, "{}");
  EXPECT_EQ(stage.Play("tap 555 760; tap 620 760; wait 0.1"), "");
  EXPECT_EQ(game.received.size(), 1u);
  EXPECT_TRUE(game.received.at(0).starts_with("onGlimbetIconClicked {\"filePath\":")) << game.received.at(0);
  sdk().Tell("closeGlimbetIconAd");
  EXPECT_EQ(stage.Play("tap 620 760; wait 0.1"), "");
  EXPECT_EQ(game.received.size(), 1u);
}

}  // namespace
}  // namespace play
