#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

class Label;
class Sprite;

/// The offer to run on after a crash: "SaveMePopup". It stands for six seconds of game time, which a popup in front of
/// it, a video and the player's absence hold. A character's free revive comes first; else a video or keys pay.
class SaveMePopup : public UIBaseScreen {
 public:
  COMPONENT(SaveMePopup, card, clockSprite, timeLabel, rival, RankPkLab, why, WatchVideoBtn, UseKeysBtn, FreeBtn,
            saveMePrice, propAnim, propIcon)
  ACTIONS(SaveMePopup, OnFreeReviveClick, WatchVideoOnClick, OnClick, Decline)
  Ref<Sprite> card;  // as high as what stands on it
  Ref<Sprite> clockSprite;
  Ref<Label> timeLabel;
  Ref<Object> rival;                               // the row of RankPkLab
  Ref<Label> RankPkLab;                            // whom the player would pass next
  Ref<Object> why;                                 // the line that explains the video
  Ref<Object> WatchVideoBtn, UseKeysBtn, FreeBtn;  // a button that stands alone is wide
  Ref<Label> saveMePrice;
  Ref<Object> propAnim;  // the power-up that comes with the video
  Ref<Sprite> propIcon;

  void OnFreeReviveClick();
  void WatchVideoOnClick();
  void OnClick();  // for keys, but not in the last second
  void Decline();  // not in the first second, in which taps still belong to the run

  void Show() override;
  void OnGainFocus() override;
  void OnLooseFocus() override;
  void Disabled() override;

  static constexpr float ANIMATION_DURATION = 6;
  float getAnimationTimeLeft() const { return timeLeft_; }

 private:
  void ChooseButtons();
  void Arrange();
  void ChoosePresent();
  void ShowNextScore();
  Routine CountDown();
  void ShowClock();
  bool TakesKeys() const { return timeLeft_ >= 1; }

  void ReviveForVideo();
  bool VideoHoldsClock() const;

  bool End();  // closes it; false when that has been done
  void GiveUp();
  void RunOn();

  bool open_ = false;
  float timeLeft_ = 0;
};

}  // namespace play
