/*
 * Tests how rewarded requests are settled and when interstitials and banners appear, against an
 * SDK whose answers are set by hand. AdRequests takes one request at a time, shows an
 * advertisement after a short loading time and ends on a matching message, a timeout or the loss
 * of its owner. AdStrategy decides from remote values, screen visits and elapsed time. The tests
 * read the recorded SDK calls and the text that the callbacks add to `outcome`.
 */
#include <gtest/gtest.h>

#include "engine/core/delay.h"
#include "engine/device/application.h"
#include "game/shop/ads/ad_requests.h"
#include "game/shop/ads/ad_strategy.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

struct Ads : PlayerStage {
  Ads() {
    TavroSdk::Instance().Init();
    application->Launched();
    sdk.answers["hasRewardAd"] = true;
    sdk.answers["hasFull"] = true;
  }
  // Returns whether the request was accepted. A refused one calls neither callback, so its name
  // doesn't show up in `outcome`. The name is copied into the callbacks, but they write to this
  // object, which must outlive the request.
  bool Request(const std::string& who, Component& owner) {
    return AdRequests::Watch({.owner = owner,
                              .rewardId = 12,
                              .allowInterstitial = true,
                              .onWatched = [=, this] { outcome += who + " paid;"; },
                              .onFailed = [=, this] { outcome += who + " unpaid;"; }});
  }
  // Messages are separated by commas, and each is a name and one argument with a blank between
  // them, so an argument can't contain either. The two frames afterwards let the answers take
  // effect.
  void Send(const std::string& messages) {
    for (const std::string& message : Split(messages, ','))
      if (!message.empty()) sdk.Send(Split(message, ' ')[0], Split(message, ' ')[1]);
    Frames(2);
  }
  int Count(const char* call) const { return static_cast<int>(std::ranges::count(sdk.calls, call)); }

  // Two owners on separate objects, so that one can be switched off or destroyed without the
  // other.
  Component &first = MakeObject("first").Add<CoroutineC>(), &second = MakeObject("second").Add<CoroutineC>();
  std::string outcome;
};

TEST(AdRequests, AreAnsweredOnceAndOnlyByTheirOwnAdvertisement) {
  // A reward must carry the id that was asked for: 7 instead of 12 is ignored and the request runs
  // into its timeout. A leading 1 instead of 0 ends it unpaid, and a good answer after that
  // changes nothing. A closed video still has about three seconds for its reward to arrive. For an
  // interstitial the closing itself pays.
  const struct {
    bool video;
    const char* messages;
    double seconds;  // until the request has ended
    const char* outcome;
  } cases[] = {
      {true, "onReceiveReward 0|12|custom,onReceiveReward 0|12|custom", 0, "first paid;"},
      {true, "onVideoAdClosed custom,onReceiveReward 0|12|custom", 0, "first paid;"},
      {true, "onReceiveReward 1|12|custom,onReceiveReward 0|12|custom", 0, "first unpaid;"},
      {true, "onVideoAdClosed custom", 3.1, "first unpaid;"},
      {true, "onReceiveReward 0|7|custom,onFullAdClosed custom", 30, "first unpaid;"},
      {false, "onFullAdClosed custom,onFullAdClosed custom", 0, "first paid;"},
      {false, "onReceiveReward 0|12|custom", 30, "first unpaid;"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.messages);
    Ads ads;
    // The game's time stands still, so the request must do its waiting on a clock that ignores the
    // time scale.
    clock.timeScale = 0;
    // Without a rewarded video the request falls back to an interstitial, which it may because
    // allowInterstitial is set.
    ads.sdk.answers["hasRewardAd"] = each.video;
    EXPECT_TRUE(ads.Request("first", ads.first));
    EXPECT_FALSE(ads.Request("second", ads.second));
    // Comes while the popup is still loading and nothing has been shown yet, so it must not pay an
    // interstitial request.
    ads.Send("onFullAdClosed custom");  // from an earlier advertisement
    ads.Seconds(1);
    EXPECT_EQ(ads.Count(each.video ? "showRewardAd 12" : "showFullAd custom"), 1);
    EXPECT_EQ(UIScreenController::Instance().GetCurrentPopupName(), "VideoLoadingPopup");
    ads.Send(each.messages);
    ads.Seconds(each.seconds);
    EXPECT_EQ(ads.outcome, each.outcome);
    EXPECT_TRUE(UIScreenController::Instance().IsNoPop());
  }
}

