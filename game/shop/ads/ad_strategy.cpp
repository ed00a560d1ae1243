/*
 * Weighs remote rules, the player's state and the counted screen changes before it asks the SDK
 * for an advertisement. Init loads the rules, so it has to run before they can apply. Screen
 * changes gather in the shared pacing state until NewShow20sAd spends them, while both kinds of
 * finished run go through ShowAfterRun. These paths pass through the SDK's showAdBytimes to
 * ShowInterstitial, which ExitShowAd calls directly. The banner's state and the tapped icon's data
 * are kept in pacing too.
 */
#include "game/shop/ads/ad_strategy.h"

#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "game/platform/tavro_sdk.h"
#include "game/platform/tavro_sdk_listener.h"
#include "game/profile/player_info.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/shop/ads/ad_requests.h"
#include "game/startup/global_init.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

constexpr std::string_view adTag = "custom";

TavroSdk& AdSdk() { return TavroSdk::Instance(); }
PlayerInfo& Player() { return PlayerInfo::Instance(); }
int Remote(std::string_view key) { return AdSdk().GetRemoteConfigInt(key); }

/// A remote setting of the form "use,seconds".
struct Rule {
  int use, seconds;

  /// Reads the setting `key`. A half that can't be read keeps its value from this rule.
  Rule OverriddenBy(std::string_view key) const {
    const std::string text = AdSdk().GetRemoteConfigString(key);
    const std::size_t comma = text.find(',');
    // "0,45" replaces both halves and "1,x" only the first. Text without a comma, or with nothing
    // before it, changes nothing, so ",45" is ignored as a whole.
    if (comma == 0 || comma == text.npos) return *this;
    return {ParseInt(text.substr(0, comma)).value_or(use), ParseInt(text.substr(comma + 1)).value_or(seconds)};
  }
};

struct Pacing {
  Rule afterRun{1, 0}, afterRunInTeaching{1, 0};  // use 0: never; 1: after a run of at least `seconds`; else always
  int screenChanges = 0;                          // since the last interstitial of the menu
  int screenChangesOfVisit = 0;                   // since the last return to the menu
  bool firstChanceUsed = false;
  bool isShowingBanner = false;
  std::string iconFile, iconUrl;
};
Global<Pacing> pacing;

// Any value of the setting other than 0 ends the exemption of the first start.
bool FirstStartIsAdFree() { return Player().openGameAppAmount() == 1 && Remote("Show_ads") == 0; }
bool IsAdFree() { return Player().hasRemoveAd() || FirstStartIsAdFree(); }
// Relies on the order of the TutorialStep values.
bool IsInTutorial() { return Player().tutorialStep() < TutorialStep::AfterShopClick; }

/// Announces the interstitial only if it is loaded. Otherwise the announcement would just keep the player waiting.
void ShowInterstitial(FullAdType kind) {
  if (Remote("Show_video_inter_loading_config2") == 1 && AdSdk().HasInterstitial(adTag)) {
    AdRequests::AnnounceInterstitial(kind);
  } else {
    AdSdk().ShowAd(adTag, kind);
    // The announced path is counted in AdPlayer::Play, so only the direct one is counted here.
    if (GlobalInit* counters = GlobalInit::Instance()) counters->Checkinter();
  }
  // Interstitials after a run leave this time as it was. For the other kinds it is the time of the
  // request, even if nothing appears.
  if (kind != FullAdType::settle) AdSdk().lastShowAdTime = clock.gameTime;
}

void ShowInMenu(FullAdType kind) {
  AdSdk().showAdBytimes([kind] {
    // Reset inside the callback, so the collected changes are kept if the SDK doesn't run it.
    pacing->screenChanges = 0;
    ShowInterstitial(kind);
  });
}

