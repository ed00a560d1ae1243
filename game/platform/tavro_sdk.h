#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/enumeration.h"
#include "game/platform/file_lru_cache.h"

namespace play {

/// The occasions for a full-screen advertisement.
ENUMERATION(FullAdType, once = 0, back, flash, settle, exit, none)

/// The game's access to the maker's SDK: advertisements, purchases, remote settings, sign-in, achievements. Results
/// that take time arrive as events of TavroSdkListener. Without the SDK, all functions can still be called, and return
/// defaults.
class TavroSdk {
 public:
  static TavroSdk& Instance();

  // ---- the life of the program
  void Init();  // call it once, before all other functions
  void OnStart();
  void OnPause();
  void OnResume();  // may show an advertisement to the player who comes back
  void OnStop();
  void OnDestroy();
  void OnExit();

  // ---- advertisements
  bool HasRewardAd() const;         // a rewarded video is ready
  void ShowRewardAd(int rewardId);  // the event with the outcome has the same number
  bool HasInterstitial(std::string_view tag) const;
  void ShowAd(std::string_view tag, FullAdType adType);
  bool InterstitialCoolsDown() const;                       // it is too soon for another full-screen advertisement
  void showAdBytimes(const std::function<void()>& action);  // calls `action`, unless enough have been shown
  void ShowBanner(int pos);
  void CloseBanner();
  bool bannerIsOpen() const { return bannerIsOpen_; }  // an open banner takes up space on the screen
  bool ShowNativeAd(std::string_view tag, int xPixel, int yPixel, std::string_view configJson);
  void CloseNativeAd(std::string_view tag);
  void ShowGlimbetIconAd(float x, float y, float w, float h, std::string_view configJson);  // advertises another game
  void CloseGlimbetIconAd();
  static constexpr int POS_BANNER_LEFT_TOP = 1, POS_BANNER_LEFT_BOTTOM = 2, POS_BANNER_MIDDLE_TOP = 3,
                       POS_BANNER_MIDDLE_BOTTOM = 4, POS_BANNER_MIDDLE_MIDDLE = 5, POS_BANNER_RIGHT_TOP = 6,
                       POS_BANNER_RIGHT_BOTTOM = 7, POS_BANNER_LEFT_MIDDLE = 8, POS_BANNER_RIGHT_MIDDLE = 9;
  static constexpr int ANIMATE_BANNER_NONE = 0, ANIMATE_BANNER_TOP = 1, ANIMATE_BANNER_BOTTOM = 2,
                       ANIMATE_BANNER_LEFT = 4, ANIMATE_BANNER_RIGHT = 8, ANIMATE_BANNER_ROTATION = 16;
  static constexpr std::string_view M_START = "start", M_PAUSE = "pause", M_PASSLEVEL = "passlevel",
                                    M_PASSLEVEL_1 = "passlevel1",
                                    M_CUSTOM = "custom";  // tags
  // The kinds of advertisements, as TavroSdkListener::OnAdEvent reports them
  static constexpr int ADTYPE_OTHER = -1, ADTYPE_INTERTITIAL = 1, ADTYPE_VIDEO = 2, ADTYPE_BANNER = 3, ADTYPE_ICON = 4,
                       ADTYPE_NATIVE = 5;

  // A player who returns to the game after a while may see an advertisement, unless the player comes back from a page
  // that the game itself had opened.
  void InitBackHomeAd(std::string_view adPos, int minPauseMillisecond);
  void SetBACK_HOME_AD_TIME(bool resetBack);  // true: no such advertisement until this is called with false
  bool BACK_HOME_AD_ENABLE = false;           // false for players who have paid for "no ads"
  int useopenbackhomeAd = 1;                  // the remote switch for such advertisements: only 1 allows them
  int OpenGameAppAmount = 1;                  // how often the program was started

  // Limits for full-screen advertisements
  int useInterAdCd = 1, allInterAdCd = 20;          // if 1: at least `allInterAdCd` seconds after the last one
  int useInterAdTimes = 0, showInterAdTimes = 100;  // if 0: any number; if 1: at most `showInterAdTimes`; else none
  double lastShowAdTime = 0;                        // game time of the last one; those after a run don't count