TEST(AdRequests, TheTimeUnderALongVideoDoesNotCountAndItsAnswerMayComeLate) {
  Ads ads;
  const DateTime lastDay = ads.player().lastViewVideoDateTime();
  ads.Request("first", ads.first);
  // The 45 seconds under the video are left out, so about 21 seconds count, and the late reward is
  // still accepted.
  EXPECT_EQ(ads.Play("wait 1.1; pause; wait 45; resume; wait 20"), "");
  ads.Send("onReceiveReward 0|12|custom");
  EXPECT_EQ(ads.outcome, "first paid;");
  EXPECT_GT(ads.player().lastViewVideoDateTime(), lastDay) << "the day counts for the achievement";
}

TEST(AdRequests, ASilentSdkHoldsTheGameNoLongerThanHalfAMinute) {
  Ads ads;
  ads.Frames(1);  // the game gets its focus
  AdRequests::Watch({.owner = ads.first, .onFailed = [&] { ads.outcome = "unpaid"; }, .showLoadingPopup = false});
  // 1 + 29 seconds count and the 45 of the pause don't, so the request is still open here. The
  // next 1.5 seconds take it past the limit.
  EXPECT_EQ(ads.Play("wait 1; pause; wait 45; resume; wait 29"), "");
  EXPECT_EQ(ads.outcome, "");
  ads.Seconds(1.5);
  EXPECT_EQ(ads.outcome, "unpaid");
}

TEST(AdRequests, EndUnpaidWhenTheOwnerIsGone) {
  Ads ads;
  ads.Request("first", ads.first);
  ads.Seconds(1.1);
  // An owner that is switched off gets its failure, and the later reward is ignored. One that is
  // destroyed gets no call at all, which is why `outcome` never names the second.
  ads.first.object().SetActive(false);
  ads.Send("onReceiveReward 0|12|custom");
  ads.Request("second", ads.second);
  ads.Seconds(1.1);
  Destroy(&ads.second.object());
  ads.Send("onReceiveReward 0|12|custom");
  EXPECT_EQ(ads.outcome, "first unpaid;");
  EXPECT_TRUE(UIScreenController::Instance().IsNoPop());
}

/// A player who has started the game for the second time. Interstitials open without an announcement.
struct Paced : Ads {
  explicit Paced(const char* key = "", const std::string& rule = "") {
    Play("introduced");
    player().openGameAppAmount.Set(2);
    // Tests may still change this value after the constructor, as it isn't fixed by Init.
    sdk.answers["getRemoteConfigInt Show_video_inter_loading_config2"] = 0;
    sdk.answers[std::string("getRemoteConfigString ") + key] = rule;
    AdStrategy::Init();
  }
  int shown() const { return Count("showFullAd custom"); }
  // One way through the menu: some other screens, back to the main screen, then the question
  // whether an interstitial is due. With zero screens it only asks again.
  void Visit(int screens) {
    for (int screen = 0; screen < screens; ++screen) AdStrategy::changeScreenTime(changescreen::HelmetScreen);
    AdStrategy::changeScreenTime(changescreen::MainScreen);
    AdStrategy::NewShow20sAd(true);
  }
};

TEST(AdStrategy, OneFollowsARunByTheRemoteRule) {
  // The rule is a mode and a number of seconds. Mode 1 shows one once the run lasted that long, so
  // 59 of 60 is too short and 60 is enough; mode 2 ignores the time, and 0 shows none. Blanks are
  // allowed, and seconds that can't be read don't hold it back.
  const struct {
    const char* rule;
    int seconds, shown;
  } cases[] = {{"", 0, 1},      {"1,60", 59, 0}, {" 1, 60", 60, 1}, {"2,60", 0, 1},
               {"0,0", 999, 0}, {"1,abc", 0, 1}, {"x,60", 59, 0},   {",60", 0, 1}};
  for (const auto& each : cases) {
    // The start of the run is moved back instead of waiting, so that it seems to have lasted
    // `seconds`.
    Paced ads("Show_inter_New_endless_config", each.rule);
    *AdStrategy::BeginNewGameTime = clock.gameTime - each.seconds;
    AdStrategy::ShowGameOverFullAd();
    EXPECT_EQ(ads.shown(), each.shown) << each.rule;
    EXPECT_EQ(ads.player().gameOverFullAdCount(), each.shown) << each.rule;
  }
}

