/*
 * Keeps a list of the enabled lights and chooses one for each camera. Enabled and Disabled
 * maintain the list, whose pointers own nothing, and For searches it from the end.
 */
#include "engine/draw/light.h"

#include <algorithm>
#include <glm/common.hpp>
#include <vector>

#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/draw/camera.h"

namespace play {

namespace {

Global<std::vector<Light*>> lights;  // the enabled ones, the latest last

}  // namespace

void Light::Enabled() { lights->push_back(this); }
void Light::Disabled() { std::erase(*lights, this); }

// `progress` isn't clamped, so values outside 0 to 1 go beyond the two lights.
void Light::SetToMix(const Light& from, const Light& to, float progress) {
  direction = glm::mix(from.direction, to.direction, progress);
  for (std::size_t i = 0; i < ramp.size(); ++i) ramp[i] = glm::mix(from.ramp[i], to.ramp[i], progress);
  crease = glm::mix(from.crease, to.crease, progress);
  fog = glm::mix(from.fog, to.fog, progress);
  zenith = glm::mix(from.zenith, to.zenith, progress);
}

const Light& Light::For(const Component& camera) {
  // Stands in with the default values when no light fits; being static, it can be returned by
  // reference.
  static const Light none;
  // If the camera's own Light is disabled, the search goes on among the shared ones.
  if (const Light* own = camera.Get<Light>(); own && own->Running()) return *own;
  for (auto light = lights->rbegin(); light != lights->rend(); ++light)
    if (!(*light)->Get<Camera>()) return **light;
  return none;
}

DEFINE(Light)

}  // namespace play