  // ---- purchases; TavroSdkListener::OnPurchaseEvent reports their outcomes
  bool Buy(int billId);                            // false: the store can't be opened
  void FinishPurchase(std::string_view purchase);  // call it once the goods are on disk
  void ReportPurchases();                          // reports again what is paid but not finished

  // ---- settings
  static constexpr int CONFIG_KEY_APP_ID = 1, CONFIG_KEY_LEADER_BOARD_URL = 2, CONFIG_KEY_API_VERSION = 3,
                       CONFIG_KEY_SCREEN_WIDTH = 4, CONFIG_KEY_SCREEN_HEIGHT = 5, CONFIG_KEY_LANGUAGE = 6,
                       CONFIG_KEY_COUNTRY = 7, CONFIG_KEY_VERSION_CODE = 8, CONFIG_KEY_VERSION_NAME = 9,
                       CONFIG_KEY_PACKAGE_NAME = 10, CONFIG_KEY_UUID = 11;
  std::string GetConfig(int configId) const;                            // "0" without the SDK
  int GetRemoteConfigInt(std::string_view remoteKey) const;             // 1 without the SDK: switches are on
  std::string GetRemoteConfigString(std::string_view remoteKey) const;  // empty without the SDK

  // ---- analytics
  void TrackEvent(std::string_view category, std::string_view keyValueData);
  void trackEventToOrvel(std::string_view category, std::string_view keyValueData);

  // ---- people
  void Login();
  bool IsLogin() const;
  std::string Me() const;          // a JSON object
  std::string GetFriends() const;  // a JSON array
  void Share();
  void Rate();
  void LoginGoogle();
  bool IsGoogleLogin() const;
  void UpdateGoogleAchievement(std::string_view achievementId, int step);
  void ShowGoogleAchievements();

  // ---- the device
  bool HasNotch() const;  // a cut-out in the middle of the display's upper edge
  bool HasApp(std::string_view packageName) const;
  void GetApp(std::string_view packageName);  // opens the app's page in the store
  std::string EncodeParams(std::string_view data) const;
  int GetScreenWidth() const;  // pixels
  int GetScreenHeight() const;

