#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"
#include "engine/widgets/reference_rectangle.h"

namespace play {

/// Places its object relative to a side or corner of the nearest widget above it in the tree, or of the screen if there
/// is none. It does this when it is enabled, and again when that widget's rectangle or a field of the anchor changes.
/// In between, code, tweens and lists may move the object. Layouts write "position": ["bottom", 140, 74].
class Anchor : public Component {
 public:
  COMPONENT(Anchor, side, offset)
  Side side = Side::Middle;
  glm::vec2 offset{0};  // to the right and up

  void Place();  // at once

  void Created() override { Place(); }  // already here, so that every component's Enabled finds it in place
  void Enabled() override { Place(); }

 private:
  friend class ZOrder;
  void PlaceRelativeTo(const ReferenceRectangle& reference);
  void Update(const ReferenceRectangle& reference);  // places the object again if something has changed
  Rectangle lastReference_;
  Side lastSide_ = Side::Middle;
  glm::vec2 lastOffset_{0};
};

}  // namespace play
