/*
 * Records where an object has been and draws the path as a strip that faces the camera. Between
 * Enabled and Disabled the trail is registered with particleUpdater. Advance ages the stored
 * points, drops the expired ones and appends the object's current position. Draw rebuilds the mesh
 * from these points at every call, and Bounds encloses the same points.
 */
#include "engine/draw/trail.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/draw/mesh.h"
#include "engine/draw/painter.h"
#include "engine/draw/particle_updater.h"

namespace play {

void Trail::Enabled() {
  Renderer::Enabled();
  particleUpdater->Add(*this);
  constexpr float framesPerSecond = 120;  // on a faster display, the list has to grow
  points_.reserve(static_cast<std::size_t>(std::max(time, 0.0f) * framesPerSecond) + 2);
  Clear();
}
void Trail::Disabled() {
  Renderer::Disabled();
  particleUpdater->Remove(*this);
}

void Trail::Clear() { points_.clear(); }

void Trail::Advance(float seconds) {
  // While no time passes, nothing is added, or a pause would pile up points in one place. An empty
  // list still gets its first point.
  if (!(seconds > 0) && !points_.empty()) return;
  for (Point& point : points_) point.age += seconds;
  std::erase_if(points_, [&](const Point& point) { return point.age > time; });
  const glm::vec3 newest = object().position();
  // A point may be at most maxSlope times its horizontal distance above the object: with a slope
  // of 0.5, 4 units away and the object at height 2, it is lowered to 4.
  for (auto& [position, age] : points_)
    if (maxSlope)
      position.y =
          std::min(position.y, newest.y + *maxSlope * std::hypot(position.x - newest.x, position.z - newest.z));
  points_.push_back({newest, 0});
}

Bounds Trail::Bounds() const {
  play::Bounds bounds;
  for (const Point& point : points_) bounds.Grow(point.position);
  float widest = 1;
  for (const KeyCurve::Key& key : width.keys()) widest = std::max(widest, key.value);
  bounds.extent += bounds.empty() ? 0 : widest / 2;
  return bounds;
}

/// The band turns its flat side to the camera.
void Trail::Draw(Painter& painter) const {
  const Material* material = MaterialOf(0);
  if (points_.size() < 2 || !material) return;
  if (!band_) band_ = std::make_shared<Mesh>();
  band_->vertices.clear();
  band_->indices.clear();
  // Vertices are relative to the newest point, and the transform holds that point relative to the
  // eye.
  const glm::vec3 origin = points_.back().position;
  for (std::size_t i = points_.size(); i-- > 0;) {
    const glm::vec3 at = points_[i].position;
    const glm::vec3 along = points_[std::min(i + 1, points_.size() - 1)].position - points_[i > 0 ? i - 1 : 0].position;
    const glm::vec3 across = glm::cross(along, at - painter.eye());
    const float length = glm::length(across), progress = std::clamp(points_[i].age / std::max(time, 1e-4f), 0.0f, 1.0f);
    // When the band points straight at the eye or neighbouring points coincide, there is no
    // sideways direction, and a width of 0 avoids a division by zero.
    const glm::vec3 half = length > 0 ? across * ((width.empty() ? 1 : width(progress)) / 2 / length) : glm::vec3(0);
    for (const int side : {-1, 1}) {
      Vertex vertex;
      vertex.position = at - origin + half * static_cast<float>(side);
      vertex.uv = glm::u16vec2(progress * 65535, side > 0 ? 0 : 65535);
      vertex.color = glm::u8vec4(glm::clamp(colors(progress), 0.0f, 1.0f) * 255.0f + 0.5f);
      band_->vertices.push_back(vertex);
    }
  }
  // Two vertices for each point, so 3 points give 2 quads, or 12 indices.
  for (std::size_t i = 0; i + 3 < band_->vertices.size(); i += 2)
    for (const int index : {0, 1, 3, 0, 3, 2}) band_->indices.push_back(static_cast<std::uint16_t>(i + index));
  band_->parts = {{0, static_cast<int>(band_->indices.size())}};
  band_->Apply();
  glm::mat4 transform(1);
  transform[3] = glm::vec4(origin - painter.eye(), 1);
  painter.Add(*band_, 0, *material, transform, Bounds());
}

DEFINE(Trail)

}  // namespace play