TEST(AdStrategy, TheMenuHasOneAtFirstAndThenAfterSeveralVisitsAndACoolDown) {
  Paced ads;
  ads.Visit(1);
  EXPECT_EQ(ads.shown(), 1);
  ads.Seconds(21);
  // These count as 2 + 2 + 1 = 5 screens, one below the lowest limit, so none of the 50 new picks
  // may show one.
  for (const int screens : {9, 9, 1}) ads.Visit(screens);  // only two of the nine screens count
  for (int visit = 0; visit < 50; ++visit) ads.Visit(0);  // each visit picks again whether 6, 7 or 8 screens are enough
  EXPECT_EQ(ads.shown(), 1);
  // Now 7 screens count, enough unless the pick is 8; the visit after it makes 8, which is always
  // enough. If the first of the two already showed one, the cool-down stops the second, so the
  // total is 2 either way.
  ads.Visit(2);
  ads.Visit(1);
  EXPECT_EQ(ads.shown(), 2);

  // Eight more screens would be enough for any pick, so here only the cool-down holds it back.
  for (int visit = 0; visit < 4; ++visit) ads.Visit(2);
  EXPECT_EQ(ads.shown(), 2);
  ads.Seconds(21);
  // With false none is shown although screens and time suffice, and the visits stay counted for
  // the next question.
  AdStrategy::NewShow20sAd(false);
  EXPECT_EQ(ads.shown(), 2);
  ads.Visit(0);
  EXPECT_EQ(ads.shown(), 3);
}

TEST(AdStrategy, SparesTheAdFreePlayerAndTheFirstStartIfTheServerSaysSo) {
  const struct {
    int start;
    bool adFree;
    int showAds;
    bool spared;
  } cases[] = {{1, false, 0, true}, {1, false, 1, false}, {2, false, 0, false}, {2, true, 1, true}};
  for (const auto& [start, adFree, showAds, spared] : cases) {
    SCOPED_TRACE(Format("start {0}, ad-free {1}, Show_ads {2}", {start, adFree, showAds}));
    Paced ads;
    // Matters only at the first start: 0 spares the player then, but no longer at the second. A
    // player without ads is spared even if it is 1.
    ads.sdk.answers["getRemoteConfigInt Show_ads"] = showAds;
    ads.sdk.answers["getRemoteConfigInt Show_inter_exit_config"] = 0;
    ads.player().SetHasRemoveAd(adFree);
    ads.player().openGameAppAmount.Set(start);
    ads.Visit(1);
    AdStrategy::ShowGameOverFullAd();
    AdStrategy::ExitShowAd();
    AdStrategy::ShowBanner(3, "ingame", "ingame");
    // Not spared means that at least one of the three occasions showed an interstitial, not that
    // each did.
    EXPECT_EQ(ads.shown() == 0, spared);
    EXPECT_EQ(ads.Count("showBanner 3"), spared ? 0 : 1);
    EXPECT_EQ(TavroSdk::Instance().bannerIsOpen(), !spared);
  }
}

TEST(AdStrategy, TheShopClosesTheBannerOfARun) {
  RunScreens run;
  run.player().openGameAppAmount.Set(2);
  for (const std::string screen : {"UpgradesUI_shop", "CoinsUI_shop", "OffersUI_shop"}) {
    // Opened again for each screen, as the one before has closed it.
    AdStrategy::ShowBanner(3, "ingame", "ingame");
    EXPECT_TRUE(AdStrategy::isShowingBanner());
    EXPECT_EQ(run.Play("open screen " + screen + "; wait 0.5"), "");
    EXPECT_FALSE(AdStrategy::isShowingBanner()) << screen;
  }
}

TEST(AdStrategy, AnnouncesOnlyAnInterstitialThatIsLoaded) {
  for (const bool loaded : {false, true}) {
    Paced ads;
    ads.sdk.answers["getRemoteConfigInt Show_video_inter_loading_config2"] = 1;
    ads.sdk.answers["hasFull"] = loaded;
    AdStrategy::ShowGameOverFullAd();
    EXPECT_EQ(UIScreenController::Instance().isShowingPopup(), loaded);
    ads.Seconds(1.1);
    // Must be logged in both cases, so the end of a run goes on whether or not an interstitial was
    // there.
    EXPECT_TRUE(ads.Logged("settle"));
  }
}

}  // namespace
}  // namespace play
