#pragma once

#include "engine/core/component.h"

namespace play {

class DailyChallengeCell;
class List;
class TierTip;
struct ScoreTiers;

/// A list of score tiers, of any length (template modes/TierList). It replays the progress since the player last saw
/// it, tier by tier. Each step is stored, so an interrupted replay continues next time. A tier can be claimed once the
/// replay has shown it as reached.
///
///   "card/tiers": { "template": "modes/TierList", "TierList": { "tip": "../chan_BoxTip" } }
///   tiers->Show(DailyChallengeDatas::tiers);
class TierList : public Component {
 public:
  COMPONENT(TierList, list, tip)
  Ref<List> list;
  OptionalRef<TierTip> tip;

  void Show(const ScoreTiers& tiers);  // `tiers` has to outlive this list
  bool isinAni() const { return replay_.Running(); }

 private:
  void Fill(DailyChallengeCell& cell, int tier);
  void UpdateTip(const DailyChallengeCell& cell);
  DailyChallengeCell* CellOf(int tier) const;  // null while the tier is out of view
  int shownTiers() const;
  bool IsCaughtUp() const;

  Routine ReplayProgress();
  Routine FillBar(int tier, float seconds);
  Routine MarkReached(int tier);

  const ScoreTiers* tiers_ = nullptr;
  RoutineHandle replay_;
};

}  // namespace play
