#pragma once

#include "engine/content/assets.h"
#include "engine/motion/clip.h"
#include "game/presentation/audio/audio_clip_info.h"
#include "game/track/waypoints/point_list.h"

namespace play {

/// A step that adds clips to the figure. `removeClipAtLast` removes them at the end of the sequence.
class ClipPoint : public Point {
 public:
  COMPONENT(ClipPoint, removeClipAtLast)
  bool removeClipAtLast = false;

  void OnInit(PointsManager& manager) override;
  void OnWholeEnd(PointsManager& manager) override;

 protected:
  virtual std::vector<Asset<Clip>> Clips() const = 0;
};

/// A step that plays a single clip.
class OneClipPoint : public ClipPoint {
 public:
  COMPONENT(OneClipPoint, animClip)
  Asset<Clip> animClip;

 protected:
  std::vector<Asset<Clip>> Clips() const override { return {animClip}; }
  void PlayClip(PointsManager& manager, float speed) const;  // speed 0: keeps the clip's speed
};

/// Keeps its object on the ground below `master`.
class PointConstraint : public Component {
 public:
  COMPONENT(PointConstraint, master)
  Ref<Object> master;
  void LateStep() override;
};

/// Content names the steps without this namespace.
namespace points {

/// The actor walks to the place.
class Move : public OneClipPoint {
 public:
  COMPONENT(Move, animSpeed, moveSpeed, audioClip, onStop)
  float animSpeed = 1;
  float moveSpeed = 0;  // units a second
  AudioClipInfo audioClip;
  bool onStop = false;  // walks twice as fast

  Move() { move = true; }
  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager& manager) override;
  void OnEnd(PointsManager& manager) override;
  void OnImility(PointsManager& manager) override;
};

/// The actor walks to the place, and speeds up or slows down on the way. The sound plays in a loop.
class VariableMove : public OneClipPoint {
 public:
  COMPONENT(VariableMove, animSpeed, audioClip, initialSpeed, acc, maxSpeed)
  float animSpeed = 1;  // at the initial speed
  AudioClipInfo audioClip;
  float initialSpeed = 0, acc = 0, maxSpeed = 0;

  VariableMove() { move = true; }
  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager& manager) override;
  void OnImility(PointsManager& manager) override;

 private:
  float speed_ = 0;
};

/// The actor stands there for some seconds.
class Idel : public OneClipPoint {
 public:
  COMPONENT(Idel, minInterval, maxInterval)
  float minInterval = 0, maxInterval = 0;
  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager& manager) override;

 private:
  float remainingTime_ = 0;
};

/// The sequence's model appears after some seconds.
class Create : public Point {
 public:
  COMPONENT(Create, minInterval, maxInterval)
  float minInterval = 0, maxInterval = 0;
  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager& manager) override;
  void OnImility(PointsManager& manager) override;

 private:
  float remainingTime_ = 0;
};

/// Puts the actor at the place.
class MoveTo : public Point {
 public:
  COMPONENT(MoveTo)
  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager& manager) override;
  void OnImility(PointsManager& manager) override;
};

/// Pauses the sequence until PointsManager::SetWait(false).
class Wait : public Point {
 public:
  COMPONENT(Wait)
  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager&) override { return false; }
};

/// Pauses the sequence until the main menu is open, with nothing in front of it.
class WaitUntil : public Point {
 public:
  COMPONENT(WaitUntil)
  bool OnUpdate(PointsManager& manager) override;
};

}  // namespace points
}  // namespace play
