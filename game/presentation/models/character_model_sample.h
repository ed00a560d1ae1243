#pragma once

#include "engine/core/component.h"
#include "game/presentation/models/i_character_model.h"

namespace play {

/// A figure that is only to be looked at, one of many: without power-ups, shadow and menu animations.
class CharacterModelSample : public Component, public ICharacterModel {
 public:
  COMPONENT(CharacterModelSample, _boneHead, _boneRightHand, _boneHelmet)
  OptionalRef<Object> _boneHead, _boneRightHand, _boneHelmet;

  Object* BoneHead() const override { return _boneHead.get(); }
  Object* BoneHelmet() const override { return _boneHelmet.get(); }
  Object* BoneRightHand() const override { return _boneRightHand.get(); }
};

}  // namespace play
