#pragma once

#include <string>
#include <string_view>

#include "engine/core/enumeration.h"
#include "engine/core/global.h"

namespace play {

/// Changes of screen, which bring the next interstitial nearer. MainScreen is the return to the menu; between two
/// returns, only the first two changes count.
ENUMERATION(changescreen,
  MainScreen = 0, CharacterScreen, HelmetScreen, UpgradeScreen, ShopScreen, TaskScreen, AchievementScreen, EventScreen)

/// Decides when to show advertisements that the player hasn't asked for. Screens report the occasions to it, and the
/// SDK's remote settings contain the rules. To ad-free players it shows only the icon of another game.
struct AdStrategy {
  static void Init();  // reads the rules; call this after this start has been counted

  // ---- interstitials
  static void changeScreenTime(changescreen to);  // counts a change of screen
  /// May show an interstitial on the way back to the menu: at the first chance after the start, and later after several
  /// changes of screen.
  static void NewShow20sAd(bool canshowChangeScreenAD);
  static void ReturnToMenu();  // calls both functions above, on the way back from a screen or popup of the menu
  static void ShowGameOverFullAd();
  static void ShowGameOverFullAdInTeaching();     // for new players, who have a rule of their own
  static inline Global<double> BeginNewGameTime;  // the game time when the run began
  static void ExitShowAd();                       // called when the player is about to leave the game

  // ---- the banner; a screen that covers it remembers isShowingBanner, closes it, and later shows it again
  /// `pos` is one of TavroSdk::POS_BANNER_…. The two texts have no effect.
  static void ShowBanner(int pos, std::string_view position, std::string_view reason);
  static void CloseBanner();
  static bool isShowingBanner();  // a screen has asked for it, even if the player is ad-free

  // ---- the native advertisement
  static void ShowNativeAd();
  static void CloseNativeAd();

  // ---- the icon of another game; a tap on it opens "CrossPromotionPopup"
  static bool IsShowGlimbetIcon();  // the player has come far enough in the tutorial
  static void ShowGlimbetIconAd();
  static void CloseGlimbetIconAd();
  static const std::string& FilePath();  // the picture of the game that was tapped
  static const std::string& StoreUrl();  // that game's page in the store

  static void Quit();  // tells the SDK that the player quits
};

}  // namespace play
