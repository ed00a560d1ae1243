#pragma once

#include "engine/core/component.h"
#include "game/run/swipe_dir.h"

namespace play {

class Character;
class CharacterCamera;
class Game;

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

  void Created() override;

 protected:
  friend class Game;
  /// Takes back what it has changed on others and raises its stop event. Runs however the state ends: by itself, by
  /// another state, or with the run; also before the first section of Begin, when there is nothing to take back.
  virtual void Leave() {}

  /// A swipe to the left or right changes the lane within `length` units of track; others do nothing.
  void Steer(SwipeDir swipeDir, float length) const;

  // ---- for states that move the runner along a course of their own, without gravity and through all obstacles
  void TakeRunner() const;
  void ReleaseRunner() const;
  void Advance(float speed) const;        // reads the input and adds this frame's way to Character::z
  void PlaceRunner(float height) const;   // at Character::x and z, so high above the track
  void FollowRunner() const;              // camera, meters and the track ahead
  void FollowRunner(float height) const;  // the camera as if he were so high
  float BoostedSpeed(float speed) const;  // or that of a fast board, if it is higher
  // TakeRunner and ReleaseRunner for the high arcs of pogo stick and launch pads, with their camera and coins
  void ThrowRunner() const;
  void EndThrow() const;

  Ref<Game> game_;
  Ref<Character> character_;
  Ref<CharacterCamera> camera_;
};

}  // namespace play
