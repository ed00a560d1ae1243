#pragma once

#include <glm/vec3.hpp>

#include "engine/core/global.h"
#include "game/screens/menu/main/menu_popups.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class BattlePassBtn;
class Label;
class MenuTutorial;
class RankHelper;
class Sprite;

/// "FrontUI": the main menu. It also greets the player on each new day.
class MainScreen : public UIBaseScreen {
 public:
  COMPONENT(MainScreen, goBtn, playLab, helmetNumLabel, videoShopTip, tutorial, rankHelper, battlePassBtn)
  ACTIONS(MainScreen, TapStartOnClick, OnCoinPlusClick, OnKeyPlusClick)
  Ref<Sprite> goBtn;
  Ref<Label> playLab;
  OptionalRef<Label> helmetNumLabel;  // how many boards the player has
  Ref<Object> videoShopTip;           // on the VideoBoxButton
  Ref<MenuTutorial> tutorial;
  Ref<RankHelper> rankHelper;
  OptionalRef<BattlePassBtn> battlePassBtn;
  static inline Global<glm::vec3> VideoBoxPos;  // the box's position in the world, set by FreeViewBox

  void TapStartOnClick();
  void OnCoinPlusClick();
  void OnKeyPlusClick();

  void Init() override;
  void Show() override;
  void OnGainFocus() override;
  void OnLooseFocus() override;
  void Enabled() override;
  void Disabled() override;
  void Step() override;

 private:
  void UpdatehelmLabel();
  void ShowVideoShopTip();
  void AskForIconAd();
  Routine ShowIconAdSoon();
  void CloseIconAd();
  bool IsInFront() const { return isActive() && onFocus() && !isClosing(); }
  void GreetOnNewDay();
  Routine GreetWhenServerAnswers();
  static void SendReportsOfDay();
  static void SendReports();  // once after each start
  static void LightTheRunner();

  MenuPopups popups_;
  RoutineHandle iconAd_, greeting_;
  bool reportsSent_ = false;
  int greetedDays_ = 0;  // the value of NewDay::dayCount at the last greeting
};

}  // namespace play
