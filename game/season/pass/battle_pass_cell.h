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
  Ref<Object> reached;                      // colours the row's part of the line that joins the stops
  Ref<Object> next;                         // marks the row at the lock bar; the popup switches it on and off
  Ref<Object> waiting;                      // replaces the number while the tier waits for its day
  std::vector<Ref<ScoringReward>> rewards;  // only a loop tier has the second one
  Ref<Label> rewardName;
  Ref<ClaimButton> claim;
  Ref<Object> unlockicon;             // replaces the button while an earlier tier has to be claimed first
  Ref<Object> cangetEffect;           // shown while the tier can be claimed
  Ref<ClipPlayer> rewardTip, BoxTip;  // say why the tier can't be claimed: earlier tiers come first, or it is locked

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
