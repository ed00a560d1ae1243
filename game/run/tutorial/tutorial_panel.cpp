/*
 * Points a finger at a copy of a button. Show takes the copy over, LateStep keeps it and the
 * finger at the original's place, and DropCopy destroys it before the next one or when the panel
 * hides.
 */
#include "game/run/tutorial/tutorial_panel.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(TutorialPanel)

void TutorialPanel::Ready() {
  DropCopy();
  mFinger->SetPosition({10, 10, 10});
}

void TutorialPanel::Show(Object& copy, const glm::vec3& offset, float angle) {
  DropCopy();
  _tutorialButton = copy;
  // Must be read before SetParent moves the copy away from the original's parent.
  originalParent_ = copy.parent();
  originalPosition_ = copy.localPosition();
  copy.SetParent(mParent.get(), true);
  copy.SetLocalPosition({copy.localPosition().x, copy.localPosition().y, 0});
  copy.SetLocalScale(glm::vec3(1));
  // Stored without the panel's scale, which LateStep multiplies in again: 2 at a scale of 0.5 is
  // kept as 4.
  offset_ = offset / object().scale();
  mFinger->SetLocalAngles({0, 0, angle});
}

/// Follows the original button, because the window may change its size.
void TutorialPanel::LateStep() {
  if (!_tutorialButton) return;
  if (originalParent_)
    _tutorialButton->SetPosition(
        {glm::vec2(originalParent_->ToWorld(originalPosition_)), _tutorialButton->position().z});
  mFinger->SetPosition(_tutorialButton->position() + offset_ * object().scale());
}

void TutorialPanel::Hide() {
  DropCopy();
  UIBaseScreen::Hide();
}

void TutorialPanel::DropCopy() {
  if (_tutorialButton) Destroy(_tutorialButton);
  _tutorialButton = nullptr;
}

}  // namespace play
