#pragma once

#include <glm/vec4.hpp>
#include <vector>

#include "engine/core/component.h"

namespace play {

class Label;
class Sprite;

/// The character screen's button to the bonds, locked until the player has reached the level for them.
class UnlockBondSystemButton : public Component {
 public:
  COMPONENT(UnlockBondSystemButton, Spr, locktext, unlocktext, tutorialRoot, finger, Colors)
  Ref<Sprite> Spr;
  Ref<Label> locktext;
  Ref<Object> unlocktext;
  Ref<Object> tutorialRoot, finger;  // a finger that points at the button, once
  std::vector<glm::vec4> Colors;     // of the sprite: locked, unlocked

  void freshButton();
  void Clicked() override;
};

}  // namespace play
