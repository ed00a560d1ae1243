// The functions of TavroSdk that nothing in the game calls.

#include <nlohmann/json.hpp>

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/device/sdk.h"
#include "game/net/reply.h"
#include "game/platform/tavro_sdk.h"

namespace play {

// ---- advertisements

void TavroSdk::ShowBanner(StringView tag, int pos) {
  sdk().Tell("showBanner", tag, pos);
  LogInfo("showBanner");
}
void TavroSdk::ShowBanner(StringView tag, int pos, int animate) {
  sdk().Tell("showBanner", tag, pos, animate);
  LogInfo("showBanner");
}
bool TavroSdk::HasBanner(StringView tag) const { return sdk().Ask("hasBanner", false, tag); }
void TavroSdk::ShowAd(StringView tag) {
  MarkOwnPage();
  sdk().Tell("showFullAd", tag);
}
void TavroSdk::ShowMore() {
  MarkOwnPage();
  sdk().Tell("moreGame");
}
bool TavroSdk::HasRewardAd(StringView tag) const { return sdk().Ask("hasRewardAd", false, tag); }
void TavroSdk::ShowRewardAd(StringView tag, int rewardId) {
  MarkOwnPage();
  sdk().Tell("showRewardAd", tag, rewardId);
}
void TavroSdk::ShowNativeAd(StringView tag, int yPercent) { sdk().Tell("showNative", tag, yPercent); }
bool TavroSdk::ShowNativeAdWithFrame(StringView tag, float x, float y, float width, float height,
                                     StringView configJson) {
  return sdk().Ask("showNativeBanner", false, tag, x, y, width, height, configJson);
}
void TavroSdk::HideNativeAd(StringView tag) { sdk().Tell("hideNative", tag); }
bool TavroSdk::HasNativeAd(StringView tag) const { return sdk().Ask("hasNative", false, tag); }
void TavroSdk::ShowGlimbetBannerAd(float x, float y, float w, float h, StringView configJson) {
  sdk().Tell("showGlimbetBannerAd", Truncate(x), Truncate(y), Truncate(w), Truncate(h), configJson);
}
void TavroSdk::CloseGlimbetBannerAd() { sdk().Tell("closeGlimbetBannerAd"); }
void TavroSdk::ShowGlimbetVideoAd(StringView configJson) { sdk().Tell("showGlimbetVideoAd", configJson); }
bool TavroSdk::HasGlimbetAd() const { return sdk().Ask("hasGlimbetAd", false); }

// ---- settings

std::string TavroSdk::GetConfig(StringView packageName, int configId) const {
  return sdk().Ask("getConfig", "", packageName, configId);
}
std::int64_t TavroSdk::GetRemoteConfigLong(StringView remoteKey) const {
  return sdk().Ask("getRemoteConfigLong", std::int64_t{0}, remoteKey);
}
double TavroSdk::GetRemoteConfigDouble(StringView remoteKey) const {
  return sdk().Ask("getRemoteConfigDouble", 0.0, remoteKey);
}
bool TavroSdk::GetRemoteConfigBoolean(StringView remoteKey) const {
  return sdk().Ask("getRemoteConfigBoolean", false, remoteKey);
}
std::string TavroSdk::GetExtraData() const { return sdk().Ask("getExtraData", ""); }

// ---- analytics

void TavroSdk::TrackEvent(StringView category, StringView action, StringView label, int value) {
  sdk().Tell("trackEvent", category, action, label, value);
}
void TavroSdk::TrackFinishLevel(StringView level) { sdk().Tell("logFinishLevel", level); }
void TavroSdk::TrackFinishAchievement(StringView achievement) { sdk().Tell("logFinishAchievement", achievement); }
void TavroSdk::TrackFinishTutorial(StringView tutorial) { sdk().Tell("logFinishTutorial", tutorial); }
void TavroSdk::SetUserTag(StringView tag) { sdk().Tell("setUserTag", tag); }
void TavroSdk::SetUserProperty(StringView key, StringView value) { sdk().Tell("setUserProperty", key, value); }
void TavroSdk::UM_setPlayerLevel(int level) { sdk().Tell("UM_setPlayerLevel", level); }
void TavroSdk::UM_onEvent(StringView eventId) { sdk().Tell("UM_onEvent", eventId); }
void TavroSdk::UM_onEvent(StringView eventId, StringView eventLabel) { sdk().Tell("UM_onEvent", eventId, eventLabel); }
void TavroSdk::UM_onPageStart(StringView pageName) { sdk().Tell("UM_onPageStart", pageName); }
void TavroSdk::UM_onPageEnd(StringView pageName) { sdk().Tell("UM_onPageEnd", pageName); }
void TavroSdk::UM_startLevel(StringView level) { sdk().Tell("UM_startLevel", level); }
void TavroSdk::UM_failLevel(StringView level) { sdk().Tell("UM_failLevel", level); }
void TavroSdk::UM_finishLevel(StringView level) { sdk().Tell("UM_finishLevel", level); }
void TavroSdk::UM_pay(double money, StringView itemName, int number, double price) {
  sdk().Tell("UM_pay", money, itemName, number, price);
}
void TavroSdk::UM_buy(StringView itemName, int count, double price) { sdk().Tell("UM_buy", itemName, count, price); }
void TavroSdk::UM_use(StringView itemName, int number, double price) { sdk().Tell("UM_use", itemName, number, price); }
void TavroSdk::UM_bonus(StringView itemName, int number, double price, int trigger) {
  sdk().Tell("UM_bonus", itemName, number, price, trigger);
}

/// The SDK's methods can't take a map, so the pairs are sent as a JSON object.
void TavroSdk::UM_onEventValue(StringView eventId, const std::map<std::string, std::string>& values) {
  try {
    sdk().Tell("UM_onEventValue", eventId, ToJsonText(Json(values)));
  } catch (const std::exception& error) {
    LogError("UM_onEventValue Exception msg:\n" + std::string(error.what()));
  }
}

// ---- people

void TavroSdk::Logout() { sdk().Tell("logout"); }
void TavroSdk::Invite() { sdk().Tell("invite"); }
void TavroSdk::Challenge(StringView title, StringView message) { sdk().Tell("challenge", title, message); }
void TavroSdk::Like() { sdk().Tell("like"); }
void TavroSdk::SilentLoginGoogle() { sdk().Tell("silentLoginGoogle"); }
void TavroSdk::LogoutGoogle() { sdk().Tell("logoutGoogle"); }
void TavroSdk::UpdateGoogleLeaderBoard(StringView leaderBoardId, std::int64_t value) {
  sdk().Tell("updateGoogleLeaderBoard", leaderBoardId, value);
}
void TavroSdk::ShowGoogleLeaderBoards() { sdk().Tell("showGoogleLeaderBoards"); }
void TavroSdk::ShowGoogleLeaderBoards(StringView leaderBoardId) { sdk().Tell("showGoogleLeaderBoards", leaderBoardId); }

std::string TavroSdk::GetMePictureURL() const {
  const Json profile = JsonOrNull(Me());
  const Json* picture = Member(profile, "picture");
  return picture ? TextOf(*picture) : "";
}

// ---- the device

void TavroSdk::LaunchApp(StringView packageName) { sdk().Tell("launchApp", packageName); }
bool TavroSdk::IsNetworkConnected() const { return sdk().Ask("isNetworkConnected", true); }
bool TavroSdk::HasGDPR() const { return sdk().Ask("hasGDPR", true); }
void TavroSdk::ResetGDPR() { sdk().Tell("resetGDPR"); }
void TavroSdk::Alert(StringView title, StringView message) {
  MarkOwnPage();
  sdk().Tell("alert", title, message);
}
void TavroSdk::Toast(StringView message) { sdk().Tell("toast", message); }
void TavroSdk::Suport(StringView email, StringView data) { sdk().Tell("support", email, data); }
void TavroSdk::PushNotification(StringView key, StringView title, StringView content, int pushTime, bool localTimeZone,
                                StringView fbIds, StringView uuids, StringView topics, int iosBadge, bool useSound,
                                StringView soundName, StringView userInfo) {
  sdk().Tell("pushMessage", key, title, content, pushTime, localTimeZone, fbIds, uuids, topics, iosBadge, useSound,
             soundName, userInfo);
}
void TavroSdk::PushLocalNotification(StringView key, StringView title, StringView content, int pushTime, int interval,
                                     bool useSound, StringView soundName, StringView userInfo) {
  sdk().Tell("pushLocalMessage", key, title, content, pushTime, interval, useSound, soundName, userInfo);
}
std::string TavroSdk::CacheUrl(StringView url) { return sdk().Ask("cacheUrl", "", url); }
void TavroSdk::CacheUrl(int tag, StringView url) { sdk().Tell("cacheUrl", tag, url); }

void TavroSdk::DownloadFile(const std::string& url, FileLRUCache::Result resultEvent) {
  if (lruCache_) lruCache_->DownloadFile(url, std::move(resultEvent));
}
void TavroSdk::LoadLocalFile(const std::string& filePath, FileLRUCache::Result resultEvent) {
  if (lruCache_) lruCache_->LoadLocalFile(filePath, std::move(resultEvent));
}

}  // namespace play
