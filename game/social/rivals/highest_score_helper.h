#pragma once

#include <optional>
#include <string>

#include "game/social/ranks/top_run.h"
#include "game/social/rivals/score_target_panel.h"

namespace play {

class Portrait;

/// The panel of "IngameUI" that shows which rival the player passes next, and how many points that takes. It starts
/// automatically with each run.
class HighestScoreHelper : public ScoreTargetPanel {
 public:
  COMPONENT(HighestScoreHelper, scoreType, head)
  Ref<Label> scoreType;  // the rival's name; this label ignores markup
  Ref<Portrait> head;

  static HighestScoreHelper* Instance();  // null before the first run

  /// The rival that the player passes next, even while the panel still shows the previous one.
  struct Target {
    std::string playerName;
    int gap = 0;
  };
  std::optional<Target> NextToPass() const;

  void NewGame();

  void Created() override;

 private:
  static void ResetStatistics();
  bool HasTarget() const override { return target_ != nullptr; }
  int Gap() const override;
  void ShowTarget() override;
  void OnPassed() override;
  void ChooseNextTarget() override;

  void GatherRivals();

  const TopRun* target_ = nullptr;
};

}  // namespace play
