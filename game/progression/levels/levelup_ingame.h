#pragma once

#include <functional>
#include <glm/vec3.hpp>

#include "engine/core/component.h"
#include "engine/motion/key_curve.h"

namespace play {

class ClipPlayer;
class Particles;

/// Celebrates a new level during a run: shows a banner above the lanes, and a star that flies from the runner into the
/// multiplier. Uses game time.
class LevelupIngame : public Component {
 public:
  COMPONENT(LevelupIngame, trailRenderer, startParticleSys, endParticleSys, anim, levelUpAnim, duration, curve)
  Ref<Object> trailRenderer;  // the star with its trail
  Ref<Particles> startParticleSys, endParticleSys;
  Ref<ClipPlayer> anim;         // makes the multiplier swell
  Ref<ClipPlayer> levelUpAnim;  // the banner
  float duration = 0.7f;        // seconds of the flight
  KeyCurve curve;               // how far the star has flown (0..1), over the time of the flight

  /// Starts the celebration. The star flies between two positions, given in the world space of the screens. `onArrived`
  /// is called at the end, unless the flight is stopped before.
  void MoveTowards(const glm::vec3& from, const glm::vec3& target, std::function<void()> onArrived);
  bool isUnderWay() const { return underWay_; }  // true from MoveTowards until the star arrives
  void Stop();

  void Disabled() override { Stop(); }

 private:
  Routine Fly(glm::vec3 from, glm::vec3 target, std::function<void()> onArrived);
  bool underWay_ = false;
};

}  // namespace play
