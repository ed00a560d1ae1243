#pragma once

#include "engine/core/component.h"
#include "game/run/swipe_dir.h"

namespace play {

class Character;
class CharacterCamera;
class Game;

/// A movement state: a way in which the runner moves, such as on foot, flying or in a car. During a run, one state is
/// current (Game::ChangeState).
class CharacterState : public Component {
 public:
  COMPONENT(CharacterState)

  /// The routine that moves the runner. The run controller steps it once a frame, until another state is current.
  virtual Routine Begin();
  virtual void HandleCriticalHit(bool /*isShake*/) {}
  virtual void HandleDoubleTap() {}
  virtual void HandleSwipe(SwipeDir /*swipeDir*/) {}
  virtual bool PauseActiveModifiers() const { return false; }  // nothing calls it

  void Created() override;

 protected:
  friend class Game;
  /// Undoes what the state has changed in other objects, and raises its stop event. It is called whenever the state
  /// ends: by itself, for another state, or with the run. If that happens before the first step of Begin, there is
  /// nothing to undo.
  virtual void Leave() {}

  /// Changes the lane after a swipe to the left or right, over `length` units of track. Ignores other swipes.
  void Steer(SwipeDir swipeDir, float length) const;

  // ---- for states that move the runner on a path of their own, without gravity and through all obstacles
  void TakeControl() const;
  void ReleaseControl() const;
  void Advance(float speed) const;        // reads the input, and moves Character::z forward for this frame
  void PlaceRunner(float height) const;   // at Character::x and z, at this height above the track
  void FollowRunner() const;              // updates the camera, the distance and the track ahead
  void FollowRunner(float height) const;  // the same, but the camera follows this height
  float BoostedSpeed(float speed) const;  // `speed`, or that of a fast board if it is higher
  // Like TakeControl and ReleaseControl, for the high jumps with a pogo stick or from a launch pad. These two also move
  // the camera, and pause the power-ups that need the track.
  void LaunchRunner() const;
  void EndLaunch() const;

  Ref<Game> game_;
  Ref<Character> character_;
  Ref<CharacterCamera> camera_;
};

}  // namespace play
