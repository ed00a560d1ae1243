#pragma once

#include <glm/vec2.hpp>

#include "engine/core/object.h"

namespace play {

class ScrollView;

/// Makes a carousel of its object's children: one of them comes to rest in the middle of the scroll view on or above
/// that object. It takes over the view's `dragFinished`, dropping the handlers that were added before it was first
/// used.
///
///   "view": { "Panel": { "clip": [0, 0, 720, 240] }, "ScrollView": { "movement": "Horizontal" }, "TouchArea": {},
///             "children": { "stamps": { "Grid": { "cell": [200, 0] }, "CenterOnChild": {} } } }
///
///   stamps->CenterOnTransform(stampInUse, true);
///   if (stamps->CenterOnClosestChildAtPosition(tap)) Choose(*stamps->centeredObject());
class CenterOnChild : public Component {
 public:
  COMPONENT(CenterOnChild)

  Object* centeredObject() const { return selected_.get(); }  // the child last chosen, also while it is on its way
  void ClearCenterObject() { selected_ = nullptr; }

  void Recenter();  // on the child that is nearest to where the view's momentum would take it
  void CenterOnTransform(Object& target, bool instant);

  // Both return whether that child was the chosen one already.
  bool CenterChild(int childNo);                                                // counted from the last child
  bool CenterOnClosestChildAtPosition(const glm::vec2& clickPositionOnScreen);  // in pixels

  void Enabled() override { Recenter(); }

 protected:
  virtual void OnCenter(Object& /*child*/) {}  // the choice of Recenter, before it moves

 private:
  bool FindView();
  bool Choose(Object& child);
  glm::vec2 WayToMiddle(const Object& child) const;
  void SpringTo(const Object& child);
  void OnDragFinished();
  void OnHoldEnded();

  Ref<ScrollView> view_;
  Ref<Object> selected_;
  Ref<Object> settled_;  // on which the last spring came to rest
};

/// The same, but it stays where it is when it is switched on.
class CenterOnChildXX : public CenterOnChild {
 public:
  COMPONENT(CenterOnChildXX)
  void Enabled() override {}
};

}  // namespace play
