#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"

// Small components that fit a layout to the screen, or keep one object in step with another. The screen's height in
// units is Root's matter, and a cut-out that of BelowTopEdge.

namespace play {

class Grid;
class Widget;

/// Narrows the camera on its object to a column in the middle, as wide as a screen or a popup.
class UICameraScreenClipping : public Component {
 public:
  COMPONENT(UICameraScreenClipping)
  void CalculateClipping(bool popupSizedClip);
  void Started() override { CalculateClipping(false); }
};

/// Makes a background as high as the screen but for a margin.
class UIWidgetResizer : public Component {
 public:
  COMPONENT(UIWidgetResizer, anchorBackground)
  Ref<Widget> anchorBackground;
  void AdjustAnchorBackgroundToResolution();
  void Enabled() override { AdjustAnchorBackgroundToResolution(); }
};

/// Gives its object another scale on a tablet.
class UIScale : public Component {
 public:
  COMPONENT(UIScale, iPadSize)
  glm::vec2 iPadSize{390, 520};
  void Started() override;
};

/// Keeps its object where another one is.
class UIFollow : public Component {
 public:
  COMPONENT(UIFollow, target)
  Ref<Object> target;
  void LateStep() override;
};

/// Has a grid arrange its children again the next time that it is shown.
class AutoSetGrid : public Component {
 public:
  COMPONENT(AutoSetGrid, mgrid)
  OptionalRef<Grid> mgrid;
  void Disabled() override;
};

}  // namespace play
