// The functions of TavroSdk that nothing in the game calls.

#include <nlohmann/json.hpp>

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/device/sdk.h"
#include "game/net/reply.h"
#include "game/platform/tavro_sdk.h"

namespace play {

// ---- advertisements

void TavroSdk::ShowBanner(std::string_view tag, int pos) {
  // The SDK method is named by a string, so the compiler can't notice a misspelt name or an
  // argument list that doesn't fit. The overload below sends the same name with one more argument.
  sdk().Tell("showBanner", tag, pos);
  LogInfo("showBanner");
}
void TavroSdk::ShowBanner(std::string_view tag, int pos, int animate) {
  sdk().Tell("showBanner", tag, pos, animate);
  LogInfo("showBanner");
}
// The value after the name is the answer to fall back on, and the tag follows as the argument.
// Without an answer, no banner is reported.
bool TavroSdk::HasBanner(std::string_view tag) const { return sdk().Ask("hasBanner", false, tag); }
void TavroSdk::ShowAd(std::string_view tag) {
  // The mark is set before the SDK is told to show its page, so it is already in place when the
  // page appears. ShowMore, ShowRewardAd and Alert keep the same order.
  MarkOwnPage();
  sdk().Tell("showFullAd", tag);
}
void TavroSdk::ShowMore() {
  MarkOwnPage();
  sdk().Tell("moreGame");
}
bool TavroSdk::HasRewardAd(std::string_view tag) const { return sdk().Ask("hasRewardAd", false, tag); }
void TavroSdk::ShowRewardAd(std::string_view tag, int rewardId) {
  MarkOwnPage();
  sdk().Tell("showRewardAd", tag, rewardId);
}
void TavroSdk::ShowNativeAd(std::string_view tag, int yPercent) { sdk().Tell("showNative", tag, yPercent); }
bool TavroSdk::ShowNativeAdWithFrame(std::string_view tag, float x, float y, float width, float height,
                                     std::string_view configJson) {
  // Ask instead of Tell, because the caller needs to know whether it worked. The SDK's name
  // differs from the method's, and the frame is passed as floats.
  return sdk().Ask("showNativeBanner", false, tag, x, y, width, height, configJson);
}
void TavroSdk::HideNativeAd(std::string_view tag) { sdk().Tell("hideNative", tag); }
bool TavroSdk::HasNativeAd(std::string_view tag) const { return sdk().Ask("hasNative", false, tag); }
void TavroSdk::ShowGlimbetBannerAd(float x, float y, float w, float h, std::string_view configJson) {
  // The frame is reduced to whole numbers here, unlike in ShowNativeAdWithFrame, which hands its
  // floats on unchanged.
  sdk().Tell("showGlimbetBannerAd", Truncate(x), Truncate(y), Truncate(w), Truncate(h), configJson);
}
void TavroSdk::CloseGlimbetBannerAd() { sdk().Tell("closeGlimbetBannerAd"); }
void TavroSdk::ShowGlimbetVideoAd(std::string_view configJson) { sdk().Tell("showGlimbetVideoAd", configJson); }
bool TavroSdk::HasGlimbetAd() const { return sdk().Ask("hasGlimbetAd", false); }

// ---- settings

std::string TavroSdk::GetConfig(std::string_view packageName, int configId) const {
  // An empty string is also the fallback, so the caller can't tell an empty setting from a missing
  // one.
  return sdk().Ask("getConfig", "", packageName, configId);
}
std::int64_t TavroSdk::GetRemoteConfigLong(std::string_view remoteKey) const {
  // The fallback is spelled as a 64-bit value to match the return type. A plain 0 would be an int.
  return sdk().Ask("getRemoteConfigLong", std::int64_t{0}, remoteKey);
}
double TavroSdk::GetRemoteConfigDouble(std::string_view remoteKey) const {
  // A key that is really set to 0 looks the same as one without an answer.
  return sdk().Ask("getRemoteConfigDouble", 0.0, remoteKey);
}
bool TavroSdk::GetRemoteConfigBoolean(std::string_view remoteKey) const {
  return sdk().Ask("getRemoteConfigBoolean", false, remoteKey);
}
std::string TavroSdk::GetExtraData() const { return sdk().Ask("getExtraData", ""); }

// ---- analytics

void TavroSdk::TrackEvent(std::string_view category, std::string_view action, std::string_view label, int value) {
  // The two-argument TrackEvent in tavrosdk.cpp sends the same SDK name with a shorter list, so a
  // change of that name concerns both.
  sdk().Tell("trackEvent", category, action, label, value);
}
// The three TrackFinish methods are known to the SDK by names that begin with "log". Search for
// both spellings when following an event.
void TavroSdk::TrackFinishLevel(std::string_view level) { sdk().Tell("logFinishLevel", level); }
void TavroSdk::TrackFinishAchievement(std::string_view achievement) { sdk().Tell("logFinishAchievement", achievement); }
void TavroSdk::TrackFinishTutorial(std::string_view tutorial) { sdk().Tell("logFinishTutorial", tutorial); }
void TavroSdk::SetUserTag(std::string_view tag) { sdk().Tell("setUserTag", tag); }
void TavroSdk::SetUserProperty(std::string_view key, std::string_view value) {
  // Key and value have the same type, so swapping them would still compile.
  sdk().Tell("setUserProperty", key, value);
}
// The UM_ methods send their own names unchanged. Renaming one of them here must not change the
// string.
void TavroSdk::UM_setPlayerLevel(int level) { sdk().Tell("UM_setPlayerLevel", level); }
void TavroSdk::UM_onEvent(std::string_view eventId) { sdk().Tell("UM_onEvent", eventId); }
void TavroSdk::UM_onEvent(std::string_view eventId, std::string_view eventLabel) {
  sdk().Tell("UM_onEvent", eventId, eventLabel);
}
// Nothing here remembers the open page, so the caller has to pass the same name to UM_onPageStart
// and UM_onPageEnd. The level calls below likewise keep no record of the level that was started.
void TavroSdk::UM_onPageStart(std::string_view pageName) { sdk().Tell("UM_onPageStart", pageName); }
void TavroSdk::UM_onPageEnd(std::string_view pageName) { sdk().Tell("UM_onPageEnd", pageName); }
void TavroSdk::UM_startLevel(std::string_view level) { sdk().Tell("UM_startLevel", level); }
void TavroSdk::UM_failLevel(std::string_view level) { sdk().Tell("UM_failLevel", level); }
void TavroSdk::UM_finishLevel(std::string_view level) { sdk().Tell("UM_finishLevel", level); }
void TavroSdk::UM_pay(double money, std::string_view itemName, int number, double price) {
  // Two amounts travel in one call: money comes first and price last, with the item and its number
  // between them.
  sdk().Tell("UM_pay", money, itemName, number, price);
}
void TavroSdk::UM_buy(std::string_view itemName, int count, double price) {
  sdk().Tell("UM_buy", itemName, count, price);
}
void TavroSdk::UM_use(std::string_view itemName, int number, double price) {
  sdk().Tell("UM_use", itemName, number, price);
}
void TavroSdk::UM_bonus(std::string_view itemName, int number, double price, int trigger) {
  sdk().Tell("UM_bonus", itemName, number, price, trigger);
}

/// The SDK's methods can't take a map, so the pairs are sent as a JSON object.
void TavroSdk::UM_onEventValue(std::string_view eventId, const std::map<std::string, std::string>& values) {
  // Turning the map into text can throw, for example on a string that isn't valid UTF-8. The event
  // is then logged and dropped instead of the exception reaching the game.
  try {
    // The values stay strings: a map from "level" to "3" becomes {"level":"3"}, with the 3 in
    // quotes. An empty map becomes {}.
    sdk().Tell("UM_onEventValue", eventId, ToJsonText(Json(values)));
  } catch (const std::exception& error) {
    LogError("UM_onEventValue Exception msg:\n" + std::string(error.what()));
  }
}

// ---- people

void TavroSdk::Logout() { sdk().Tell("logout"); }
void TavroSdk::Invite() { sdk().Tell("invite"); }
void TavroSdk::Challenge(std::string_view title, std::string_view message) { sdk().Tell("challenge", title, message); }
void TavroSdk::Like() { sdk().Tell("like"); }
void TavroSdk::SilentLoginGoogle() { sdk().Tell("silentLoginGoogle"); }
void TavroSdk::LogoutGoogle() { sdk().Tell("logoutGoogle"); }
void TavroSdk::UpdateGoogleLeaderBoard(std::string_view leaderBoardId, std::int64_t value) {
  sdk().Tell("updateGoogleLeaderBoard", leaderBoardId, value);
}
void TavroSdk::ShowGoogleLeaderBoards() { sdk().Tell("showGoogleLeaderBoards"); }
void TavroSdk::ShowGoogleLeaderBoards(std::string_view leaderBoardId) {
  sdk().Tell("showGoogleLeaderBoards", leaderBoardId);
}

std::string TavroSdk::GetMePictureURL() const {
  // The parsed profile needs a name of its own, because picture points into it. Parsing inside the
  // call of Member would leave that pointer dangling.
  const Json profile = JsonOrNull(Me());
  const Json* picture = Member(profile, "picture");
  return picture ? TextOf(*picture) : "";
}

// ---- the device

void TavroSdk::LaunchApp(std::string_view packageName) { sdk().Tell("launchApp", packageName); }
// Here the fallback is true, so without an answer the game behaves as if it were online. HasGDPR
// below falls back on true as well.
bool TavroSdk::IsNetworkConnected() const { return sdk().Ask("isNetworkConnected", true); }
bool TavroSdk::HasGDPR() const { return sdk().Ask("hasGDPR", true); }
void TavroSdk::ResetGDPR() { sdk().Tell("resetGDPR"); }
void TavroSdk::Alert(std::string_view title, std::string_view message) {
  MarkOwnPage();
  sdk().Tell("alert", title, message);
}
void TavroSdk::Toast(std::string_view message) { sdk().Tell("toast", message); }
void TavroSdk::Suport(std::string_view email, std::string_view data) { sdk().Tell("support", email, data); }
void TavroSdk::PushNotification(std::string_view key, std::string_view title, std::string_view content, int pushTime,
                                bool localTimeZone, std::string_view fbIds, std::string_view uuids,
                                std::string_view topics, int iosBadge, bool useSound, std::string_view soundName,
                                std::string_view userInfo) {
  // The twelve arguments are matched by position, and several neighbours share a type, so a
  // swapped pair compiles. The SDK's name is pushMessage, not the method's.
  sdk().Tell("pushMessage", key, title, content, pushTime, localTimeZone, fbIds, uuids, topics, iosBadge, useSound,
             soundName, userInfo);
}
void TavroSdk::PushLocalNotification(std::string_view key, std::string_view title, std::string_view content,
                                     int pushTime, int interval, bool useSound, std::string_view soundName,
                                     std::string_view userInfo) {
  // The local form has an interval, but no time zone flag, recipients, topics or badge.
  sdk().Tell("pushLocalMessage", key, title, content, pushTime, interval, useSound, soundName, userInfo);
}
// This overload waits for a string and falls back on an empty one. The tagged overload below
// returns nothing to its caller.
std::string TavroSdk::CacheUrl(std::string_view url) { return sdk().Ask("cacheUrl", "", url); }
void TavroSdk::CacheUrl(int tag, std::string_view url) { sdk().Tell("cacheUrl", tag, url); }

void TavroSdk::DownloadFile(const std::string& url, FileLRUCache::OnResult onResult) {
  // Without a cache nothing is loaded and onResult is dropped uncalled, so a caller mustn't depend
  // on hearing back. LoadLocalFile behaves alike.
  if (lruCache_) lruCache_->DownloadFile(url, std::move(onResult));
}
void TavroSdk::LoadLocalFile(const std::string& filePath, FileLRUCache::OnResult onResult) {
  if (lruCache_) lruCache_->LoadLocalFile(filePath, std::move(onResult));
}

}  // namespace play
