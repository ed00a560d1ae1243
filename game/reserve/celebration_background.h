#pragma once

#include <glm/gtc/quaternion.hpp>

#include "engine/core/component.h"
#include "engine/motion/key_curve.h"

namespace play {

/// The background of a celebration: rays, which can turn, and stripes, which can move.
class CelebrationBackground : public Component {
 public:
  COMPONENT(CelebrationBackground, backgroundRoot, celebrationCloner, _celebrationAnimationCurve, shouldRotate)
  Ref<Object> backgroundRoot;
  Ref<Object> celebrationCloner;  // has the particles of the stripes
  KeyCurve _celebrationAnimationCurve;
  bool shouldRotate = false;

  bool visible() const;
  void SetVisible(bool visible);
  void Show(const glm::quat& rotation, bool shouldAnimateStripes, bool shouldRotateBackground);
  void Hide() { SetVisible(false); }
  void InvertParticlesDirection(bool invert);
  void SetParticleAnimationSpeed(float speed);
  float GetCelebrationAnimationCurveValue(float pos) const { return _celebrationAnimationCurve(pos); }

  void Step() override;
};

}  // namespace play
