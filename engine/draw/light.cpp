#include "engine/draw/light.h"

#include <algorithm>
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

const Light& Light::For(const Component& camera) {
  static const Light none;
  if (const Light* own = camera.Get<Light>(); own && own->Running()) return *own;
  for (auto light = lights->rbegin(); light != lights->rend(); ++light)
    if (!(*light)->Get<Camera>()) return **light;
  return none;
}

DEFINE(Light)

}  // namespace play
