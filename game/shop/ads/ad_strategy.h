#pragma once

#include <string>
#include <string_view>

#include "engine/core/enumeration.h"
#include "engine/core/global.h"

namespace play {

/// Changes of screen that bring the next interstitial nearer; the first one begins anew.
ENUMERATION(changescreen,
  MainScreen = 0, CharacterScreen, HelmetScreen, UpgradeScreen, ShopScreen, TaskScreen, AchievementScreen, EventScreen)

/// Decides when an advertisement comes that nobody has asked for. Screens tell it of the occasions; the rules come from
/// the SDK's remote settings. An ad-free player sees none but the icon of another game.
struct AdStrategy {
  static void Init();  // reads the rules, once this start has been counted

  // ---- interstitials
  static void changeScreenTime(changescreen to);
  /// On the way back to the menu: at the first chance since the start, later after some changes of screen.
  static void NewShow20sAd(bool canshowChangeScreenAD);
  static void ReturnToMenu();  // both: from a screen or popup of the menu
  static void ShowGameOverFullAd();
  static void ShowGameOverFullAdInTeaching();     // for a new player, by a rule of its own
  static inline Global<double> BeginNewGameTime;  // game time at which the run began
  static void ExitShowAd();                       // the player is about to leave

  // ---- the banner; a screen that covers it notes isShowingBanner, closes it and brings it back
  static void ShowBanner(int pos, std::string_view position, std::string_view reason);
  static void CloseBanner();
  static bool isShowingBanner();  // it has been asked for, also by the screens of an ad-free player

  // ---- the native advertisement
  static void ShowNativeAd();
  static void CloseNativeAd();

  // ---- the icon of another game; a tap on it opens "CrossPromotionPopup"
  static bool IsShowGlimbetIcon();  // the player has come far enough for it
  static void ShowGlimbetIconAd();
  static void CloseGlimbetIconAd();
  static const std::string& FilePath();  // the picture and the store address of the game that was tapped
  static const std::string& StoreUrl();

  static void Quit();
};

}  // namespace play
