#pragma once

#include <optional>

#include "game/modes/tiers/score_targets.h"
#include "game/social/rivals/score_target_panel.h"

namespace play {

/// The panel of "IngameUI" that shows how many points are missing to the next tier of a challenge (ScoreTargets). It
/// starts automatically with each run.
class HighestScoreHelper_Daily : public ScoreTargetPanel {
 public:
  COMPONENT(HighestScoreHelper_Daily, headsprite)
  Ref<Sprite> headsprite;  // the challenge's icon

  static HighestScoreHelper_Daily* Instance();  // null before the first run

  /// The points to the next tier above the score, even while the panel still shows the previous tier.
  std::optional<int> GapToNext() const;
  LanguageKey title() const { return challenge_.title; }

  void Created() override;

 private:
  void OnIntroRun();
  void NewGame();
  bool HasTarget() const override { return target_ < challenge_.targets.size(); }
  int Gap() const override;
  void OnPassed() override;
  void ChooseNextTarget() override;

  ScoreTargets challenge_;
  std::size_t target_ = 0;
};

}  // namespace play
