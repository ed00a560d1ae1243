// The functions of TavroSdk that nothing in the game calls.

#include <nlohmann/json.hpp>

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/device/sdk.h"
#include "game/net/reply.h"
#include "game/platform/tavro_sdk.h"

namespace play {

// ---- advertisements

void TavroSdk::ShowBanner(Words tag, int pos) {
  sdk().Tell("showBanner", tag, pos);
  LogInfo("showBanner");
}
void TavroSdk::ShowBanner(Words tag, int pos, int animate) {
  sdk().Tell("showBanner", tag, pos, animate);
  LogInfo("showBanner");
}
bool TavroSdk::HasBanner(Words tag) const { return sdk().Ask("hasBanner", false, tag); }
void TavroSdk::ShowAd(Words tag) {
  Stamp();
  sdk().Tell("showFullAd", tag);
}
void TavroSdk::ShowMore() {
  Stamp();
  sdk().Tell("moreGame");
}
bool TavroSdk::HasRewardAd(Words tag) const { return sdk().Ask("hasRewardAd", false, tag); }
void TavroSdk::ShowRewardAd(Words tag, int rewardId) {
  Stamp();
  sdk().Tell("showRewardAd", tag, rewardId);
}
void TavroSdk::ShowNativeAd(Words tag, int yPercent) { sdk().Tell("showNative", tag, yPercent); }
bool TavroSdk::ShowNativeAdWithFrame(Words tag, float x, float y, float width, float height, Words configJson) {
  return sdk().Ask("showNativeBanner", false, tag, x, y, width, height, configJson);
}
void TavroSdk::HideNativeAd(Words tag) { sdk().Tell("hideNative", tag); }
bool TavroSdk::HasNativeAd(Words tag) const { return sdk().Ask("hasNative", false, tag); }
void TavroSdk::ShowGlimbetBannerAd(float x, float y, float w, float h, Words configJson) {
  sdk().Tell("showGlimbetBannerAd", Truncate(x), Truncate(y), Truncate(w), Truncate(h), configJson);
}
void TavroSdk::CloseGlimbetBannerAd() { sdk().Tell("closeGlimbetBannerAd"); }
void TavroSdk::ShowGlimbetVideoAd(Words configJson) { sdk().Tell("showGlimbetVideoAd", configJson); }
bool TavroSdk::HasGlimbetAd() const { return sdk().Ask("hasGlimbetAd", false); }

// ---- settings

std::string TavroSdk::GetConfig(Words packageName, int configId) const {
  return sdk().Ask("getConfig", "", packageName, configId);
}
std::int64_t TavroSdk::GetRemoteConfigLong(Words remoteKey) const {
  return sdk().Ask("getRemoteConfigLong", std::int64_t{0}, remoteKey);
}
double TavroSdk::GetRemoteConfigDouble(Words remoteKey) const {
  return sdk().Ask("getRemoteConfigDouble", 0.0, remoteKey);
}
bool TavroSdk::GetRemoteConfigBoolean(Words remoteKey) const {
  return sdk().Ask("getRemoteConfigBoolean", false, remoteKey);
}
std::string TavroSdk::GetExtraData() const { return sdk().Ask("getExtraData", ""); }

// ---- analytics

void TavroSdk::TrackEvent(Words category, Words action, Words label, int value) {
  sdk().Tell("trackEvent", category, action, label, value);
}
void TavroSdk::TrackFinishLevel(Words level) { sdk().Tell("logFinishLevel", level); }
void TavroSdk::TrackFinishAchievement(Words achievement) { sdk().Tell("logFinishAchievement", achievement); }
void TavroSdk::TrackFinishTutorial(Words tutorial) { sdk().Tell("logFinishTutorial", tutorial); }
void TavroSdk::SetUserTag(Words tag) { sdk().Tell("setUserTag", tag); }
void TavroSdk::SetUserProperty(Words key, Words value) { sdk().Tell("setUserProperty", key, value); }
void TavroSdk::UM_setPlayerLevel(int level) { sdk().Tell("UM_setPlayerLevel", level); }
void TavroSdk::UM_onEvent(Words eventId) { sdk().Tell("UM_onEvent", eventId); }
void TavroSdk::UM_onEvent(Words eventId, Words eventLabel) { sdk().Tell("UM_onEvent", eventId, eventLabel); }
void TavroSdk::UM_onPageStart(Words pageName) { sdk().Tell("UM_onPageStart", pageName); }
void TavroSdk::UM_onPageEnd(Words pageName) { sdk().Tell("UM_onPageEnd", pageName); }
void TavroSdk::UM_startLevel(Words level) { sdk().Tell("UM_startLevel", level); }
void TavroSdk::UM_failLevel(Words level) { sdk().Tell("UM_failLevel", level); }
void TavroSdk::UM_finishLevel(Words level) { sdk().Tell("UM_finishLevel", level); }
void TavroSdk::UM_pay(double money, Words itemName, int number, double price) {
  sdk().Tell("UM_pay", money, itemName, number, price);
}
void TavroSdk::UM_buy(Words itemName, int count, double price) { sdk().Tell("UM_buy", itemName, count, price); }
void TavroSdk::UM_use(Words itemName, int number, double price) { sdk().Tell("UM_use", itemName, number, price); }
void TavroSdk::UM_bonus(Words itemName, int number, double price, int trigger) {
  sdk().Tell("UM_bonus", itemName, number, price, trigger);
}

/// The SDK's methods can't take a map, so the pairs are sent as a JSON object.
void TavroSdk::UM_onEventValue(Words eventId, const std::map<std::string, std::string>& values) {
  try {
    sdk().Tell("UM_onEventValue", eventId, Written(Json(values)));
  } catch (const std::exception& error) {
    LogError("UM_onEventValue Exception msg:\n" + std::string(error.what()));
  }
}

// ---- people

void TavroSdk::Logout() { sdk().Tell("logout"); }
void TavroSdk::Invite() { sdk().Tell("invite"); }
void TavroSdk::Challenge(Words title, Words message) { sdk().Tell("challenge", title, message); }
void TavroSdk::Like() { sdk().Tell("like"); }
void TavroSdk::SilentLoginGoogle() { sdk().Tell("silentLoginGoogle"); }
void TavroSdk::LogoutGoogle() { sdk().Tell("logoutGoogle"); }
void TavroSdk::UpdateGoogleLeaderBoard(Words leaderBoardId, std::int64_t value) {
  sdk().Tell("updateGoogleLeaderBoard", leaderBoardId, value);
}
void TavroSdk::ShowGoogleLeaderBoards() { sdk().Tell("showGoogleLeaderBoards"); }
void TavroSdk::ShowGoogleLeaderBoards(Words leaderBoardId) { sdk().Tell("showGoogleLeaderBoards", leaderBoardId); }

std::string TavroSdk::GetMePictureURL() const {
  const Json profile = JsonOrNull(Me());
  const Json* picture = Member(profile, "picture");
  return picture ? TextOf(*picture) : "";
}

// ---- the device

void TavroSdk::LaunchApp(Words packageName) { sdk().Tell("launchApp", packageName); }
bool TavroSdk::IsNetworkConnected() const { return sdk().Ask("isNetworkConnected", true); }
bool TavroSdk::HasGDPR() const { return sdk().Ask("hasGDPR", true); }
void TavroSdk::ResetGDPR() { sdk().Tell("resetGDPR"); }
void TavroSdk::Alert(Words title, Words message) {
  Stamp();
  sdk().Tell("alert", title, message);
}
void TavroSdk::Toast(Words message) { sdk().Tell("toast", message); }
void TavroSdk::Suport(Words email, Words data) { sdk().Tell("support", email, data); }
void TavroSdk::PushNotification(Words key, Words title, Words content, int pushTime, bool localTimeZone, Words fbIds,
                                Words uuids, Words topics, int iosBadge, bool useSound, Words soundName,
                                Words userInfo) {
  sdk().Tell("pushMessage", key, title, content, pushTime, localTimeZone, fbIds, uuids, topics, iosBadge, useSound,
             soundName, userInfo);
}
void TavroSdk::PushLocalNotification(Words key, Words title, Words content, int pushTime, int interval, bool useSound,
                                     Words soundName, Words userInfo) {
  sdk().Tell("pushLocalMessage", key, title, content, pushTime, interval, useSound, soundName, userInfo);
}
std::string TavroSdk::CacheUrl(Words url) { return sdk().Ask("cacheUrl", "", url); }
void TavroSdk::CacheUrl(int tag, Words url) { sdk().Tell("cacheUrl", tag, url); }

void TavroSdk::DownloadFile(const std::string& url, FileLRUCache::Result resultEvent) {
  if (lruCache_) lruCache_->DownloadFile(url, std::move(resultEvent));
}
void TavroSdk::LoadLocalFile(const std::string& filePath, FileLRUCache::Result resultEvent) {
  if (lruCache_) lruCache_->LoadLocalFile(filePath, std::move(resultEvent));
}

}  // namespace play
