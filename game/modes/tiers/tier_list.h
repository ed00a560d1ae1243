#pragma once

#include "engine/core/component.h"

namespace play {

class DailyChallengeCell;
class List;
class TierTip;
struct ScoreTiers;

/// The tiers of a score challenge, of any number: modes/TierList. It replays the progress since it was last seen, tier
/// by tier, and stores each step, so a replay that is cut short goes on next time. A tier can be claimed once the
/// replay has shown it as reached.
///
///   "card/tiers": { "template": "modes/TierList", "TierList": { "tip": "../chan_BoxTip" } }
///   tiers->Show(DailyChallengeDatas::tiers);
class TierList : public Component {
 public:
  COMPONENT(TierList, list, tip)
  Ref<List> list;
  OptionalRef<TierTip> tip;

  void Show(const ScoreTiers& tiers);  // which outlive it
  bool isinAni() const { return replay_.Running(); }

 private:
  void Fill(DailyChallengeCell& cell, int tier);
  void Touch(const DailyChallengeCell& cell);
  DailyChallengeCell* CellOf(int tier) const;  // null while it is out of view
  int turned() const;
  bool IsCaughtUp() const;

  Routine GoAni();
  Routine upSlider(int tier, float countTime);
  Routine changeState(int tier);

  const ScoreTiers* tiers_ = nullptr;
  RoutineHandle replay_;
};

}  // namespace play
