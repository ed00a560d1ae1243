#pragma once

#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "engine/core/event.h"

namespace play {

class CharacterModel;

/// Where in the interface a figure stands.
ENUMERATION(ScaleAnchorType,
  CharacterAnchor = 0, GameOverAnchor, TutorialPupupAnchor, CelebrationPopupAnchor, BondSystemAnchor, LevelupAnchor,
  TeamworkAnchor)

/// Places and tilts a figure in the interface so that it looks right on a screen of any height.
class CharacterScaler : public Component {
 public:
  COMPONENT(CharacterScaler, anchorType_, lookAtCamera)
  ScaleAnchorType anchorType_ = ScaleAnchorType::CharacterAnchor;
  bool lookAtCamera = false;  // tilts the figure again in the next frame
  void Started() override;
  void Step() override;

 private:
  void Tilt();
};

/// Reports touches on a figure's right hand.
class RightHandCollider : public Component {
 public:
  COMPONENT(RightHandCollider, characterModel_)
  Ref<CharacterModel> characterModel_;
  Event<> OnHi5Pressed, OnHi5Released;
  void Enable();  // it is inactive until this is called
  void Created() override;
  void Pressed(bool down) override;
};

}  // namespace play
