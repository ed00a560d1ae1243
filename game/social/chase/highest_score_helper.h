#pragma once

#include <optional>
#include <string>

#include "game/social/chase/chase_panel.h"
#include "game/social/ranks/top_run.h"

namespace play {

class Portrait;

/// The rival panel of "IngameUI": who is to be passed next, and by how many points. It starts by itself with each run.
class HighestScoreHelper : public ChasePanel {
 public:
  COMPONENT(HighestScoreHelper, scoreType, head)
  Ref<Label> scoreType;  // the rival's name; it reads no markup
  Ref<Portrait> head;

  static HighestScoreHelper* Instance();  // null before the first run

  /// Whom the player is about to pass, also while the panel still shows the last one.
  struct Target {
    std::string playerName;
    int gap = 0;
  };
  std::optional<Target> NextToPass() const;

  void NewGame();

  void Created() override;

 private:
  static void ResetStatistics();
  bool HasTarget() const override { return _topRun != nullptr; }
  int Gap() const override;
  void ShowTarget() override;
  void OnPassed() override;
  void ChooseNextTarget() override;

  void GatherRivals();

  const TopRun* _topRun = nullptr;
};

}  // namespace play
