#pragma once

#include <glm/vec3.hpp>

#include "game/ui/ui_base_screen.h"

namespace play {

/// A finger that points at what the player should press next: "TutorialPanel". It lies over every screen and popup, and
/// so does the copy of the button that it points at.
class TutorialPanel : public UIBaseScreen {
 public:
  COMPONENT(TutorialPanel, mParent, mFinger)
  Ref<Object> mParent;  // holds the copy
  Ref<Object> mFinger;

  using UIBaseScreen::Show;
  void Ready();  // the finger is out of view
  /// Takes over the copy. The offset is in the world, the angle in degrees.
  void Show(Object& copy, const glm::vec3& offset, float angle);

  void LateStep() override;
  void Hide() override;

 private:
  void DropCopy();
  Ref<Object> _tutorialButton;
  Ref<Object> copiedIn_;  // the parent of what was copied, and where that stands in it
  glm::vec3 place_{0};
  glm::vec3 offset_{0};  // in units
};

}  // namespace play
