#include "game/platform/tavro_sdk.h"

#include <gtest/gtest.h>

#include <regex>
#include <set>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "game/platform/tavro_sdk_listener.h"
#include "standins/sdk/desktop_sdk.h"
#include "tests/support/fake_sdk.h"
#include "tests/support/guide.h"
#include "tests/support/logged_errors.h"
#include "tests/support/stage.h"

namespace play {
namespace {

// ---- messages

/// Records every event.
struct EventRecorder : RefTarget {
  std::string events;
  static std::string Text(const std::string& text) { return text; }
  template <class T> static std::string Text(T value) { return ToString(value); }

  template <class... Arguments> void Record(Event<Arguments...>& event, std::string name) {
    event.Add(this, [this, name](Arguments... arguments) {
      events += name;
      ((events += " " + Text(arguments)), ...);
    });
  }
  EventRecorder() {
    using L = TavroSdkListener;
    Record(*L::OnAdEvent, "ad");
    Record(*L::OnGlimbetIconClickEvent, "icon");
    Record(*L::OnPurchaseEvent, "purchase");
    Record(*L::OnSNSEvent, "sns");
    Record(*L::OnLoginGoogleEvent, "google");
    Record(*L::OnUpdateAchievementEvent, "achievement");
    Record(*L::OnLeaderBoardEvent, "board");
    Record(*L::OnReceiveServerResult, "server");
    Record(*L::OnCacheUrlResult, "cache");
  }
};

TEST(TavroSdkListener, TurnsMessagesIntoEvents) {
  ExpectError("onLoadSuccess(\"week\")");
  ExpectError("onReceiveReward(\"yes|3\")");
  Stage stage;
  TavroSdk::Instance().Init();
  EventRecorder recorder;
  const struct {
    const char *message, *payload, *event;  // an empty `event`: the message is dropped
  } cases[] = {
      {"onReceiveReward", "0|3|custom", "ad RewardAdShowFinished 3 custom 2"},
      {"onReceiveReward", "1|3|custom|7", "ad RewardAdShowFailed 3 custom 2"},
      {"onReceiveReward", "0|3", "ad RewardAdShowFinished 3 Default 2"},
      {"onReceiveReward", "", "ad RewardAdShowFailed -1 Default 2"},
      {"onReceiveReward", "yes|3", ""},
      {"onFullAdClosed", "", "ad FullAdClosed -1 Default 1"},
      {"onVideoAdClosed", "custom|1", "ad RewardAdClosed -1 custom 2"},
      {"onCrossAdClicked", "custom", "ad CrossAdClicked -1 custom -1"},
      {"onAdShow", "2|custom", "ad RewardAdShown -1 custom 2"},
      {"onAdShow", "2", "ad FullAdShown -1 Default 1"},
      {"onAdClicked", "4|custom", "ad IconAdClicked -1 custom 4"},
      {"onAdClicked", "what|custom", "ad FullAdClicked -1 custom 0"},
      {"adLoaded", "custom|2", "ad AdLoadCompleted -1 custom 2"},
      {"adLoaded", "custom", "ad AdLoadCompleted -1 custom -1"},
      {"onGlimbetIconClicked", R"({"filePath": "a.png", "storeUrl": "market://b", "more": 1})",
       "icon a.png market://b"},
      {"onGlimbetIconClicked", R"({"filePath": "a.png"})", ""},
      {"onGlimbetIconClicked", "a.png", ""},
      {"onReceiveLoginResult", "0", "sns LoginSuccess 0"},
      {"onReceiveLikeResult", "5", "sns LikeFailed 0"},
      {"onReceiveChallengeResult", "3", "sns ChallengeSuccess 3"},
      {"onReceiveChallengeResult", "0", "sns ChallengeFailed 0"},
      {"onLoginGoogle", "1", "google LoginFailed"},
      {"onLoginGoogle", "0", "google LoginSuccess"},
      {"onUpdateAchievement", "tasks_30|0", "achievement UpdateAchievementSuccess tasks_30"},
      {"onUpdateAchievement", "tasks_30|", "achievement UpdateAchievementFailed tasks_30"},
      {"onUpdateAchievement", "tasks_30", "achievement UpdateAchievementFailed -1"},
      {"onSubmitSuccess", "week", "board True True week "},
      {"onLoadSuccess", "week|data", "board False True week data"},
      {"onLoadSuccess", "week", ""},
      {"onServerResult", "7|0|data", "server 7 True data"},
      {"onCacheUrlResult", "4|0|file", "cache True 4 file"},
      {"onCacheUrlResult", "4|1", "cache False 4 "},
      {"onNothingKnown", "1", ""},
  };
  for (const auto& each : cases) {
    recorder.events.clear();
    stage.sdk.Send(each.message, each.payload);
    stage.Frames();
    EXPECT_EQ(recorder.events, each.event) << each.message << " " << each.payload;
  }
}

// ---- an SDK of another kind

TEST(TavroSdk, OpensAnSdkThatAlwaysSaysItIsOpen) {
  Stage stage;
  stage.sdk.open = true;
  stage.sdk.present = false;
  TavroSdk::Instance().Init();
  stage.sdk.open = stage.sdk.present = true;
  TavroSdk::Instance().Init();
  TavroSdk::Instance().Init();
  EXPECT_EQ(stage.sdk.calls, std::vector<std::string>{"onCreate"}) << "once, and first of all";

  EventRecorder recorder;
  stage.sdk.Send("onReceiveReward", "0|3|custom");
  stage.Frames();
  EXPECT_EQ(recorder.events, "ad RewardAdShowFinished 3 custom 2");
}

TEST(TavroSdk, SaysWhatItCannotUse) {
  ExpectError("has answered hasRewardAd with an int: the game needs a bool");
  Stage stage;
  TavroSdk::Instance().Init();
  stage.sdk.answers["hasRewardAd"] = 1;
  EXPECT_FALSE(TavroSdk::Instance().HasRewardAd());
  stage.sdk.Send("onPurchased", "0|38|receipt");
  stage.Frames();
  EXPECT_TRUE(stage.Logged("unknown message onPurchased"));
}

// ---- without an SDK

TEST(TavroSdk, HasAnAnswerWithoutTheSdk) {
  Stage stage;
  stage.sdk.present = false;
  TavroSdk& sdk = TavroSdk::Instance();
  sdk.Init();
  EXPECT_EQ(sdk.GetRemoteConfigInt("Show_ads"), 1);
  EXPECT_EQ(sdk.GetRemoteConfigString("data"), "");
  EXPECT_EQ(sdk.GetConfig(TavroSdk::CONFIG_KEY_APP_ID), "0");
  EXPECT_FALSE(sdk.HasRewardAd());
  sdk.ShowRewardAd(3);
  EXPECT_TRUE(stage.sdk.calls.empty());
}

// ---- docs/sdk.md

TEST(SdkGuide, ShowsAnSdkThatIsEnough) {
  EXPECT_NE(ReadProjectFile("docs/sdk.md").find("\n" + ReadProjectFile("tests/support/fake_sdk.h") + "```"),
            std::string::npos)
      << "copy tests/support/fake_sdk.h into its block in docs/sdk.md";
  Stage stage;
  SetSdk(std::make_unique<FakeSdk>());
  TavroSdk& sdk = TavroSdk::Instance();
  sdk.Init();
  EventRecorder recorder;
  ASSERT_TRUE(sdk.HasRewardAd());
  sdk.ShowRewardAd(3);
  EXPECT_TRUE(sdk.Buy(38));
  sdk.Login();
  stage.Frames();
  EXPECT_TRUE(std::regex_match(
      recorder.events, std::regex("ad RewardAdShowFinished 3 custom 2purchase Paid 38 [0-9]+sns LoginSuccess 0")))
      << recorder.events;
  EXPECT_TRUE(sdk.IsLogin());
}

TEST(SdkGuide, ListsWhatTheGameCallsAsTheStandInTakesIt) {
  Stage stage;
  SetSdk(MakeDesktopSdk());
  std::set<std::string> listed, called;
  for (const std::vector<std::string>& row : GuideRows(ReadProjectFile("docs/sdk.md"), "`")) {
    std::vector<Sdk::Value> arguments;
    for (const std::string& kind : Split(row.at(1), ' '))
      if (!kind.empty()) arguments.push_back(kind == "int" ? Sdk::Value(1) : Sdk::Value("1"));
    for (const std::string& method : Split(row.at(0), ", ")) {
      static constexpr const char* kinds[] = {"", "bool", "int", "", "", "", "text"};
      EXPECT_EQ(kinds[sdk().Call(method, arguments).index()], row.at(2)) << method;  // an unknown method is an error
      listed.insert(method);
    }
  }
  const std::string code = ReadProjectFile("game/platform/tavro_sdk.cpp");
  const std::regex call("(?:Ask|Tell|Call)\\(\"(\\w+)\"");
  for (std::sregex_iterator each(code.begin(), code.end(), call), end; each != end; ++each) called.insert((*each)[1]);
  EXPECT_EQ(listed, called);
}

TEST(SdkGuide, ShowsMessagesThatTheGameUnderstands) {
  Stage stage;
  TavroSdk::Instance().Init();
  const std::string guide = ReadProjectFile("docs/sdk.md");
  const std::regex example("\n(on\\w+) +(\\S+)  ");
  int count = 0;
  for (std::sregex_iterator each(guide.begin(), guide.end(), example), end; each != end; ++each, ++count) {
    EventRecorder recorder;
    stage.sdk.Send((*each)[1], (*each)[2]);
    stage.Frames();
    EXPECT_NE(recorder.events, "") << (*each)[1] << " " << (*each)[2];
  }
  EXPECT_GT(count, 5);
}

// ---- the advertisement for players who return

struct Absence {
  const char* what;
  double played = 5;  // seconds from the call of a video until the player leaves the game
  double away = 40;
  bool showsAd = true;
  void (*prepare)(TavroSdk&, Stage&) = [](TavroSdk&, Stage&) {};
};

TEST(TavroSdk, ShowsAnAdToAPlayerWhoWasAwayForLong) {
  const Absence absences[] = {
      {.what = "long after a video"},
      {.what = "the video itself took the game's place", .played = 0.5, .away = 60, .showsAd = false},
      {.what = "too short", .away = 29.9, .showsAd = false},
      {.what = "ads are switched off",
       .showsAd = false,
       .prepare = [](TavroSdk& sdk, Stage&) { sdk.BACK_HOME_AD_ENABLE = false; }},
      {.what = "a revive is offered",
       .showsAd = false,
       .prepare = [](TavroSdk& sdk, Stage&) { sdk.SetBACK_HOME_AD_TIME(true); }},
      {.what = "spared in the first start",
       .showsAd = false,
       .prepare = [](TavroSdk&, Stage& stage) { stage.sdk.answers["getRemoteConfigInt Show_ads"] = 0; }},
      {.what = "enough for today",
       .showsAd = false,
       .prepare = [](TavroSdk& sdk, Stage&) { sdk.useInterAdTimes = 1, sdk.showInterAdTimes = 0; }},
      {.what = "the wait after an advertisement still runs",
       .showsAd = false,
       .prepare =
           [](TavroSdk& sdk, Stage& stage) {
             sdk.ShowAd("custom", FullAdType::flash);
             sdk.lastShowAdTime = clock.gameTime;
             sdk.allInterAdCd = 6;
             stage.sdk.calls.clear();
           }},
  };
  for (const Absence& absence : absences) {
    Stage stage;
    TavroSdk& sdk = TavroSdk::Instance();
    sdk.Init();
    sdk.InitBackHomeAd("custom", 30'000);
    sdk.BACK_HOME_AD_ENABLE = true;
    stage.sdk.answers["getRemoteConfigInt"] = 1;
    sdk.ShowRewardAd(3);
    absence.prepare(sdk, stage);
    stage.Seconds(absence.played);

    application->Suspend();
    stage.Frames();
    stage.Frame(absence.away);
    application->Resume();
    stage.Frames(2);
    const auto shown = [&] { return std::ranges::count(stage.sdk.calls, "showFullAd custom"); };
    EXPECT_EQ(shown(), absence.showsAd) << absence.what;
    stage.Seconds(2);
    application->SetFocus(false);  // a glance at the notifications
    stage.Frames(30);
    application->SetFocus(true);
    stage.Frames(2);
    EXPECT_EQ(shown(), absence.showsAd) << absence.what << ": once for each absence";
  }
}

}  // namespace
}  // namespace play
