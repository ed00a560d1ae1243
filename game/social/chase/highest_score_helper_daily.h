#pragma once

#include <optional>

#include "game/modes/tiers/tier_chase.h"
#include "game/social/chase/chase_panel.h"

namespace play {

/// The panel of "IngameUI" that shows how many points are missing to the next tier of a challenge (TierChase). It
/// starts automatically with each run.
class HighestScoreHelper_Daily : public ChasePanel {
 public:
  COMPONENT(HighestScoreHelper_Daily, headsprite)
  Ref<Sprite> headsprite;

  static HighestScoreHelper_Daily* Instance();  // null before the first run

  /// The points to the next tier above the score, even while the panel still shows the previous tier.
  std::optional<int> GapToNext() const;
  LanguageKey title() const { return chase_.title; }

  void Created() override;

 private:
  void OnIntroRun();
  void NewGame();
  bool HasTarget() const override { return target_ < chase_.targets.size(); }
  int Gap() const override;
  void OnPassed() override;
  void ChooseNextTarget() override;

  TierChase chase_;
  std::size_t target_ = 0;
};

}  // namespace play
