#pragma once

#include "game/track/laying/track_object.h"

namespace play {

class BoxCollider;

/// An obstacle that comes towards the runner. Its first child moves by how far he still is, not by time: they always
/// meet at the obstacle's own place, where its collider waits.
class MovingO : public BaseO {
 public:
  COMPONENT(MovingO, speed)
  float speed = 1;  // against the runner's

  /// What is about to reach the runner stays where it is: the run has ended.
  static void ActivateAutoPilot();

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void Step() override;

 protected:
  virtual float Distance() const { return 0; }
  virtual float Speed() const { return 0; }
  float DistanceToRunner() const;
  bool autoPilot() const { return autoPilot_; }
  Object* child() const { return child_.get(); }
  BoxCollider* collider() const { return collider_.get(); }

 private:
  void MoveChild(float ahead);
  Ref<Object> child_;
  Ref<BoxCollider> collider_;
  bool autoPilot_ = false;
};

}  // namespace play
