#pragma once

#include "game/track/laying/track_object.h"

namespace play {

class BoxCollider;

/// An obstacle that comes towards the runner. The position of its first child depends on the runner's distance, not on
/// the time. So the two always meet at the obstacle's own position, where its collider is.
class MovingO : public BaseO {
 public:
  COMPONENT(MovingO, speed)
  float speed = 1;  // as a multiple of the runner's speed

  /// Called when the run has ended: stops every moving obstacle that has nearly reached the runner.
  static void ActivateAutoPilot();

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void Step() override;

 protected:
  // The child is Distance() * Speed() ahead of the obstacle's own position.
  virtual float Distance() const { return 0; }
  virtual float Speed() const { return 0; }
  float DistanceToRunner() const;
  bool autoPilot() const { return autoPilot_; }  // the run has ended, and the obstacle stands still
  Object* child() const { return child_.get(); }
  BoxCollider* collider() const { return collider_.get(); }

 private:
  void MoveChild(float ahead);
  Ref<Object> child_;
  Ref<BoxCollider> collider_;
  bool autoPilot_ = false;
};

}  // namespace play
