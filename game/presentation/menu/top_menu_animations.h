#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace play {

class PointsManager;

/// The figures on the stage of the menu: the runner, the chaser, and the characters in the background. Each of them
/// follows a sequence of steps (PointsManager).
class TopMenuAnimations : public Component {
 public:
  COMPONENT(TopMenuAnimations, managers, player, enemy)
  std::vector<Ref<PointsManager>> managers;  // the characters in the background
  Ref<PointsManager> player, enemy;

  void StartPlayIdleRummagesAnimation();  // all figures begin their sequences
  void StopPlayIdleRummagesAnimation();   // all figures end them
  void RecastBackground();  // called when the player has chosen a character, who may be in the background, too
  void OnNewGameStart();    // all figures leave their loops …
  void Continue();          // … and the characters in the background continue

  Event<>& PlayerStopped() const;  // raised when the runner's sequence ends
  Event<>& EnemyStopped() const;

 private:
  template <class Do> void ForAll(Do act);
};

}  // namespace play
