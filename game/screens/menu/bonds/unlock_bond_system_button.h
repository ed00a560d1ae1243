#pragma once

#include <glm/vec4.hpp>
#include <vector>

#include "engine/core/component.h"

namespace play {

class Label;
class Sprite;

/// The way from the character screen to the bonds, locked until the player has the level for them.
class UnlockBondSystemButton : public Component {
 public:
  COMPONENT(UnlockBondSystemButton, Spr, locktext, unlocktext, tutorialRoot, finger, Colors)
  Ref<Sprite> Spr;
  Ref<Label> locktext;
  Ref<Object> unlocktext;
  Ref<Object> tutorialRoot, finger;  // points at it on the first visit
  std::vector<glm::vec4> Colors;     // of the sprite: locked, unlocked

  void freshButton();
  void Clicked() override;
};

}  // namespace play
