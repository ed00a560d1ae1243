#include "engine/physics/character_controller.h"

#include <algorithm>
#include <cmath>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/content/settings.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/physics/contact_world.h"

namespace play {

DEFINE(CharacterController)

namespace {

/// The gap that the capsule leaves to everything, so that rays from the feet hit the ground.
constexpr double skinWidth = 0.001;
constexpr double maxPush = 10;  // in one call of Move

struct Solid {
  const Shape* shape;
  bool inside = false;  // the capsule is still inside it, and ignores it
};
Global<std::vector<Solid>> reachable;  // reused, so that walking allocates nothing

/// One call of Move: the capsule on its way, and the solid things that it can reach.
class Walk {
 public:
  Walk(const CharacterController& controller, const Shape& shape, const glm::dvec3& motion)
      : shape_(shape),
        stepHeight_(std::max(controller.stepHeight, 0.0f)),
        minNormalY_(std::cos(glm::radians(controller.slopeLimit))) {
    const glm::dvec3 reach = shape.Extent() + stepHeight_ + maxPush, end = shape.center + motion;
    solids_.clear();
    contactWorld->Search(glm::min(shape.center, end) - reach, glm::max(shape.center, end) + reach,
                         [&](const ColliderProxy& proxy) {
                           if (!proxy.collider->trigger && !proxy.shape.empty &&
                               LayersCollide(controller.object().layer, proxy.collider->object().layer))
                             solids_.push_back({&proxy.shape});
                         });
  }

  const glm::dvec3& center() const { return shape_.center; }

  /// Moves out of everything that has moved into the capsule.
  void PushOut() {
    double remaining = maxPush;
    for (int i = 0; i < 4 && remaining > 0; ++i) {
      Gap deepest;
      deepest.distance = 0;
      for (const Solid& solid : solids_)
        if (const Gap gap = GapBetween(shape_, *solid.shape); gap.distance < deepest.distance) deepest = gap;
      if (deepest.distance >= 0) break;
      const bool upward = deepest.normal.y >= minNormalY_;  // straight up, or it would slip back on a ramp in each call
      const glm::dvec3 out = upward ? glm::dvec3(0, 1 / deepest.normal.y, 0) : deepest.normal;
      const glm::dvec3 push = out * std::min(skinWidth - deepest.distance, remaining);
      remaining -= glm::length(push);
      MoveUntilHit(push);
    }
    // Ignore whatever it is still inside: that must not trap it.
    for (Solid& solid : solids_) solid.inside = GapBetween(shape_, *solid.shape).distance < -skinWidth;
  }

  /// Moves forward and sideways, along walls, up ramps and over steps.
  void MoveHorizontally(const glm::dvec3& motion, bool wasGrounded) {
    const double height = shape_.center.y;
    glm::dvec3 remaining = motion;
    for (int i = 0; i < 6; ++i) {
      const std::optional<SweepHit> hit = MoveUntilHit(remaining);
      if (!hit) break;
      remaining *= 1 - hit->fraction;
      remaining.y = 0;
      const glm::dvec3& normal = hit->normal;
      if (normal.y >= minNormalY_) {
        remaining.y = -glm::dot(remaining, normal) / normal.y;  // up the ramp, without getting slower
      } else if (!wasGrounded || !StepOver(remaining)) {
        const glm::dvec3 wall(normal.x, 0, normal.z);
        if (wall == glm::dvec3(0)) break;  // a ceiling over a ramp
        remaining -= wall * (glm::dot(remaining, wall) / glm::dot(wall, wall));
        if (glm::dot(remaining, motion) <= 0) break;  // a corner
      }
    }
    if (shape_.center.y > height) MoveUntilHit({0, height - shape_.center.y, 0});
  }

  /// Moves down, and slides along anything too steep. Returns whether it has landed on something that it can stand on.
  bool MoveDown(double distance) {
    glm::dvec3 remaining(0, -distance, 0);
    for (int i = 0; i < 4; ++i) {
      const std::optional<SweepHit> hit = MoveUntilHit(remaining);
      if (!hit) return false;
      if (CanStandOn(*hit)) return true;
      remaining *= 1 - hit->fraction;
      remaining -= hit->normal * glm::dot(remaining, hit->normal);
    }
    return false;
  }
  void MoveUp(double distance) { MoveUntilHit({0, distance, 0}); }

