#pragma once

#include <glm/vec4.hpp>
#include <vector>

#include "engine/widgets/lists/scroll_view.h"

namespace play {

/// A scroll view that works only while it is dragged, so it neither glides nor springs back. It can move the rows that
/// have left at the top to the end, in a list whose rows 0, 4, 8 and 12 are headers.
class ScrollViewOptimize : public ScrollView {
 public:
  COMPONENT(ScrollViewOptimize, tipHeight, cellHeight, initCount, children)
  int tipHeight = 110, cellHeight = 100;  // of a header, of any other row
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

/// Holds the vertical scroll view on its object on whole pixels.
class ScrollPanelPixelPerfect : public Component {
 public:
  COMPONENT(ScrollPanelPixelPerfect)
  void Step() override;
};

/// Makes a vertical list as high as the screen without its fixed parts.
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
  bool addTopCollider = false, addBottomCollider = false;  // areas that swallow touches above and below it
  bool rearrange = false;                                  // in the next frame

  void RearrangeWidgets();
  glm::vec4 clipping();  // of the panel: centre, width, height
  glm::vec3 scrollPanelPosition();

  void Started() override;
  void Step() override;

 private:
  void AddBlocker(const char* name, float low, float high, float width);

  bool isCalculated_ = false;
};

}  // namespace play
