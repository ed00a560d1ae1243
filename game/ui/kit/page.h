#pragma once

#include "engine/core/component.h"
#include "engine/widgets/rectangle.h"

namespace play {

class ScrollView;

/// A column of sections of any height, which scrolls within this object's widget (template kit/Page). Each child of
/// `sections` is a section, and its widget says how high it is. Inactive sections take no room. On a tablet, the whole
/// page is larger.
class Page : public Component {
 public:
  COMPONENT(Page, view, sections, end, gap)
  Ref<ScrollView> view;
  Ref<Object> sections;
  Ref<Object> end;  // marks how far the page can scroll
  float gap = 12;

  void Arrange();  // call it after you have switched a section on or off
  // Both bring the section to the top of the view, even if it is near the end of the page.
  void JumpTo(const Object& section);
  void ScrollTo(const Object& section);
  void JumpToTop();
  void ScrollIntoView(const Object& section);  // scrolls just far enough to show all of it

  void Created() override;
  void Enabled() override;
  void Step() override;

 private:
  void FillWidth();
  void FitView();
  glm::vec2 PrepareScrollTo(float top);

  glm::vec4 margins_{0};  // the widget's distances to the edges in the layout
  Rectangle fitted_;
  float bottom_ = 0;  // the lower end of the last section
};

}  // namespace play