void ShowAfterRun(const Rule& rule) {
  if (IsAdFree() || rule.use == 0) return;
  // With the rule "1,60" a run of 45 seconds shows nothing and one of 60 seconds qualifies. A
  // `use` of 2 skips this test.
  if (rule.use == 1 && clock.gameTime - *AdStrategy::BeginNewGameTime < rule.seconds) return;
  // Counted before the SDK decides, so this is the number of attempts.
  Player().gameOverFullAdCount.Set(Player().gameOverFullAdCount() + 1);
  AdSdk().showAdBytimes([] { ShowInterstitial(FullAdType::settle); });
}

void OnGlimbetIconClick(const std::string& file, const std::string& url) {
  // Both are stored before the popup opens, because it reads them through FilePath and StoreUrl.
  pacing->iconFile = file;
  pacing->iconUrl = url;
  UIScreenController::Instance().PushPopup("CrossPromotionPopup");
}

}  // namespace

void AdStrategy::Init() {
  TavroSdk& sdk = AdSdk();
  const Rule coolDown = Rule{1, 20}.OverriddenBy("Show_inter_New_between_3_position_config");
  sdk.useInterAdCd = coolDown.use;
  sdk.allInterAdCd = coolDown.seconds;
  sdk.OpenGameAppAmount = Player().openGameAppAmount();
  sdk.useInterAdTimes = 0;  // no limit to the number of interstitials
  sdk.showInterAdTimes = 100;

  pacing->afterRun = Rule{1, 0}.OverriddenBy("Show_inter_New_endless_config");
  pacing->afterRunInTeaching = Rule{1, 0}.OverriddenBy("Show_inter_New_endlessteach_config");

  const Rule backHomeAd = Rule{1, 30}.OverriddenBy("Show_inter_New_lock_sceen_config");
  // The seconds are multiplied by 1000 in 64 bits, so 30 becomes 30000, and a huge remote value is
  // clamped to the range of int instead of overflowing.
  sdk.InitBackHomeAd(adTag, ClampToInt(std::int64_t{1000} * backHomeAd.seconds));
  sdk.useopenbackhomeAd = backHomeAd.use;
  sdk.BACK_HOME_AD_ENABLE = !Player().hasRemoveAd();

  // Removing the handler first keeps it registered once if Init runs again; otherwise one tap
  // would open the popup twice.
  TavroSdkListener::OnGlimbetIconClickEvent->Remove(&OnGlimbetIconClick);
  TavroSdkListener::OnGlimbetIconClickEvent->Add(&OnGlimbetIconClick);
}

// ---- interstitials

void AdStrategy::changeScreenTime(changescreen to) {
  constexpr int maxPerVisit = 2;
  if (to == changescreen::MainScreen) {
    // Only the visit's count starts again; the total towards the next interstitial stays. Three
    // changes in one visit add two to it, so reaching 6 takes at least three visits.
    pacing->screenChangesOfVisit = 0;
  } else if (pacing->screenChangesOfVisit < maxPerVisit) {
    ++pacing->screenChangesOfVisit;
    ++pacing->screenChanges;
  }
}

void AdStrategy::NewShow20sAd(bool canshowChangeScreenAD) {
  // Leaving here doesn't use up the first chance, so it is still there after the tutorial or the
  // cool-down.
  if (IsAdFree() || IsInTutorial() || AdSdk().InterstitialCoolsDown()) return;
  if (pacing->firstChanceUsed) {
    if (Remote("Show_inter_New_switch_config") == 0) return;
    // The threshold is drawn anew at each call: 5 changes never suffice, 7 may, and 8 always do.
    // The parameter affects only this case, not the first chance.
    if (pacing->screenChanges >= random.From(6).UpTo(8) && canshowChangeScreenAD) ShowInMenu(FullAdType::flash);
    return;
  }
  pacing->firstChanceUsed = true;
  // On the first start the chance passes without an advertisement, and the changes counted so far
  // are dropped.
  if (Player().openGameAppAmount() <= 1) pacing->screenChanges = 0;
  else if (Remote("Show_inter_New_20_config") != 0) ShowInMenu(FullAdType::once);
}

