#pragma once

#include <string_view>

#include "engine/core/enumeration.h"

namespace play {

/// Changes of screen that bring the next full-screen advertisement nearer; the first one begins anew.
ENUMERATION(changescreen, MainScreen = 0, CharacterScreen, HelmetScreen, UpgradeScreen)

/// When which advertisement is shown. Until that is built, none is.
struct AdStrategy {
  static void changeScreenTime(changescreen) {}
  static void NewShow20sAd(bool /*canshowChangeScreenAD*/) {}
  static void ShowBanner(int /*pos*/, std::string_view /*position*/, std::string_view /*reason*/) {}
  static void CloseBanner();
  static bool isShowingBanner() { return false; }
  static void CloseNativeAd() {}
  static void CloseGlimbetIconAd() {}
  static void ExitShowAd() {}  // the player is about to leave
  static void Revive() {}      // a video has paid for a revive
  static void ShowGameOverFullAd() {}
  static void ShowGameOverFullAdInTeaching() {}
};

}  // namespace play
