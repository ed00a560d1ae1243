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

/// "CelebrationPopup": shows the rewards in RewardManager's queue one after another on the whole screen, and pays each
/// of them. It sets the time scale to 1, or to 4 if the player hurries, and restores it at the end.
class CelebrationPopup : public UIBaseScreen {
 public:
  COMPONENT(CelebrationPopup, ribbon, Title, confetti, box, superChestEffect, prize, GlowEffect, label, tapToStartLabel,
            watchDoublePanel, watchDoubleButton, newHighScoreHandler, shareObj, nextBtn, chestTemplate,
            superChestTemplate, miniChestTemplate, rewardCoins, rewardKey, rewardPowerupHeadstart2000,
            rewardPowerupScoreBooster, rewardSymbolKenzo, rewardSymbolWembrast, rewardSymboVampire, rewardSymbolWorker)
  ACTIONS(CelebrationPopup, OnPressed, OnReleased, SkipNow, OnClickShare, OnClickNext, OnDoubleClick)
  Ref<Object> ribbon;  // shows the name of an unlocked character or board
  Ref<Label> Title;
  Ref<Particles> confetti;
  Ref<ChestView> box;  // its parent bobs while the box is closed, and sinks once it is open
  Ref<SuperChestEffect> superChestEffect;
  Ref<ClipPlayer> prize;   // grows out of the box, with one of the reward objects below
  Ref<Object> GlowEffect;  // the halo behind the prize
  Ref<CelebrationPopupLabelTemplate> label;
  Ref<Label> tapToStartLabel;
  Ref<Object> watchDoublePanel;
  Ref<CheckRewardVideo> watchDoubleButton;
  Ref<Object> newHighScoreHandler, shareObj, nextBtn;
  Asset<Template> chestTemplate, superChestTemplate, miniChestTemplate;
  Ref<Object> rewardCoins, rewardKey, rewardPowerupHeadstart2000, rewardPowerupScoreBooster, rewardSymbolKenzo,
      rewardSymbolWembrast, rewardSymboVampire, rewardSymbolWorker;

  static constexpr Global<bool>& OnlyShowTrialReward = RewardManager::onlyTrials;
  static bool IsHaveReward();  // there is something to show

  // A tap anywhere opens the box, then speeds up the reveal, then goes on to the next reward.
  void OnPressed();
  void OnReleased();
  void SkipNow();
  void OnClickShare();
  void OnClickNext();  // the only way to close a new high score
  void OnDoubleClick();

  void Show() override;
  void OnComeToFront() override;
  void TryHide() override;
  void Hide() override;
  void Enabled() override;
  void Disabled() override;

 private:
  enum class Stage { Busy, Box, Growing, Waiting };  // Box and Waiting last until the player taps

  Routine Celebrate();
  void PrepareReward();
  Routine WaitAtBox();
  void ShowFigure();
  Routine ShowPrize();
  Object& PrizeObject() const;
  Routine PayReward();
  Routine CountCoins(int amount);
  void OfferDouble();
  void PayDouble();
  Routine WaitForPlayer();
  void HandleBackKey();

  CelebrationReward reward_;  // the reward that is shown
  Stage stage_ = Stage::Busy;
  bool boxWasPressed_ = false;
  RoutineHandle counting_;
  float timeScaleBefore_ = 1;
};

}  // namespace play
