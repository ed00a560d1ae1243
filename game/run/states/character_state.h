#pragma once

#include "engine/core/component.h"
#include "game/run/swipe_dir.h"

namespace play {

/// A way in which the runner moves: on foot, flying, in a car. One is current during a run (Game::ChangeState).
class CharacterState : public Component {
 public:
  COMPONENT(CharacterState)

  /// Its work, of which the run controller does one section a frame, from the next frame on. Ended by the next state.
  virtual Routine Begin();
  virtual void HandleCriticalHit(bool /*isShake*/) {}
  virtual void HandleDoubleTap() {}
  virtual void HandleSwipe(SwipeDir /*swipeDir*/) {}
  virtual bool PauseActiveModifiers() const { return false; }

 protected:
  friend class Game;
  /// Takes back what it has changed on others. Also runs when a run is left in the middle, so it must not rely on
  /// having got as far as its end.
  virtual void Leave() {}
};

}  // namespace play
