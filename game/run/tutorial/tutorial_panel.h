#pragma once

#include <glm/vec3.hpp>

#include "game/ui/ui_base_screen.h"

namespace play {

/// The screen "TutorialPanel": a finger that points at the button which the player should press next. The finger and a
/// copy of that button are in front of all other screens and popups.
class TutorialPanel : public UIBaseScreen {
 public:
  COMPONENT(TutorialPanel, mParent, mFinger)
  Ref<Object> mParent;  // the parent of the copy
  Ref<Object> mFinger;

  using UIBaseScreen::Show;
  void Ready();  // moves the finger out of view
  /// Points at `copy`, which belongs to the panel from then on. `offset` is the finger's distance from it, in the
  /// world; `angle` is in degrees.
  void Show(Object& copy, const glm::vec3& offset, float angle);

  void LateStep() override;
  void Hide() override;

 private:
  void DropCopy();
  Ref<Object> _tutorialButton;
  Ref<Object> originalParent_;     // the parent of the original button …
  glm::vec3 originalPosition_{0};  // … and the button's position in it
  glm::vec3 offset_{0};            // of the finger, in the panel's units
};

}  // namespace play
