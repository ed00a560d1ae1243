#pragma once

#include <vector>

#include "game/progression/wheel/wheel_reward.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class LotteryButtonHelp;
class Particles;
class PrizeWheel;
class Sprite;

/// Where the prize wheel is opened from.
ENUMERATION(ScreenUI, FrontUI = 0, GameOverUI)

/// The popup "LotteryPopup", with the prize wheel. Its argument is a ScreenUI. Prizes are paid before the wheel moves.
class PrizeWheelPopup : public UIBaseScreen {
 public:
  COMPONENT(PrizeWheelPopup, titleLbl, luckySpr, prizeWheel, buttonHelp, mask, closeBtn, stopPs, rewardItems_FrontUI,
            rewardItems_GameOverUI, bestGameoverRewards)
  ACTIONS(PrizeWheelPopup, OnStartRoll)
  Ref<Object> titleLbl;  // shown only in the menu
  Ref<Sprite> luckySpr;  // in the middle of the wheel
  Ref<PrizeWheel> prizeWheel;
  Ref<LotteryButtonHelp> buttonHelp;
  Ref<Object> mask;  // blocks all touches, from the start of a spin until its reward has been shown
  Ref<Object> closeBtn;
  Ref<Particles> stopPs;
  std::vector<WheelReward> rewardItems_FrontUI, rewardItems_GameOverUI;
  std::vector<int> bestGameoverRewards{0};  // the first entry is the slot that the player's first spin at a result wins

  void OnStartRoll();  // called when a spin has been paid for

  /// Picks a slot at random, by the slots' `probability`.
  static std::size_t PickWeightedSlot(const std::vector<WheelReward>& slots);

  void Init() override;
  void Show() override;
  void OnGainFocus() override;

 private:
  bool atResult() { return Arguments<ScreenUI>() == ScreenUI::GameOverUI; }
  std::vector<WheelReward>& slots() { return atResult() ? rewardItems_GameOverUI : rewardItems_FrontUI; }
  void RefreshUI();
  void SetSpinning(bool spinning);
  std::size_t ChooseSlot();
  Routine Present(std::size_t slot);
  void OnRewardShown();

  Ref<CoinBoxSizer> coinBox_;
};

}  // namespace play
