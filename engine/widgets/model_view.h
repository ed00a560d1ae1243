#pragma once

#include "engine/widgets/widget.h"

namespace play {

/// Draws the meshes, skins, particles and trails below its object at its own place between the widgets.
class ModelView : public Widget {
 public:
  COMPONENT(ModelView, beside, order)
  OptionalRef<Widget> beside;  // with an `order`: directly in front of this one (1, 2, …) or behind it (-1, -2, …)
  int order = 0;
};

}  // namespace play
