#pragma once

#include "engine/core/component.h"
#include "engine/widgets/rectangle.h"

namespace play {

class ScrollView;

/// Sections of any height, one below the other, that scroll within this object's widget: kit/Page. Each child of
/// `sections` has a widget that gives its height; an inactive one takes no room. On a tablet all of it is larger.
class Page : public Component {
 public:
  COMPONENT(Page, view, sections, end, gap)
  Ref<ScrollView> view;
  Ref<Object> sections;
  Ref<Object> end;  // marks how far it scrolls
  float gap = 12;

  void Arrange();  // after a section has been switched on or off
  // The section comes to stand at the top, also one near the end.
  void JumpTo(const Object& section);
  void ScrollTo(const Object& section);
  void JumpToTop();
  void ShowWhole(const Object& section);  // moves no further than that takes

  void Created() override;
  void Enabled() override;
  void Step() override;

 private:
  void FillWidth();
  void FitView();
  glm::vec2 MakeWayTo(float top);

  glm::vec4 margins_{0};  // as the layout has them
  Rectangle fitted_;
  float bottom_ = 0;  // of the last section
};

}  // namespace play
