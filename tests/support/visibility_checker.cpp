/*
 * Estimates how much of a thing the run's camera would show, by following a line of sight to a
 * sample of its mesh points. The constructor turns the boxes of a stretch into occluders once, so
 * results hold for the places things had then. `VisibleShare` sets up the camera for one position
 * of the runner and tests each sampled point against the picture's edges, the occluders (through
 * `Hides`) and the coins in between.
 */
#include "tests/support/visibility_checker.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/object.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/physics/box_collider.h"
#include "game/run/camera/character_camera.h"
#include "game/track/obstacles/moving_o.h"

namespace play {

namespace {

constexpr float coinMiddle = 3.2f, coinRadius = 2.6f;
constexpr float streetSide = 34;      // houses hide what is farther out
constexpr float halfPicture = 0.34f;  // half the picture's width one unit in front of the camera, on an upright phone
constexpr std::size_t samples = 24;   // roughly how many points of a thing are checked

}  // namespace

VisibilityChecker::VisibilityChecker(const Object& stretch, std::vector<glm::vec3> coins, float bend)
    : coins_(std::move(coins)), bend_(bend) {
  for (const BoxCollider* box : stretch.GetAllBelow<BoxCollider>()) {
    const Object& thing = box->object();
    const bool isZone = box->trigger && thing.layer == 0;
    if (isZone || thing.Get<MovingO>()) continue;  // moving things don't stay where their boxes are
    const glm::mat4 transform = thing.Matrix() * glm::translate(glm::mat4(1), box->center());
    const Bounds bounds = box->Bounds();
    occluders_.push_back(
        {&thing, glm::inverse(glm::scale(transform, box->size() / 2.0f)), bounds.low().z, bounds.high().z});
  }
  // `VisibleShare` finds the first coin ahead of the runner by binary search, which needs this
  // order.
  std::ranges::sort(coins_, {}, &glm::vec3::z);
}

bool VisibilityChecker::Hides(const Occluder& occluder, const glm::vec3& from, const glm::vec3& to) const {
  const glm::vec3 start(occluder.toBox * glm::vec4(from, 1)),
      direction = glm::vec3(occluder.toBox * glm::vec4(to, 1)) - start;
  float enters = 0, leaves = 1;
  for (int axis = 0; axis < 3; ++axis) {
    // Keeps a line parallel to a side from dividing by zero. If it starts at 0.5, the range is
    // about -1.5 to 0.5 million and spans the whole line; if it starts at 2, both numbers are
    // negative and the box is missed.
    const float speed = std::abs(direction[axis]) < 1e-6f ? 1e-6f : direction[axis];
    const float one = (-1 - start[axis]) / speed, other = (1 - start[axis]) / speed;
    enters = std::max(enters, std::min(one, other));
    leaves = std::min(leaves, std::max(one, other));
  }
  return enters < leaves;
}

float VisibilityChecker::VisibleShare(const Object& thing, const glm::vec3& runner) const {
  const CameraConfig& view = CharacterCamera::Instance()->currentCameraFollowPlayerConfig.NormalConfig;
  const glm::vec3 eye =
      glm::vec3(std::clamp(runner.x, view.CameraClamp.x, view.CameraClamp.y), runner.y, runner.z) + view.PositionOffset;
  const auto sunk = [&](float z) { return bend_ * std::pow((z - eye.z) / 100, 2.0f); };
  const auto isSeen = [&](const glm::vec3& point) {
    const float ahead = point.z - eye.z;
    if (ahead <= 0 || std::abs(point.x) > streetSide || std::abs(point.x - eye.x) > ahead * halfPicture) return false;
    // The line of sight is straight in the picture, in which the bend lowers everything ahead.
    const auto at = [&](float z) {
      // Both ends of the line stay put. With `bend_` 2 and a point 200 ahead, the point sinks by 8
      // and the middle by 2, so the line passes 2 - 8 / 2 = -2 from the straight one there.
      const float progress = (z - eye.z) / ahead;
      return glm::mix(eye, point, progress) + glm::vec3(0, sunk(z) - sunk(point.z) * progress, 0);
    };
    for (const Occluder& occluder : occluders_) {
      if (occluder.near > point.z || occluder.far < runner.z || occluder.thing->IsBelow(thing)) continue;
      // `Hides` takes straight lines only, so the curved one is replaced by its chord across the
      // box, with a unit to spare at both ends.
      const float from = std::max(occluder.near, eye.z), to = std::min(occluder.far, point.z);
      if (Hides(occluder, at(from - 1), at(to + 1))) return false;
    }
    const auto first = std::ranges::lower_bound(coins_, runner.z, {}, &glm::vec3::z);
    return std::none_of(first, coins_.end(), [&](const glm::vec3& coin) {
      return coin.z < point.z && glm::distance(at(coin.z), coin + glm::vec3(0, coinMiddle, 0)) < coinRadius;
    });
  };
  std::size_t seen = 0, all = 0;
  for (const MeshRenderer* part : thing.GetAllBelow<MeshRenderer>()) {
    if (!part->mesh() || part->object().name == "shadow") continue;
    const std::vector<Vertex>& vertices = part->mesh()->vertices;
    // 100 vertices give a step of 4 and so 25 points. Below 48 vertices, every one is checked.
    const std::size_t step = std::max<std::size_t>(vertices.size() / samples, 1);
    for (std::size_t i = 0; i < vertices.size(); i += step)
      ++all, seen += isSeen(part->object().ToWorld(vertices[i].position));
  }
  return all > 0 ? static_cast<float>(seen) / static_cast<float>(all) : 0;
}

}  // namespace play
