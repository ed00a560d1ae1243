#pragma once

#include "engine/core/component.h"

namespace play {

/// Muffles the sources on its object, as if they were heard through a door, unless they bypass it.
class LowPass : public Component {
 public:
  COMPONENT(LowPass, cutoff)
  float cutoff = 800;  // Hz; higher frequencies are muffled
};

}  // namespace play
