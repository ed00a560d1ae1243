#pragma once

#include "engine/core/component.h"
#include "game/presentation/models/i_character_model.h"

namespace play {

/// A simple figure for screens that show many of them. It has no power-ups, shadow or menu animations.
class CharacterModelSample : public Component, public ICharacterModel {
 public:
  COMPONENT(CharacterModelSample, _boneHead, _boneRightHand, _boneHelmet)
  OptionalRef<Object> _boneHead, _boneRightHand, _boneHelmet;

  Object* BoneHead() const override { return _boneHead.get(); }
  Object* BoneHelmet() const override { return _boneHelmet.get(); }
  Object* BoneRightHand() const override { return _boneRightHand.get(); }
};

}  // namespace play