void AdStrategy::ReturnToMenu() {
  changeScreenTime(changescreen::MainScreen);
  NewShow20sAd(true);
}

void AdStrategy::ShowGameOverFullAd() { ShowAfterRun(pacing->afterRun); }

void AdStrategy::ShowGameOverFullAdInTeaching() {
  LogInfo("teachingAD");
  ShowAfterRun(pacing->afterRunInTeaching);
}

void AdStrategy::ExitShowAd() {
  // Neither the cool-down nor showAdBytimes is consulted here, and only the value 1 turns this
  // interstitial off.
  if (!IsAdFree() && !IsInTutorial() && Remote("Show_inter_exit_config") != 1) ShowInterstitial(FullAdType::exit);
}

// ---- the banner

void AdStrategy::ShowBanner(int pos, std::string_view, std::string_view) {
  // While a banner is marked as showing, a call with another position has no effect until
  // CloseBanner.
  if (pacing->isShowingBanner || FirstStartIsAdFree()) return;
  // Set for players who removed advertisements too, so that isShowingBanner tells what the screen
  // asked for.
  pacing->isShowingBanner = true;
  if (Player().hasRemoveAd()) AdSdk().CloseBanner();
  else AdSdk().ShowBanner(pos);
}

void AdStrategy::CloseBanner() {
  if (!pacing->isShowingBanner) return;
  pacing->isShowingBanner = false;
  AdSdk().CloseBanner();
}

bool AdStrategy::isShowingBanner() { return pacing->isShowingBanner; }

// ---- the native advertisement

void AdStrategy::ShowNativeAd() {
  if (Player().hasRemoveAd()) return;
  struct Shape {
    float aspect;
    int x;
    const char* configuration;
  };
  static constexpr Shape shapes[] = {
      {0.5625f, 37, "config9-16"}, {0.6667f, 103, "config2-3"}, {0.75f, 157, "config3-4"}};
  const glm::vec2 screen(AdSdk().GetScreenWidth(), AdSdk().GetScreenHeight());
  // A screen of 768 by 1024 has the aspect 0.75 and takes the third shape. One that matches none
  // keeps the first. The aspects lie far enough apart that no more than one can match.
  Shape fitting = shapes[0];
  for (const Shape& shape : shapes)
    if (std::abs(screen.x / screen.y - shape.aspect) < 0.01f) fitting = shape;
  AdSdk().ShowNativeAd("loading", fitting.x, 33, fitting.configuration);
}

void AdStrategy::CloseNativeAd() {
  if (!Player().hasRemoveAd()) AdSdk().CloseNativeAd("loading");
}

// ---- the icon of another game

bool AdStrategy::IsShowGlimbetIcon() { return Player().tutorialStep() > TutorialStep::FirstTaskComplete; }

void AdStrategy::ShowGlimbetIconAd() {
  if (!IsShowGlimbetIcon()) return LogWarning("Can not show GlimbetIconAd");
  const glm::vec2 screen(AdSdk().GetScreenWidth(), AdSdk().GetScreenHeight());
  // The measures are for a screen 1280 high. At a height of 1920 the unit is 1.5: the icon is 150
  // wide, and its position is the width minus 165 and the height minus 675.
  const float unit = screen.y / 1280;
  AdSdk().ShowGlimbetIconAd(screen.x - 110 * unit, screen.y - 450 * unit, 100 * unit, 100 * unit, "");
}

void AdStrategy::CloseGlimbetIconAd() { AdSdk().CloseGlimbetIconAd(); }
// Empty until an icon has been tapped. The reference follows later taps, so copy the text to keep
// it.
const std::string& AdStrategy::FilePath() { return pacing->iconFile; }
const std::string& AdStrategy::StoreUrl() { return pacing->iconUrl; }

void AdStrategy::Quit() { AdSdk().OnExit(); }

}  // namespace play
