#pragma once

#include <functional>
#include <glm/vec3.hpp>

#include "engine/core/component.h"
#include "engine/motion/key_curve.h"

namespace play {

class ClipPlayer;
class Particles;

/// Celebrates a new level during a run: a banner above the lanes, and a star that flies from the runner into the
/// multiplier. It goes by game time.
class LevelupIngame : public Component {
 public:
  COMPONENT(LevelupIngame, trailRenderer, startParticleSys, endParticleSys, anim, levelUpAnim, duration, curve)
  Ref<Object> trailRenderer;  // the star with its trail
  Ref<Particles> startParticleSys, endParticleSys;
  Ref<ClipPlayer> anim;         // swells the multiplier
  Ref<ClipPlayer> levelUpAnim;  // the banner
  float duration = 0.7f;        // seconds of the flight
  KeyCurve curve;               // its share of the way

  /// Between two places in the world of the screens. `complete` is called on arrival, unless it is stopped before.
  void MoveTowards(const glm::vec3& from, const glm::vec3& target, std::function<void()> complete);
  bool isUnderWay() const { return underWay_; }  // from MoveTowards to the arrival
  void Stop();

  void Disabled() override { Stop(); }

 private:
  Routine Fly(glm::vec3 from, glm::vec3 target, std::function<void()> complete);
  bool underWay_ = false;
};

}  // namespace play
