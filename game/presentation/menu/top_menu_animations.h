#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace play {

class PointsManager;

/// The figures on the menu's stage: the runner, the chaser and those behind them, each in a sequence of points.
class TopMenuAnimations : public Component {
 public:
  COMPONENT(TopMenuAnimations, managers, player, enemy)
  std::vector<Ref<PointsManager>> managers;  // of those in the background
  Ref<PointsManager> player, enemy;

  void StartPlayIdleRummagesAnimation();
  void StopPlayIdleRummagesAnimation();
  void RecastBackground();  // the player's character has changed, and may be one of those behind him
  void OnNewGameStart();    // all leave their loops …
  void Continue();          // … and those in the background go on

  Event<>& PlayerStopped() const;  // his way has ended
  Event<>& EnemyStopped() const;

 private:
  template <class Do> void ForAll(Do act);
};

}  // namespace play
