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
  using StringView = std::string_view;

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
  static constexpr StringView M_START = "start", M_PAUSE = "pause", M_PASSLEVEL = "passlevel",
                              M_PASSLEVEL_1 = "passlevel1",
                              M_CUSTOM = "custom";  // tags
  // The kinds of advertisements, as TavroSdkListener::OnAdEvent reports them
  static constexpr int ADTYPE_OTHER = -1, ADTYPE_INTERTITIAL = 1, ADTYPE_VIDEO = 2, ADTYPE_BANNER = 3, ADTYPE_ICON = 4,
                       ADTYPE_NATIVE = 5;

  // A player who returns to the game after a while may be greeted by an advertisement, but not after a page that the
  // game itself has opened.
  void InitBackHomeAd(std::string_view adPos, int minPauseMillisecond);
  void SetBACK_HOME_AD_TIME(bool resetBack);  // true: no greeting until this is called with false
  bool BACK_HOME_AD_ENABLE = false;
  int useopenbackhomeAd = 1;
  int OpenGameAppAmount = 1;  // how often the program was started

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
  void ShowBanner(StringView tag, int pos);
  void ShowBanner(StringView tag, int pos, int animate);
  bool HasBanner(StringView tag) const;
  void ShowAd(StringView tag);
  void ShowMore();
  bool HasRewardAd(StringView tag) const;
  void ShowRewardAd(StringView tag, int rewardId);
  void ShowNativeAd(StringView tag, int yPercent);
  bool ShowNativeAdWithFrame(StringView tag, float x, float y, float width, float height, StringView configJson);
  void HideNativeAd(StringView tag);
  bool HasNativeAd(StringView tag) const;
  void ShowGlimbetBannerAd(float x, float y, float w, float h, StringView configJson);
  void CloseGlimbetBannerAd();
  void ShowGlimbetVideoAd(StringView configJson);
  bool HasGlimbetAd() const;
  void enableBackHomeAd(bool enabled) { BACK_HOME_AD_ENABLE = enabled; }
  void BackHomeAdTimeDelta(int minAdTimeDelta) { homeAdMinDeltaMillisecond_ = minAdTimeDelta; }
  // Settings
  std::string GetConfig(StringView packageName, int configId) const;
  std::int64_t GetRemoteConfigLong(StringView remoteKey) const;
  double GetRemoteConfigDouble(StringView remoteKey) const;
  bool GetRemoteConfigBoolean(StringView remoteKey) const;
  std::string GetExtraData() const;
  // Analytics
  void TrackEvent(StringView category, StringView action, StringView label, int value);
  void TrackFinishLevel(StringView level);
  void TrackFinishAchievement(StringView achievement);
  void TrackFinishTutorial(StringView tutorial);
  void SetUserTag(StringView tag);
  void SetUserProperty(StringView key, StringView value);
  void UM_setPlayerLevel(int level);
  void UM_onEvent(StringView eventId);
  void UM_onEvent(StringView eventId, StringView eventLabel);
  void UM_onPageStart(StringView pageName);
  void UM_onPageEnd(StringView pageName);
  void UM_startLevel(StringView level);
  void UM_failLevel(StringView level);
  void UM_finishLevel(StringView level);
  void UM_pay(double money, StringView itemName, int number, double price);
  void UM_buy(StringView itemName, int count, double price);
  void UM_use(StringView itemName, int number, double price);
  void UM_bonus(StringView itemName, int number, double price, int trigger);
  void UM_onEventValue(StringView eventId, const std::map<std::string, std::string>& values);
  // People
  void Logout();
  void Invite();
  void Challenge(StringView title, StringView message);
  void Like();
  void SilentLoginGoogle();
  void LogoutGoogle();
  void UpdateGoogleLeaderBoard(StringView leaderBoardId, std::int64_t value);
  void ShowGoogleLeaderBoards();
  void ShowGoogleLeaderBoards(StringView leaderBoardId);
  std::string GetMePictureURL() const;
  // The device
  void LaunchApp(StringView packageName);
  bool IsNetworkConnected() const;
  bool HasGDPR() const;
  void ResetGDPR();
  void Alert(StringView title, StringView message);
  void Toast(StringView message);
  void Suport(StringView email, StringView data);
  void PushNotification(StringView key, StringView title, StringView content, int pushTime, bool localTimeZone,
                        StringView fbIds, StringView uuids, StringView topics, int iosBadge, bool useSound,
                        StringView soundName, StringView userInfo);
  void PushLocalNotification(StringView key, StringView title, StringView content, int pushTime, int interval,
                             bool useSound, StringView soundName, StringView userInfo);
  std::string CacheUrl(StringView url);
  void CacheUrl(int tag, StringView url);
  void DownloadFile(const std::string& url, FileLRUCache::Result resultEvent);
  void LoadLocalFile(const std::string& filePath, FileLRUCache::Result resultEvent);
  // What the SDK lacks on this platform
  std::string GetMeFirstName() const { return "FirstName"; }
  std::string GetMeLastName() const { return "LastName"; }
  std::string GetMeId() const { return "MeId"; }
  std::string GetMeName() const { return "MeName"; }
  std::string GetPushData() const { return "{}"; }
  bool IsIPhoneX() const { return false; }
  void FetchFriends(bool) {}
  void FetchScores() {}
  void Share(StringView /*contentURL*/, StringView /*tag*/, StringView /*quote*/) {}
  void SdkLog(StringView) {}
  void LoadAd(StringView) {}
  void ShowPopupIconAd() {}

 private:
  void MarkOwnPage();  // notes that the game is opening a page, such as an advertisement
  bool CanShowReturnAd() const;

  std::string backHomeAdPosition_ = "custom";
  // In milliseconds: when the game last opened a page (0: not since the last pause), and when it was last paused
  double ownPageTime_ = 0, pauseTime_ = 0;
  int homeAdMinPauseMillisecond_ = 1000, homeAdMinDeltaMillisecond_ = 1000;
  bool leftByItself_ = false;  // the last pause didn't come from a page that the game had opened
  bool noReturnAd_ = false;
  bool bannerIsOpen_ = false;
  FullAdType lastFullAdType_ = FullAdType::none;
  int interstitialsShown_ = 0;
  std::optional<FileLRUCache> lruCache_;  // exists once the SDK is open
  mutable std::optional<bool> hasNotch_;  // the SDK's answer, once it is open
};

}  // namespace play
