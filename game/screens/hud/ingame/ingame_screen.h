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

/// The display of a run: "IngameUI". When it comes back to a paused game, it counts down and lets the run go on.
class IngameScreen : public UIBaseScreen {
 public:
  COMPONENT(IngameScreen, display, scoreLabel, multiplierLabel, coinLabel, coinSwell, pauseButton,
            countdownStartingLabel, countdownLabel, dailyNameLable, slideinPowerupHelper, helmetBtnHelp, levelupHelper)
  Ref<Widget> display;  // all but the countdown; not seen before running begins
  Ref<Label> scoreLabel, multiplierLabel, coinLabel;
  Ref<WidgetTween> coinSwell;  // with each coin
  Ref<Object> pauseButton;
  Ref<Label> countdownStartingLabel, countdownLabel;
  Ref<Label> dailyNameLable;  // on the challenge panel: names the special mode, or the day's challenge
  Ref<SlideinPowerupHelper> slideinPowerupHelper;
  Ref<HelmetButtonHelp> helmetBtnHelp;
  Ref<LevelupIngame> levelupHelper;

  static IngameScreen* Instance();  // null until the first run

  void OnGameStarted();  // shows the display, once: when both the intro and the tip of the missions have ended
  void CountDown();      // pauses the game for a countdown: after a revive
  void ResetMultiplierLabelColour();
  void SetPauseButtonVisibility(bool isActive) { pauseButton->SetActive(isActive); }

  // Both take 1 / speedFactor seconds of real time; the colour begins after 0.2 s.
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
  int DueMultiplier() const;
  void FollowMultiplier();
  Routine CountMultiplierUp();

  Routine CountToRun();
  void ShowCountdown(bool shown);
  void GoOn();
  void StartPresent();

  int score_ = -1;  // as it is shown
  int level_ = 0;   // the last one that was cheered
  int multiplier_ = 0;
  bool started_ = false;
  RoutineHandle countdown_, multiplierCount_;
};

}  // namespace play
