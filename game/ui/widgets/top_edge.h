#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"
#include "engine/widgets/rectangle.h"

// Who owns the upper edge of a screen, from top to bottom: a banner or the display's cut-out, the purse's row with the
// back button, titles. Notices keep clear of all of them.

namespace play {

class Root;

/// What a banner or a cut-out takes from the top of the screen, in units.
float TopEdge(const Root& root);

/// Stretches a widget over what is left of the screen below a banner or a cut-out, as they come and go. All screens and
/// popups stand in one, so none has to think of it.
class BelowTopEdge : public Component {
 public:
  COMPONENT(BelowTopEdge, shrinks)
  bool shrinks = false;  // what it holds needs the whole design height, and is drawn smaller where less is left

  void Created() override { Fit(); }
  void Enabled() override { Fit(); }
  void Step() override { Fit(); }

 private:
  void Fit();
};

/// Marks what no notice may cover: a title, or a button that would lie below one.
class Headline : public Component {
 public:
  COMPONENT(Headline)
  void Enabled() override;
  void Disabled() override;
};

/// The middle of notices on a screen whose upper edge has no room for them.
class NoticeSpot : public Component {
 public:
  COMPONENT(NoticeSpot)
};

/// Where a notice of that size is shown, in the root's space. In a run: between the pause button and the score, unless
/// a popup's title is there. Elsewhere: at the screen's NoticeSpot, or a little larger in the middle below the purse's
/// row, and below a title that stands there.
Rectangle PlaceOfNotice(const Root& root, glm::vec2 size);

/// For the run's own messages between the pause button and the score: only the most urgent one is seen, and notices
/// wait.
class BesidePause : public Component {
 public:
  COMPONENT(BesidePause, urgency)
  int urgency = 0;

  static bool IsTaken();  // in a run that isn't paused

  void Enabled() override;
  void Disabled() override;
  void LateStep() override;

 private:
  bool hidden_ = false;
};

}  // namespace play
