#pragma once

#include <span>
#include <string_view>

namespace play {

/// The screens that game/ui/ itself leads to.
struct ScreenName {
  static constexpr const char *menu = "FrontUI", *run = "IngameUI", *pause = "PauseUI", *result = "GameoverUI",
                              *events = "EventScreen", *levelUp = "LevelUp_TaskPopup",
                              *celebration = "CelebrationPopup", *background = "NotebookPanel",
                              *tutorial = "TutorialPanel";
  static constexpr const char* modeMenu = "FrontUI_CrazyRunner";  // stands for the menu while a special mode is on
};

/// What is special about a screen or popup and asked by its name, since it may not be loaded yet: a row of the table in
/// screen_traits.cpp. Most have none. What a loaded one is asked stands in UIBaseScreen.
struct ScreenTraits {
  std::string_view name;

  // ---- of screens
  bool showsWorld = false;         // the others stand before a background
  bool shopBackground = false;     // that background has the look of the shop
  bool endsResult = false;         // from here no way leads back to the result of a run
  bool shop = false;               // opened from the result, its way back leads there
  bool opensOverResult = false;    // the result stays below it
  bool barsLightPopups = false;    // none opens over it
  bool answersUpgradeTip = false;  // switching to it closes the footer's tip
  bool preloadedScreen = false;

  // ---- of popups
  bool preloadedPopup = false;
  bool light = false;              // the screen below keeps its touches, and a tap there closes the popup
  bool keepsModels = false;        // the menu's models stay on show under it
  bool showsLevelUpModel = false;  // only that one does

  static const ScreenTraits& Of(std::string_view name);  // nothing special for a name without a row
  static std::span<const ScreenTraits> All();
};

}  // namespace play