 private:
  /// Tries the same motion from one step higher. That works if the capsule then lands on something that it can stand
  /// on, or has passed the obstacle.
  bool StepOver(glm::dvec3& remaining) {
    const glm::dvec3 before = shape_.center;
    MoveUntilHit({0, stepHeight_, 0});
    const std::optional<SweepHit> wall = MoveUntilHit(remaining);
    const std::optional<SweepHit> ground = MoveUntilHit({0, before.y - shape_.center.y, 0});
    if ((ground && !CanStandOn(*ground)) || (wall && wall->fraction * glm::length(remaining) < skinWidth)) {
      shape_.center = before;
      return false;
    }
    remaining *= wall ? 1 - wall->fraction : 0;
    return true;
  }

  /// Moves until the capsule hits something, and returns that hit.
  std::optional<SweepHit> MoveUntilHit(const glm::dvec3& motion) {
    std::optional<SweepHit> first;
    const glm::dvec3 reach = shape_.Extent() + skinWidth, end = shape_.center + motion;
    const glm::dvec3 low = glm::min(shape_.center, end) - reach, high = glm::max(shape_.center, end) + reach;
    for (const Solid& solid : solids_) {
      if (solid.inside) continue;
      const glm::dvec3 other = solid.shape->Extent(), center = solid.shape->center;
      if (center.x + other.x < low.x || center.x - other.x > high.x || center.y + other.y < low.y ||
          center.y - other.y > high.y || center.z + other.z < low.z || center.z - other.z > high.z)
        continue;
      const std::optional<SweepHit> hit = SweepTest(shape_, motion, *solid.shape, skinWidth);
      if (hit && (!first || hit->fraction < first->fraction)) {
        first = hit;
        hitShape_ = solid.shape;
      }
    }
    shape_.center += first ? motion * first->fraction : motion;
    return first;
  }

  /// The round end of the capsule may rest on the edge of a box. It can stand there if the top of the box is flat
  /// enough, and low enough to be climbed.
  bool CanStandOn(const SweepHit& hit) const {
    if (hit.normal.y >= minNormalY_) return true;
    if (hitShape_->radius > 0 || shape_.radius * (1 - hit.normal.y) > stepHeight_) return false;
    for (int axis = 0; axis < 3; ++axis) {
      const double side = glm::dot(hitShape_->axes[axis], hit.normal);
      if (std::abs(side) > 1e-3 && hitShape_->axes[axis].y * side / std::abs(side) >= minNormalY_) return true;
    }
    return false;
  }

  Shape shape_;
  double stepHeight_, minNormalY_;
  const Shape* hitShape_ = nullptr;
  std::vector<Solid>& solids_ = *reachable;
};

}  // namespace

void CharacterController::Move(const glm::vec3& motion) {
  if (!Running() || motion == glm::vec3(0)) return;
  if (!std::isfinite(motion.x + motion.y + motion.z))
    return LogError("a move that isn't a finite number was ignored", this);
  if (!collides) {
    grounded_ = false;
    return object().SetPosition(object().position() + motion);
  }
  const glm::dvec3 position(object().position());
  const float capsuleRadius = std::min(radius, height * 0.5f);
  glm::mat4 upright = glm::scale(glm::mat4(1), object().scale());  // however the object is rotated
  upright[3] = glm::vec4(object().ToWorld(center), 1);
  const Shape shape(upright, glm::vec3(0), {0, height * 0.5f - capsuleRadius, 0}, capsuleRadius);

  Walk walk(*this, shape, motion);
  walk.PushOut();
  if (motion.x != 0 || motion.z != 0) walk.MoveHorizontally({motion.x, 0, motion.z}, grounded_);
  grounded_ = motion.y < 0 && walk.MoveDown(-motion.y);
  if (motion.y > 0) walk.MoveUp(motion.y);
  object().SetPosition(glm::vec3(position + (walk.center() - shape.center)));
}

}  // namespace play
