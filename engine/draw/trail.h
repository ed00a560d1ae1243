#pragma once

#include <optional>
#include <vector>

#include "engine/draw/renderer.h"
#include "engine/motion/gradient.h"
#include "engine/motion/key_curve.h"

namespace play {

class Mesh;

/// A band that an object leaves behind it. When it is enabled, it begins at the object.
class Trail : public Renderer {
 public:
  COMPONENT(Trail, time, width, colors)
  float time = 0.5f;  // seconds until it has faded
  KeyCurve width;     // from its newest end (0) to its oldest (1); empty: 1
  Gradient colors;
  std::optional<float> maxSlope;  // how steeply it may lead down to a falling object

  void Clear();

  play::Bounds Bounds() const override;
  void Draw(Painter& painter) const override;
  bool hasDynamicBounds() const override { return true; }

  void Enabled() override;
  void Disabled() override;

 private:
  friend class ParticleUpdater;
  void Advance(float seconds);
  struct Point {
    glm::vec3 position;
    float age;
  };
  std::vector<Point> points_;  // the newest last
  mutable std::shared_ptr<Mesh> band_;
};

}  // namespace play
