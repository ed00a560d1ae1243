#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

class HelmetButtonHelp;
class Label;
class LevelupIngame;
class SlideinPowerupHelper;
class Sprite;
class Widget;
class WidgetTween;

/// "IngameUI": the HUD. If the game is paused when this screen opens, it counts down, and the run
/// continues.
class IngameScreen : public UIBaseScreen {
 public:
  COMPONENT(IngameScreen, display, scoreLabel, multiplierLabel, coinLabel, coinSwell, pauseButton,
            countdownStartingLabel, countdownLabel, dailyNameLable, slideinPowerupHelper, helmetBtnHelp, levelupHelper)
  Ref<Widget> display;  // the HUD without the countdown; hidden until the runner starts to run
  Ref<Label> scoreLabel, multiplierLabel, coinLabel;
  Ref<WidgetTween> coinSwell;  // plays with each coin
  Ref<Object> pauseButton;
  Ref<Label> countdownStartingLabel, countdownLabel;
  Ref<Label> dailyNameLable;  // on the challenge panel: names the special mode, or the day's challenge
  Ref<SlideinPowerupHelper> slideinPowerupHelper;
  Ref<HelmetButtonHelp> helmetBtnHelp;
  Ref<LevelupIngame> levelupHelper;

  static IngameScreen* Instance();  // null until the first run

  void OnGameStarted();  // shows the HUD, once the intro and the tip about the missions have ended
  void CountDown();      // pauses the game and counts down, after a revive
  void ResetMultiplierLabelColour();
  void SetPauseButtonVisibility(bool isActive) { pauseButton->SetActive(isActive); }

  // Both take 1 / speedFactor seconds of real time; the colour starts to change after 0.2 s.
  static Routine AnimateColor(Ref<Sprite> sprite, glm::vec4 from, glm::vec4 to, float speedFactor);
  static Routine AnimateSize(Ref<Sprite> sprite, glm::vec2 from, glm::vec2 to, float speedFactor);

  void Init() override;
  void Show() override;
  void Hide() override;
  void OnGainFocus() override;
  bool keepsRunHints() const override { return true; }
  void Step() override;

 private:
  void OnIntroRun();
  void ShowCoins();
  void OnCoinsChanged();
  void OnLevelChanged();
  Routine HintAtBoard();

  void ShowScore(int score);
  void ShowMode();
  void ShowMultiplier(int multiplier);
  int TargetMultiplier() const;
  void UpdateMultiplier();
  Routine CountMultiplierUp();

  Routine CountDownAndContinue();
  void ShowCountdown(bool shown);
  void ContinueRun();
  void StartGift();

  int score_ = -1;  // the score that is shown
  int level_ = 0;   // the level at the last change
  int multiplier_ = 0;
  bool started_ = false;
  RoutineHandle countdown_, multiplierCount_;
};

}  // namespace play
