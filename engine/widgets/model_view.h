#pragma once

#include "engine/widgets/widget.h"

namespace play {

/// Draws the meshes, skins, particles and trails below its object. Like any other widget, it covers what is behind it,
/// and is covered by what is in front of it.
class ModelView : public Widget {
 public:
  COMPONENT(ModelView, beside, order)
  OptionalRef<Widget> beside;  // the widget next to which it is drawn, unless `order` is 0
  int order = 0;               // 1, 2, …: directly in front of `beside`; -1, -2, …: directly behind it
};

}  // namespace play
