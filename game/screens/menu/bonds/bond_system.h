#pragma once

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/motion/clip.h"
#include "game/progression/bonds/characters_entanglement_controller.h"

namespace play {

/// One character in the group picture of a bond, grey until the player owns the character. A tap closes the popup, and
/// the character screen then shows this character.
class BondAnimation : public Component {
 public:
  COMPONENT(BondAnimation, characterType, animClip, place)
  ACTIONS(BondAnimation, ShowPress)
  CharacterType characterType = CharacterType::courier;
  Asset<Clip> animClip;  // the character's pose
  Ref<Object> place;     // the parent of the figure

  void Load();
  void Unload();
  void ShowPress(bool down);
  void Clicked() override;

 private:
  void Appear(Object& skin) const;  // grey unless the player owns the runner

  Ref<Object> figure_;
};

/// The group picture of one bond, with a BondAnimation below it for each member.
class BondSystem : public Component {
 public:
  COMPONENT(BondSystem, entanglementAbility)
  EntanglementAbility entanglementAbility = EntanglementAbility::BoardBoost;

  void SetActive(bool active);  // true: loads the figures again; false: destroys them
};

}  // namespace play
