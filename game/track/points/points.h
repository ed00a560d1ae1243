#pragma once

#include "engine/content/assets.h"
#include "engine/motion/clip.h"
#include "game/presentation/audio/audio_clip_info.h"
#include "game/track/points/point_list.h"

namespace play {

/// A step that gives clips to the figure, and takes them away at the end of the sequence if it is told to.
class ClipPoint : public Point {
 public:
  COMPONENT(ClipPoint, removeClipAtLast)
  bool removeClipAtLast = false;

  void OnInit(PointsManager& manager) override;
  void OnWholeEnd(PointsManager& manager) override;

 protected:
  virtual std::vector<Asset<Clip>> Clips() const = 0;
};

/// One that plays a single clip.
class OneClipPoint : public ClipPoint {
 public:
  COMPONENT(OneClipPoint, animClip)
  Asset<Clip> animClip;

 protected:
  std::vector<Asset<Clip>> Clips() const override { return {animClip}; }
  void PlayClip(PointsManager& manager, float speed) const;  // speed 0: as it is
};

/// Stays on the ground below its master.
class PointConstraint : public Component {
 public:
  COMPONENT(PointConstraint, master)
  Ref<Object> master;
  void LateStep() override;
};

/// Content names the steps without this namespace.
namespace points {

/// He walks to the place.
class Move : public OneClipPoint {
 public:
  COMPONENT(Move, animSpeed, moveSpeed, audioClip, onStop)
  float animSpeed = 1;
  float moveSpeed = 0;  // units a second
  AudioClipInfo audioClip;
  bool onStop = false;  // twice as fast

  Move() { move = true; }
  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager& manager) override;
  void OnEnd(PointsManager& manager) override;
  void OnImility(PointsManager& manager) override;
};

/// He walks to the place faster and faster, or slower and slower. His sound goes on.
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

/// He stands there for some seconds.
class Idel : public OneClipPoint {
 public:
  COMPONENT(Idel, minInterval, maxInterval)
  float minInterval = 0, maxInterval = 0;
  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager& manager) override;

 private:
  float time_ = 0;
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
  float time_ = 0;
};

/// He is there at once.
class MoveTo : public Point {
 public:
  COMPONENT(MoveTo)
  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager& manager) override;
  void OnImility(PointsManager& manager) override;
};

/// The sequence rests until it is told to go on.
class Wait : public Point {
 public:
  COMPONENT(Wait)
  void OnStart(PointsManager& manager) override;
  bool OnUpdate(PointsManager&) override { return false; }
};

/// … until the main menu is open, with nothing in front of it.
class WaitUntil : public Point {
 public:
  COMPONENT(WaitUntil)
  bool OnUpdate(PointsManager& manager) override;
};

}  // namespace points
}  // namespace play
