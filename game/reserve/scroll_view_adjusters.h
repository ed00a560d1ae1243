#pragma once

#include <glm/vec4.hpp>
#include <vector>

#include "engine/widgets/lists/scroll_view.h"

namespace play {

/// A scroll view that is enabled only during a drag, so it neither glides on nor springs back. RefreshUI moves the rows
/// that have left the view at the top to the end of the list. Rows 0, 4, 8 and 12 have to be headers.
class ScrollViewOptimize : public ScrollView {
 public:
  COMPONENT(ScrollViewOptimize, tipHeight, cellHeight, initCount, children)
  int tipHeight = 110, cellHeight = 100;  // the height of a header, and of any other row
  int initCount = 10;                     // rows below the first visible one
  std::vector<Ref<Object>> children;      // the rows, from the top

  void RefreshUI();
  void Started() override;

 private:
  void OnDragStart() { SetEnabled(true); }
  void OnDragFinished() { SetEnabled(false); }

  int lastStart_ = 0;  // the first visible row at the last refresh
  float originPanelY_ = 0;
};

/// Aligns the vertical scroll view on its object to whole pixels.
class ScrollPanelPixelPerfect : public Component {
 public:
  COMPONENT(ScrollPanelPixelPerfect)
  void Step() override;
};

/// Makes a vertical list fill the height that the fixed parts of a screen leave.
class ScrollViewHeightResizer : public Component {
 public:
  COMPONENT(ScrollViewHeightResizer, scrollBar, scrollCollider, scrollPanel, grid, Height, centerOffset, addTopCollider,
            addBottomCollider, rearrange)
  OptionalRef<Bar> scrollBar;
  OptionalRef<Object> scrollCollider;  // its TouchArea gets the list's height
  OptionalRef<Panel> scrollPanel;
  OptionalRef<Object> grid;
  float Height = 0;                                        // of the fixed parts
  float centerOffset = 0;                                  // of the touch area, from the middle of the screen
  bool addTopCollider = false, addBottomCollider = false;  // adds areas above and below that block touches
  bool rearrange = false;                                  // rearranges the list in the next frame

  void RearrangeWidgets();
  glm::vec4 clipping();  // the visible area of the panel: centre, width, height
  glm::vec3 scrollPanelPosition();

  void Started() override;
  void Step() override;

 private:
  void AddBlocker(const char* name, float low, float high, float width);

  bool isCalculated_ = false;
};

}  // namespace play
