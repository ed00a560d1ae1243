#pragma once

#include <glm/vec2.hpp>

#include "engine/core/object.h"

namespace play {

class ScrollView;

/// Turns its object's children into a carousel: when the scroll view comes to rest, one of them is in the middle of it.
/// The ScrollView has to be on the same object, or on one above. When the carousel is first used, it replaces all
/// handlers of the view's `dragFinished`.
///
///   "view": { "Panel": { "clip": [0, 0, 720, 240] }, "ScrollView": { "movement": "Horizontal" }, "TouchArea": {},
///             "children": { "stamps": { "Grid": { "cell": [200, 0] }, "CenterOnChild": {} } } }
///
///   stamps->CenterOnTransform(stampInUse, true);
///   if (stamps->CenterOnClosestChildAtPosition(tap)) Choose(*stamps->centeredObject());
class CenterOnChild : public Component {
 public:
  COMPONENT(CenterOnChild)

  Object* centeredObject() const { return selected_.get(); }  // the last chosen child, even while it still moves
  void ClearCenterObject() { selected_ = nullptr; }

  void Recenter();  // chooses the child that the view's momentum would bring closest to the middle
  void CenterOnTransform(Object& target, bool instant);

  // Both choose a child, and return whether it was already the chosen one.
  bool CenterChild(int childNo);                                                // 0 is the last child
  bool CenterOnClosestChildAtPosition(const glm::vec2& clickPositionOnScreen);  // in pixels

  void Enabled() override { Recenter(); }

 protected:
  virtual void OnCenter(Object& /*child*/) {}  // Recenter has chosen this child, but the view hasn't moved yet

 private:
  bool FindView();
  bool Choose(Object& child);
  glm::vec2 OffsetToCenter(const Object& child) const;
  void SpringTo(const Object& child);
  void OnDragFinished();
  void OnHoldEnded();

  Ref<ScrollView> view_;
  Ref<Object> selected_;
  Ref<Object> settled_;  // the child that the last spring has brought to the middle
};

/// The same, but enabling it doesn't move the view.
class CenterOnChildXX : public CenterOnChild {
 public:
  COMPONENT(CenterOnChildXX)
  void Enabled() override {}
};

}  // namespace play
