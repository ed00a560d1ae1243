/*
 * Creates the copies once, when the component is created, and then has nothing more to do.
 * CalcCircularPoint gives each copy's offset, and Facing turns the copy towards the centre.
 */
#include "engine/core/fields.h"
#include "game/reserve/calc_circular_point.h"

namespace play {

/// Places copies of a decoration in a circle around its own object.
class CelebrationClone : public Component {
 public:
  COMPONENT(CelebrationClone, targetObject, copyCount, destroyOriginal, radius, axis, alignToCloner)
  OptionalRef<Object> targetObject;
  int copyCount = 4;
  bool destroyOriginal = true;
  float radius = 1;  // in units of the world
  CircleAxis axis = CircleAxis::Z;
  bool alignToCloner = true;  // each copy faces the centre

  void Created() override {
    if (!targetObject) return;
    const CalcCircularPoint circle{copyCount, axis, radius};
    for (int i = 0; i < copyCount; ++i) {
      const glm::vec3 offset = circle.CalcCenterOffset(i);
      CopyAt(*targetObject, object().position() + offset, alignToCloner ? Facing(-offset) : targetObject->rotation(),
             &object());
    }
    // Only after the loop, as each copy is made from this object.
    if (destroyOriginal) Destroy(targetObject);
  }

 private:
  glm::quat Facing(const glm::vec3& direction) const {
    // With a radius of 0 the offset is zero, which can't be normalized.
    if (direction == glm::vec3(0)) return object().rotation();
    const glm::vec3 forward = glm::normalize(direction);
    // A look rotation needs an up vector that isn't parallel to its direction. For an upright
    // object and the Z axis, copies 1 and 3 of 4 lie straight above and below, so forward is used
    // instead.
    const bool alongUp = std::abs(glm::dot(forward, object().up())) > 0.999f;
    return glm::quatLookAtLH(forward, alongUp ? object().forward() : object().up());
  }
};
DEFINE(CelebrationClone)

}  // namespace play
