#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

class Label;
class Sprite;

/// "SaveMePopup": offers a revive after a crash, for six seconds of game time. The time stops while another popup is in
/// front, while a video is open, and while the player is away. A character's free revives come first; after them, a
/// video or keys pay.
class SaveMePopup : public UIBaseScreen {
 public:
  COMPONENT(SaveMePopup, card, clockSprite, timeLabel, rival, RankPkLab, why, WatchVideoBtn, UseKeysBtn, FreeBtn,
            saveMePrice, propAnim, propIcon)
  ACTIONS(SaveMePopup, OnFreeReviveClick, WatchVideoOnClick, OnClick, Decline)
  Ref<Sprite> card;  // as high as its content
  Ref<Sprite> clockSprite;
  Ref<Label> timeLabel;
  Ref<Object> rival;                               // the row that contains RankPkLab
  Ref<Label> RankPkLab;                            // whom the player would pass next
  Ref<Object> why;                                 // the line that explains the video
  Ref<Object> WatchVideoBtn, UseKeysBtn, FreeBtn;  // a single button is wide
  Ref<Label> saveMePrice;
  Ref<Object> propAnim;  // the power-up that comes with the video
  Ref<Sprite> propIcon;

  void OnFreeReviveClick();
  void WatchVideoOnClick();
  void OnClick();  // pays with keys; does nothing in the last second
  void Decline();  // does nothing in the first second, when taps may still be meant for the run

  void Show() override;
  void OnGainFocus() override;
  void OnLooseFocus() override;
  void Disabled() override;

  static constexpr float ANIMATION_DURATION = 6;            // how long the offer stays open, in seconds
  float getAnimationTimeLeft() const { return timeLeft_; }  // until the offer ends

 private:
  void ChooseButtons();
  void Arrange();
  void ChooseGift();
  void ShowNextScore();
  Routine CountDown();
  void ShowClock();
  bool AcceptsKeys() const { return timeLeft_ >= 1; }

  void ReviveForVideo();
  bool VideoHoldsClock() const;

  bool End();  // closes the popup; returns false if it was already closed
  void GiveUp();
  void ContinueRun();

  bool open_ = false;
  float timeLeft_ = 0;
};

}  // namespace play
