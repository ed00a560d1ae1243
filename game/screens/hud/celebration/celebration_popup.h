#pragma once

#include <vector>

#include "engine/core/global.h"
#include "game/progression/rewards/reward_manager.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class CelebrationPopupLabelTemplate;
class CheckRewardVideo;
class ChestView;
class ClipPlayer;
class Label;
class Particles;
class SuperChestEffect;

/// Shows the rewards that wait in RewardManager one after the other, on the whole screen, and pays each as it leaves
/// the queue: "CelebrationPopup". It goes by game time, which it runs at 1, at 4 for the impatient, and puts back.
class CelebrationPopup : public UIBaseScreen {
 public:
  COMPONENT(CelebrationPopup, ribbon, Title, confetti, box, superChestEffect, prize, GlowEffect, label, tapToStartLabel,
            watchDoublePanel, watchDoubleButton, newHighScoreHandler, shareObj, nextBtn, chestTemplate,
            superChestTemplate, miniChestTemplate, rewardCoins, rewardKey, rewardPowerupHeadstart2000,
            rewardPowerupScoreBooster, rewardSymbolKenzo, rewardSymbolWembrast, rewardSymboVampire, rewardSymbolWorker)
  ACTIONS(CelebrationPopup, OnPressed, OnReleased, SkipNow, OnClickShare, OnClickNext, OnDoubleClick)
  Ref<Object> ribbon;  // names an unlock
  Ref<Label> Title;
  Ref<Particles> confetti;
  Ref<ChestView> box;  // its parent bobs while it waits, and sinks when it is open
  Ref<SuperChestEffect> superChestEffect;
  Ref<ClipPlayer> prize;   // grows out of the box with one of the rewards below
  Ref<Object> GlowEffect;  // the halo behind it
  Ref<CelebrationPopupLabelTemplate> label;
  Ref<Label> tapToStartLabel;
  Ref<Object> watchDoublePanel;
  Ref<CheckRewardVideo> watchDoubleButton;
  Ref<Object> newHighScoreHandler, shareObj, nextBtn;
  Asset<Template> chestTemplate, superChestTemplate, miniChestTemplate;
  Ref<Object> rewardCoins, rewardKey, rewardPowerupHeadstart2000, rewardPowerupScoreBooster, rewardSymbolKenzo,
      rewardSymbolWembrast, rewardSymboVampire, rewardSymbolWorker;

  static constexpr Global<bool>& OnlyShowTrialReward = RewardManager::onlyTrials;
  static bool IsHaveReward();  // an opening would show something

  // A finger anywhere: opens the box, then hurries the reveal, then goes on.
  void OnPressed();
  void OnReleased();
  void SkipNow();
  void OnClickShare();
  void OnClickNext();  // the only end of a high score
  void OnDoubleClick();

  void Show() override;
  void ComesToFront() override;
  void TryHide() override;
  void Hide() override;
  void Enabled() override;
  void Disabled() override;

 private:
  enum class Stage { Busy, Box, Growing, Waiting };

  Routine Celebrate();
  void Dress();
  Routine WaitAtBox();
  void ShowFigure();
  Routine ShowPrize();
  Object& PrizeObject() const;
  Routine Settle();
  Routine CountCoins(int amount);
  void OfferDouble();
  void PayDouble();
  Routine WaitForPlayer();
  void HandleBackKey();

  CelebrationReward reward_;  // on show
  Stage stage_ = Stage::Busy;
  bool isFingerPressed_ = false;
  RoutineHandle counting_;
  float timeScaleBefore_ = 1;
};

}  // namespace play
