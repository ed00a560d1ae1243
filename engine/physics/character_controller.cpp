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

constexpr double hair = 0.001;      // the gap that it leaves to everything, so that rays from the feet hit the ground
constexpr double longestPush = 10;  // in one call of Move

struct Solid {
  const Shape* shape;
  bool inside = false;
};
Global<std::vector<Solid>> reachable;  // reused, so that walking allocates nothing

/// One call of Move: the capsule on its way, and the solid things that it can reach.
class Walk {
 public:
  Walk(const CharacterController& controller, const Shape& shape, const glm::dvec3& way)
      : shape_(shape),
        stepHeight_(std::max(controller.stepHeight, 0.0f)),
        steepest_(std::cos(glm::radians(controller.slopeLimit))) {
    const glm::dvec3 reach = shape.Reach() + stepHeight_ + longestPush, end = shape.center + way;
    solid_.clear();
    contactWorld->Search(glm::min(shape.center, end) - reach, glm::max(shape.center, end) + reach,
                         [&](const Body& body) {
                           if (!body.collider->trigger && !body.shape.empty &&
                               LayersMeet(controller.object().layer, body.collider->object().layer))
                             solid_.push_back({&body.shape});
                         });
  }

  const glm::dvec3& place() const { return shape_.center; }

  /// Moves out of everything that has moved into the capsule.
  void PushOut() {
    double left = longestPush;
    for (int i = 0; i < 4 && left > 0; ++i) {
      Gap deepest;
      deepest.distance = 0;
      for (const Solid& solid : solid_)
        if (const Gap gap = GapBetween(shape_, *solid.shape); gap.distance < deepest.distance) deepest = gap;
      if (deepest.distance >= 0) break;
      const bool upward = deepest.normal.y >= steepest_;  // straight up, or it would slip back on a ramp in each call
      const glm::dvec3 out = upward ? glm::dvec3(0, 1 / deepest.normal.y, 0) : deepest.normal;
      const glm::dvec3 push = out * std::min(hair - deepest.distance, left);
      left -= glm::length(push);
      Go(push);
    }
    // Ignore whatever it is still inside: that must not trap it.
    for (Solid& solid : solid_) solid.inside = GapBetween(shape_, *solid.shape).distance < -hair;
  }

  /// Moves forward and sideways, along walls, up ramps and over steps.
  void GoLevel(const glm::dvec3& way, bool fromGround) {
    const double height = shape_.center.y;
    glm::dvec3 left = way;
    for (int i = 0; i < 6; ++i) {
      const std::optional<Meeting> meeting = Go(left);
      if (!meeting) break;
      left *= 1 - meeting->share;
      left.y = 0;
      const glm::dvec3& normal = meeting->normal;
      if (normal.y >= steepest_) {
        left.y = -glm::dot(left, normal) / normal.y;  // up the ramp, without getting slower
      } else if (!fromGround || !StepOver(left)) {
        const glm::dvec3 wall(normal.x, 0, normal.z);
        if (wall == glm::dvec3(0)) break;  // a ceiling over a ramp
        left -= wall * (glm::dot(left, wall) / glm::dot(wall, wall));
        if (glm::dot(left, way) <= 0) break;  // a corner
      }
    }
    if (shape_.center.y > height) Go({0, height - shape_.center.y, 0});
  }

  /// Moves down, and slides along anything too steep. Returns whether it has landed on something that it can stand on.
  bool GoDown(double way) {
    glm::dvec3 left(0, -way, 0);
    for (int i = 0; i < 4; ++i) {
      const std::optional<Meeting> meeting = Go(left);
      if (!meeting) return false;
      if (CanStandOn(*meeting)) return true;
      left *= 1 - meeting->share;
      left -= meeting->normal * glm::dot(left, meeting->normal);
    }
    return false;
  }
  void GoUp(double way) { Go({0, way, 0}); }

 private:
  /// Tries the same way from one step higher. That works if it then lands on something that it can stand on, or has
  /// passed the obstacle.
  bool StepOver(glm::dvec3& left) {
    const glm::dvec3 before = shape_.center;
    Go({0, stepHeight_, 0});
    const std::optional<Meeting> wall = Go(left);
    const std::optional<Meeting> ground = Go({0, before.y - shape_.center.y, 0});
    if ((ground && !CanStandOn(*ground)) || (wall && wall->share * glm::length(left) < hair)) {
      shape_.center = before;
      return false;
    }
    left *= wall ? 1 - wall->share : 0;
    return true;
  }

  /// Moves until something is in the way, and returns where it meets that.
  std::optional<Meeting> Go(const glm::dvec3& way) {
    std::optional<Meeting> first;
    const glm::dvec3 reach = shape_.Reach() + hair, end = shape_.center + way;
    const glm::dvec3 low = glm::min(shape_.center, end) - reach, high = glm::max(shape_.center, end) + reach;
    for (const Solid& solid : solid_) {
      if (solid.inside) continue;
      const glm::dvec3 other = solid.shape->Reach(), center = solid.shape->center;
      if (center.x + other.x < low.x || center.x - other.x > high.x || center.y + other.y < low.y ||
          center.y - other.y > high.y || center.z + other.z < low.z || center.z - other.z > high.z)
        continue;
      const std::optional<Meeting> meeting = Meet(shape_, way, *solid.shape, hair);
      if (meeting && (!first || meeting->share < first->share)) {
        first = meeting;
        met_ = solid.shape;
      }
    }
    shape_.center += first ? way * first->share : way;
    return first;
  }

  /// The round end of the capsule may rest on the edge of a box. It can stand there if the top of the box is flat
  /// enough, and low enough to be climbed.
  bool CanStandOn(const Meeting& meeting) const {
    if (meeting.normal.y >= steepest_) return true;
    if (met_->radius > 0 || shape_.radius * (1 - meeting.normal.y) > stepHeight_) return false;
    for (int axis = 0; axis < 3; ++axis) {
      const double side = glm::dot(met_->axes[axis], meeting.normal);
      if (std::abs(side) > 1e-3 && met_->axes[axis].y * side / std::abs(side) >= steepest_) return true;
    }
    return false;
  }

  Shape shape_;
  double stepHeight_, steepest_;
  const Shape* met_ = nullptr;
  std::vector<Solid>& solid_ = *reachable;
};

}  // namespace

void CharacterController::Move(const glm::vec3& way) {
  if (!Running() || way == glm::vec3(0)) return;
  if (!std::isfinite(way.x + way.y + way.z)) return LogError("a move that isn't a finite number was ignored", this);
  if (!collides) {
    grounded_ = false;
    return object().SetPosition(object().position() + way);
  }
  const glm::dvec3 position(object().position());
  const float thick = std::min(radius, height * 0.5f);
  glm::mat4 upright = glm::scale(glm::mat4(1), object().scale());  // however the object is turned
  upright[3] = glm::vec4(object().ToWorld(center), 1);
  const Shape shape(upright, glm::vec3(0), {0, height * 0.5f - thick, 0}, thick);

  Walk walk(*this, shape, way);
  walk.PushOut();
  if (way.x != 0 || way.z != 0) walk.GoLevel({way.x, 0, way.z}, grounded_);
  grounded_ = way.y < 0 && walk.GoDown(-way.y);
  if (way.y > 0) walk.GoUp(way.y);
  object().SetPosition(glm::vec3(position + (walk.place() - shape.center)));
}

}  // namespace play
