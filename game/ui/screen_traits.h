#pragma once

#include <span>
#include <string_view>

namespace play {

/// The screens and popups that the code in game/ui/ knows by name.
struct ScreenName {
  static constexpr const char *menu = "FrontUI", *run = "IngameUI", *pause = "PauseUI", *result = "GameoverUI",
                              *events = "EventScreen", *levelUp = "LevelUp_TaskPopup",
                              *celebration = "CelebrationPopup", *background = "NotebookPanel",
                              *tutorial = "TutorialPanel";
  static constexpr const char* modeMenu = "FrontUI_CrazyRunner";  // replaces the menu while a special mode is on
};

/// What is special about a screen or popup, by its name. These traits are needed even before it is loaded; all others
/// are virtual functions of UIBaseScreen. The table is in screen_traits.cpp, and most screens have no row in it.
struct ScreenTraits {
  std::string_view name;

  // ---- of screens
  bool showsWorld = false;         // the other screens have a background, which hides the world
  bool shopBackground = false;     // its background looks like that of the shop
  bool closesResult = false;       // the result of the last run closes when this screen opens
  bool shop = false;               // a part of the shop; if it was opened from the result, its way back leads there
  bool opensOverResult = false;    // if it is opened from the result, the result waits below it
  bool blocksLightPopups = false;  // no light popup can open over it
  bool closesUpgradeTip = false;   // a button that switches to it calls IFootHandler::CloseUpgradeTip
  bool preloadedScreen = false;

  // ---- of popups
  bool preloadedPopup = false;
  bool lightDismiss = false;  // a "light popup": the screen below still takes touches, and a tap there closes the popup
  bool keepsModels = false;   // the 3D figures on the screen below stay visible, and keep moving
  bool showsLevelUpModel = false;  // only the figure on "LevelUpPopup" stays visible

  static const ScreenTraits& Of(std::string_view name);  // a name without a row has no special traits
  static std::span<const ScreenTraits> All();
};

}  // namespace play
