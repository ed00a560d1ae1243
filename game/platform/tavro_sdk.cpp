/*
 * Passes the game's calls to sdk() as named messages, Tell for orders and Ask with a fallback for
 * questions, and decides here when a returning player sees a full-screen advertisement. That
 * decision is spread over several calls: functions such as ShowAd and Buy stamp ownPageTime_,
 * OnPause compares the stamp with the time of the pause and sets playerLeft_, and OnResume checks
 * this together with the limits on time and number. Init has to run first, since it creates the
 * listener that delivers pauses and messages.
 */
#include "game/platform/tavro_sdk.h"

#include "engine/core/clock.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/device/sdk.h"
#include "engine/device/window.h"
#include "game/platform/tavro_sdk_listener.h"

namespace play {

namespace {

Global<TavroSdk> tavroSdk;

// The cast comes before the multiplication, so the product is a double and can't overflow an
// integer.
double Milliseconds() { return static_cast<double>(clock.utc().ticks()) * 1000 / Duration::ticksPerSecond; }

}  // namespace

TavroSdk& TavroSdk::Instance() { return *tavroSdk; }

// ---- the life of the program

void TavroSdk::Init() {
  if (lruCache_) return;  // IsOpen() is no help here: some SDKs return true from the start
  // The listener subscribes to the SDK's messages when it is created, so it has to exist before
  // Open() for messages sent during opening to reach it.
  TavroSdkListener::Instance();
  try {
    // After a false result lruCache_ stays empty, so a later Init tries again.
    if (!sdk().Open()) return;
    lruCache_.emplace(20);
    sdk().Tell("onCreate");
  } catch (const std::exception& error) {  // the game continues without the SDK
    LogError("TavroSdk Init Error:::\n" + std::string(error.what()));
  }
}
void TavroSdk::OnStart() {
  if (lruCache_) sdk().Tell("onStart");  // the new listener calls this before the SDK is open
}
void TavroSdk::OnStop() { sdk().Tell("onStop"); }
void TavroSdk::OnDestroy() { sdk().Tell("onDestroy"); }
void TavroSdk::OnExit() {
  MarkOwnPage();
  sdk().Tell("onQuit");
}

void TavroSdk::OnPause() {
  sdk().Tell("onPause");
  if (!BACK_HOME_AD_ENABLE) return;
  pauseTime_ = Milliseconds();
  // With the limit at 1000, a page stamped at 10000 and a pause at 10400 give 400: the page caused
  // the pause. A pause at 12000 gives 2000: the player left. A stamp of 0 leaves the whole UTC
  // count, which is far above the limit.
  playerLeft_ = pauseTime_ - ownPageTime_ > homeAdMinDeltaMillisecond_;
  // CanShowReturnAd requires a cleared stamp, so a page that the game opens between pause and
  // resume still prevents the advertisement.
  if (playerLeft_) ownPageTime_ = 0;
}

void TavroSdk::OnResume() {
  sdk().Tell("onResume");
  const bool canShowAd = CanShowReturnAd();
  // Reset this even if no advertisement is shown. Otherwise a short look at the notifications would later count as this
  // absence.
  playerLeft_ = false;
  if (!canShowAd) return;
  if (useopenbackhomeAd != 1 || returnAdsOff_ || Milliseconds() - pauseTime_ <= homeAdMinPauseMillisecond_) return;
  // The time is set inside the action, so an advertisement refused by the count doesn't restart
  // the cool-down. ShowAd doesn't set it.
  showAdBytimes([this] {
    ShowAd(backHomeAdPosition_, FullAdType::back);
    lastShowAdTime = clock.gameTime;
  });
}

bool TavroSdk::CanShowReturnAd() const {
  // The fallback of GetRemoteConfigInt is 1, so without a remote value even the first start isn't
  // exempt.
  const bool firstStart = OpenGameAppAmount == 1 && GetRemoteConfigInt("Show_ads") == 0;
  return !firstStart && !InterstitialCoolsDown() && BACK_HOME_AD_ENABLE && playerLeft_ && ownPageTime_ <= 0;
}

void TavroSdk::InitBackHomeAd(std::string_view adPos, int minPauseMillisecond) {
  backHomeAdPosition_ = adPos;
  homeAdMinPauseMillisecond_ = minPauseMillisecond;
}
void TavroSdk::SetBACK_HOME_AD_TIME(bool resetBack) {
  returnAdsOff_ = resetBack;
  // The stamp outlasts a later call with false, so a pause soon after it still counts as the
  // game's own.
  if (resetBack) MarkOwnPage();
}
void TavroSdk::MarkOwnPage() { ownPageTime_ = Milliseconds(); }

// ---- advertisements

bool TavroSdk::HasRewardAd() const { return sdk().Ask("hasRewardAd", false); }
void TavroSdk::ShowRewardAd(int rewardId) {
  MarkOwnPage();
  sdk().Tell("showRewardAd", rewardId);
}

bool TavroSdk::HasInterstitial(std::string_view tag) const { return sdk().Ask("hasFull", false, tag); }
void TavroSdk::ShowAd(std::string_view tag, FullAdType adType) {
  LogInfo("弹出广告" + ToString(adType));
  MarkOwnPage();
  lastFullAdType_ = adType;
  // The longer limit stays for later pages too: a pause 1500 ms after one then counts as caused by
  // it, while at 1000 it would not.
  if (adType == FullAdType::back) homeAdMinDeltaMillisecond_ = 2000;
  sdk().Tell("showFullAd", tag);
}
bool TavroSdk::InterstitialCoolsDown() const {
  // Until the first ShowAd the type is none, so lastShowAdTime = 0 doesn't block the first
  // seconds. With 20 seconds and a last time of 100, 115 is too soon and 120 is allowed.
  return lastFullAdType_ != FullAdType::none && useInterAdCd == 1 && clock.gameTime - lastShowAdTime < allInterAdCd;
}
void TavroSdk::showAdBytimes(const std::function<void()>& action) {
  // Mode 0 runs the action without counting. In mode 1 with a limit of 100, the call that finds 99
  // raises the count to 100 and runs; the next one is refused. Other modes refuse.
  if (useInterAdTimes == 1 && interstitialsShown_ < showInterAdTimes) ++interstitialsShown_;
  else if (useInterAdTimes != 0) return;
  action();
}

void TavroSdk::ShowBanner(int pos) {
  sdk().Tell("showBanner", pos);
  bannerIsOpen_ = true;
  LogInfo("showBanner");
}
void TavroSdk::CloseBanner() {
  sdk().Tell("closeBanner");
  bannerIsOpen_ = false;
}
bool TavroSdk::ShowNativeAd(std::string_view tag, int xPixel, int yPixel, std::string_view configJson) {
  return sdk().Ask("showNativeBanner", false, tag, xPixel, yPixel, configJson);
}
void TavroSdk::CloseNativeAd(std::string_view tag) { sdk().Tell("closeNativeBanner", tag); }
void TavroSdk::ShowGlimbetIconAd(float x, float y, float w, float h, std::string_view configJson) {
  sdk().Tell("showGlimbetIconAd", static_cast<int>(x), static_cast<int>(y), static_cast<int>(w), static_cast<int>(h),
             configJson);
}
void TavroSdk::CloseGlimbetIconAd() { sdk().Tell("closeGlimbetIconAd"); }

// ---- purchases

bool TavroSdk::Buy(int billId) {
  MarkOwnPage();
  return sdk().Ask("buy", false, billId);
}
void TavroSdk::FinishPurchase(std::string_view purchase) { sdk().Tell("finishPurchase", purchase); }
void TavroSdk::ReportPurchases() { sdk().Tell("reportPurchases"); }

// ---- settings

std::string TavroSdk::GetConfig(int configId) const { return sdk().Ask("getConfig", "0", configId); }
int TavroSdk::GetRemoteConfigInt(std::string_view remoteKey) const {
  return sdk().Ask("getRemoteConfigInt", 1, remoteKey);
}
std::string TavroSdk::GetRemoteConfigString(std::string_view remoteKey) const {
  return sdk().Ask("getRemoteConfigString", "", remoteKey);
}

// ---- analytics

void TavroSdk::TrackEvent(std::string_view category, std::string_view keyValueData) {
  sdk().Tell("trackEvent", category, keyValueData);
}
void TavroSdk::trackEventToOrvel(std::string_view category, std::string_view keyValueData) {
  try {
    sdk().Tell("trackEventToOrvel", category, keyValueData);
  } catch (const std::exception& error) {  // a failed report must not interrupt the game
    LogError("trackEventToOrvel: " + std::string(error.what()));
  }
}

// ---- people

void TavroSdk::Login() { sdk().Tell("login"); }
bool TavroSdk::IsLogin() const { return sdk().Ask("isLogin", false); }
std::string TavroSdk::Me() const { return sdk().Ask("me", ""); }
std::string TavroSdk::GetFriends() const { return sdk().Ask("friends", ""); }
void TavroSdk::Share() {
  MarkOwnPage();
  sdk().Tell("share");
}
void TavroSdk::Rate() {
  MarkOwnPage();
  sdk().Tell("rate");
}
void TavroSdk::LoginGoogle() { sdk().Tell("loginGoogle"); }
bool TavroSdk::IsGoogleLogin() const { return sdk().Ask("isGoogleLogin", false); }
void TavroSdk::UpdateGoogleAchievement(std::string_view achievementId, int step) {
  sdk().Tell("updateGoogleAchievement", achievementId, step);
}
void TavroSdk::ShowGoogleAchievements() {
  MarkOwnPage();
  sdk().Tell("showGoogleAchievements");
}

// ---- the device

/// Every screen calls this in every frame, so the SDK is asked only once.
bool TavroSdk::HasNotch() const {
  // Nothing is stored before the SDK is open; otherwise the fallback false would remain for the
  // rest of the run.
  if (!hasNotch_ && sdk().IsOpen()) hasNotch_ = sdk().Ask("hasNotch", false);
  return hasNotch_.value_or(false);
}

bool TavroSdk::HasApp(std::string_view packageName) const { return sdk().Ask("hasApp", false, packageName); }

void TavroSdk::GetApp(std::string_view packageName) { sdk().Tell("getApp", packageName); }
std::string TavroSdk::EncodeParams(std::string_view data) const {
  std::string encoded = sdk().Ask("encodeParams", "", data);
  if (encoded.empty() && sdk().IsOpen())
    LogWarning("The SDK has returned nothing for encodeParams: no server can read this request");
  return encoded;
}
int TavroSdk::GetScreenWidth() const { return window->size().x; }
int TavroSdk::GetScreenHeight() const { return window->size().y; }

}  // namespace play