  // ---- the rest of the SDK, which the game doesn't use yet (tavro_sdk_unused.cpp)
  // Advertisements
  void ShowBanner(std::string_view tag, int pos);
  void ShowBanner(std::string_view tag, int pos, int animate);
  bool HasBanner(std::string_view tag) const;
  void ShowAd(std::string_view tag);
  void ShowMore();
  bool HasRewardAd(std::string_view tag) const;
  void ShowRewardAd(std::string_view tag, int rewardId);
  void ShowNativeAd(std::string_view tag, int yPercent);
  bool ShowNativeAdWithFrame(std::string_view tag, float x, float y, float width, float height,
                             std::string_view configJson);
  void HideNativeAd(std::string_view tag);
  bool HasNativeAd(std::string_view tag) const;
  void ShowGlimbetBannerAd(float x, float y, float w, float h, std::string_view configJson);
  void CloseGlimbetBannerAd();
  void ShowGlimbetVideoAd(std::string_view configJson);
  bool HasGlimbetAd() const;
  void enableBackHomeAd(bool enabled) { BACK_HOME_AD_ENABLE = enabled; }
  void BackHomeAdTimeDelta(int minAdTimeDelta) { homeAdMinDeltaMillisecond_ = minAdTimeDelta; }
  // Settings
  std::string GetConfig(std::string_view packageName, int configId) const;
  std::int64_t GetRemoteConfigLong(std::string_view remoteKey) const;
  double GetRemoteConfigDouble(std::string_view remoteKey) const;
  bool GetRemoteConfigBoolean(std::string_view remoteKey) const;
  std::string GetExtraData() const;
  // Analytics
  void TrackEvent(std::string_view category, std::string_view action, std::string_view label, int value);
  void TrackFinishLevel(std::string_view level);
  void TrackFinishAchievement(std::string_view achievement);
  void TrackFinishTutorial(std::string_view tutorial);
  void SetUserTag(std::string_view tag);
  void SetUserProperty(std::string_view key, std::string_view value);
  void UM_setPlayerLevel(int level);
  void UM_onEvent(std::string_view eventId);
  void UM_onEvent(std::string_view eventId, std::string_view eventLabel);
  void UM_onPageStart(std::string_view pageName);
  void UM_onPageEnd(std::string_view pageName);
  void UM_startLevel(std::string_view level);
  void UM_failLevel(std::string_view level);
  void UM_finishLevel(std::string_view level);
  void UM_pay(double money, std::string_view itemName, int number, double price);
  void UM_buy(std::string_view itemName, int count, double price);
  void UM_use(std::string_view itemName, int number, double price);
  void UM_bonus(std::string_view itemName, int number, double price, int trigger);
  void UM_onEventValue(std::string_view eventId, const std::map<std::string, std::string>& values);
  // People
  void Logout();
  void Invite();
  void Challenge(std::string_view title, std::string_view message);
  void Like();
  void SilentLoginGoogle();
  void LogoutGoogle();
  void UpdateGoogleLeaderBoard(std::string_view leaderBoardId, std::int64_t value);
  void ShowGoogleLeaderBoards();
  void ShowGoogleLeaderBoards(std::string_view leaderBoardId);
  std::string GetMePictureURL() const;
  // The device
  void LaunchApp(std::string_view packageName);
  bool IsNetworkConnected() const;
  bool HasGDPR() const;
  void ResetGDPR();
  void Alert(std::string_view title, std::string_view message);
  void Toast(std::string_view message);
  void Suport(std::string_view email, std::string_view data);
  void PushNotification(std::string_view key, std::string_view title, std::string_view content, int pushTime,
                        bool localTimeZone, std::string_view fbIds, std::string_view uuids, std::string_view topics,
                        int iosBadge, bool useSound, std::string_view soundName, std::string_view userInfo);
  void PushLocalNotification(std::string_view key, std::string_view title, std::string_view content, int pushTime,
                             int interval, bool useSound, std::string_view soundName, std::string_view userInfo);
  std::string CacheUrl(std::string_view url);
  void CacheUrl(int tag, std::string_view url);
  void DownloadFile(const std::string& url, FileLRUCache::OnResult onResult);
  void LoadLocalFile(const std::string& filePath, FileLRUCache::OnResult onResult);
  // What the SDK lacks on this platform
  std::string GetMeFirstName() const { return "FirstName"; }
  std::string GetMeLastName() const { return "LastName"; }
  std::string GetMeId() const { return "MeId"; }
  std::string GetMeName() const { return "MeName"; }
  std::string GetPushData() const { return "{}"; }
  bool IsIPhoneX() const { return false; }
  void FetchFriends(bool) {}
  void FetchScores() {}
  void Share(std::string_view /*contentURL*/, std::string_view /*tag*/, std::string_view /*quote*/) {}
  void SdkLog(std::string_view) {}
  void LoadAd(std::string_view) {}
  void ShowPopupIconAd() {}

 private:
  void MarkOwnPage();  // notes that the game is opening a page, such as an advertisement
  bool CanShowReturnAd() const;

  std::string backHomeAdPosition_ = "custom";
  // In milliseconds: when the game last opened a page (0: not since the last pause), and when it was last paused
  double ownPageTime_ = 0, pauseTime_ = 0;
  int homeAdMinPauseMillisecond_ = 1000;  // a shorter pause brings no advertisement
  int homeAdMinDeltaMillisecond_ = 1000;  // a pause that begins sooner after opening a page is caused by that page
  bool playerLeft_ = false;               // the game is paused, but not because it has opened a page
  bool returnAdsOff_ = false;
  bool bannerIsOpen_ = false;
  FullAdType lastFullAdType_ = FullAdType::none;
  int interstitialsShown_ = 0;
  std::optional<FileLRUCache> lruCache_;  // exists once the SDK is open
  mutable std::optional<bool> hasNotch_;  // the SDK's answer, once it is open
};

}  // namespace play
