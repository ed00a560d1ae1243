#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"

namespace play {

class ClaimButton;
class ClipPlayer;
class Label;
class ScoringReward;
struct BattlePassItemData;

/// A row of the pass: a fixed tier, or at the list's end the next loop tier.
class BattlePassCell : public Component {
 public:
  COMPONENT(BattlePassCell, Indexlab, reached, next, waiting, rewards, rewardName, claim, unlockicon, cangetEffect,
            rewardTip, BoxTip)
  ACTIONS(BattlePassCell, Tap)
  Ref<Label> Indexlab;
  Ref<Object> reached;                      // colours its stretch of the line
  Ref<Object> next;                         // the lock bar lies on it; its popup switches it
  Ref<Object> waiting;                      // in place of the number, while it waits for its day
  std::vector<Ref<ScoringReward>> rewards;  // the second one is the loop tier's
  Ref<Label> rewardName;
  Ref<ClaimButton> claim;
  Ref<Object> unlockicon;             // in place of the button, behind a tier that isn't claimed yet
  Ref<Object> cangetEffect;           // it can be claimed
  Ref<ClipPlayer> rewardTip, BoxTip;  // say why it can't: earlier tiers come first, or it is locked

  void InitFreshUI(const BattlePassItemData& item, bool locked);
  void ShowLoopTier();
  void Tap();

  void DragStarted() override { HideTips(); }

 private:
  void ShowState(int tier, bool locked, bool claimable);
  std::string WhyLocked() const;
  void HideTips();

  int tier_ = 0;
};

}  // namespace play
