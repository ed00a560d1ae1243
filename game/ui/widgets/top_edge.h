#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"
#include "engine/widgets/rectangle.h"

// What is at the upper edge of a screen, from top to bottom: a banner or the display's cut-out, the row with the purse
// and the back button, and titles. Notices cover none of these.

namespace play {

class Root;

/// The height that a banner or a cut-out takes from the top of the screen, in units.
float TopInset(const Root& root);

/// Stretches a widget over the part of the screen that is below a banner or a cut-out, and adapts it when they appear
/// or disappear. All screens and popups are inside such a widget, so they don't have to allow for this.
class BelowTopEdge : public Component {
 public:
  COMPONENT(BelowTopEdge, shrinks)
  bool shrinks = false;  // its content needs the whole design height, and is drawn smaller if there is less

  void Created() override { Fit(); }
  void Enabled() override { Fit(); }
  void Step() override { Fit(); }

 private:
  void Fit();
};

/// Marks a widget that no notice may cover: a title, or a button in a place where notices appear.
class Headline : public Component {
 public:
  COMPONENT(Headline)
  void Enabled() override;
  void Disabled() override;
};

/// Marks where the middle of notices is, on a screen that has no room for them at its upper edge.
class NoticeSpot : public Component {
 public:
  COMPONENT(NoticeSpot)
};

/// Where a notice of this size is shown, in the root's space. During a run, it is between the pause button and the
/// score, unless a popup's title or purse is there. Otherwise, it is at the screen's NoticeSpot. Without a NoticeSpot,
/// it is a little larger, in the middle below the row of the purse and below any title there.
Rectangle NoticeRectangle(const Root& root, glm::vec2 size);

/// For messages about the run, between the pause button and the score. Only the most urgent one is visible, and notices
/// wait until there is none.
class BesidePause : public Component {
 public:
  COMPONENT(BesidePause, urgency)
  int urgency = 0;

  static bool IsTaken();  // there is such a message, and the run isn't paused

  void Enabled() override;
  void Disabled() override;
  void LateStep() override;

 private:
  bool hidden_ = false;
};

}  // namespace play
