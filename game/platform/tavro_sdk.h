#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/enumeration.h"

namespace play {

/// For which occasion a full-screen advertisement is shown.
ENUMERATION(FullAdType, once = 0, back, flash, settle, exit, none)

/// The game's way to the maker's SDK: advertisements, remote settings, sign-in, achievements. What takes time is
/// answered by an event of TavroSdkListener. Without the SDK every call is harmless and every question has an answer.
class TavroSdk {
 public:
  static TavroSdk& Instance();

  // ---- the life of the program
  void Init();  // once, before anything else is asked
  void OnStart();
  void OnPause();
  void OnResume();  // may show an advertisement to the player who comes back
  void OnStop();
  void OnDestroy();

  // ---- advertisements
  bool HasRewardAd() const;         // a rewarded video is ready
  void ShowRewardAd(int rewardId);  // the outcome comes with the same number
  bool HasInterstitial(std::string_view tag) const;
  void ShowAd(std::string_view tag, FullAdType adType);
  void showAdBytimes(const std::function<void()>& action);  // drops it when enough have been shown
  void ShowBanner(int pos);
  void CloseBanner();
  bool ShowNativeAd(std::string_view tag, int xPixel, int yPixel, std::string_view configJson);
  void CloseNativeAd(std::string_view tag);
  void ShowGlimbetIconAd(float x, float y, float w, float h, std::string_view configJson);  // for another game
  void CloseGlimbetIconAd();
  static constexpr int POS_BANNER_MIDDLE_TOP = 3, POS_BANNER_MIDDLE_BOTTOM = 4;
  // Kinds, as events tell them
  static constexpr int ADTYPE_OTHER = -1, ADTYPE_INTERTITIAL = 1, ADTYPE_VIDEO = 2, ADTYPE_BANNER = 3, ADTYPE_ICON = 4,
                       ADTYPE_NATIVE = 5;

  // Who leaves the game for long enough may be greeted by an advertisement, but not after a page that the game opened
  // itself.
  void InitBackHomeAd(std::string_view adPos, int minPauseMillisecond);
  void SetBACK_HOME_AD_TIME(bool resetBack);  // true: none now, until it is called with false
  bool BACK_HOME_AD_ENABLE = false;
  int useopenbackhomeAd = 1;
  int OpenGameAppAmount = 1;                        // starts of the program
  int useInterAdCd = 1, allInterAdCd = 20;          // seconds between two full-screen advertisements
  int useInterAdTimes = 0, showInterAdTimes = 100;  // the most of them
  double lastShowAdTime = 0;                        // game time of the last one

  // ---- settings
  static constexpr int CONFIG_KEY_APP_ID = 1, CONFIG_KEY_VERSION_CODE = 8, CONFIG_KEY_VERSION_NAME = 9,
                       CONFIG_KEY_PACKAGE_NAME = 10;
  std::string GetConfig(int configId) const;                            // "0" without the SDK
  int GetRemoteConfigInt(std::string_view remoteKey) const;             // 1 without it: switches are on
  std::string GetRemoteConfigString(std::string_view remoteKey) const;  // empty when there is none

  // ---- counting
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
  bool HasNotch() const;  // the display's upper edge is cut out in the middle
  bool HasApp(std::string_view packageName) const;
  void GetApp(std::string_view packageName);  // its page in the store
  std::string EncodeParams(std::string_view data) const;

 private:
  void Stamp();  // the game opens a page of its own
  bool MayGreet() const;

  std::string backHomeAdPosition_ = "custom";
  double ownPageTime_ = 0, pauseTime_ = 0;  // milliseconds; 0: no such page since the last pause
  int homeAdMinPauseMillisecond_ = 1000, homeAdMinDeltaMillisecond_ = 1000;
  bool leftByItself_ = false;  // the last pause followed no page of the game
  bool noGreeting_ = false;
  FullAdType lastFullAdType_ = FullAdType::none;
  int interstitialsShown_ = 0;
};

}  // namespace play
