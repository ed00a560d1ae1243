#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"

// Small components that fit a layout to the screen, or make one object follow another. The screen's height in units is
// set by Root, and BelowTopEdge allows for a cut-out.

namespace play {

class Grid;
class Widget;

/// Narrows the view of the camera on its object to a column in the middle, as wide as a screen's or a popup's content.
class UICameraScreenClipping : public Component {
 public:
  COMPONENT(UICameraScreenClipping)
  void CalculateClipping(bool popupSizedClip);
  void Started() override { CalculateClipping(false); }
};

/// Makes a background as high as the screen, less a margin.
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

/// Keeps its object at the position of another one.
class UIFollow : public Component {
 public:
  COMPONENT(UIFollow, target)
  Ref<Object> target;
  void LateStep() override;
};

/// Makes a grid arrange its children again the next time that it is shown.
class AutoSetGrid : public Component {
 public:
  COMPONENT(AutoSetGrid, mgrid)
  OptionalRef<Grid> mgrid;
  void Disabled() override;
};

}  // namespace play
