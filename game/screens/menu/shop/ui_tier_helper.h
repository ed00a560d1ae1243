#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/component.h"
#include "game/data/prop_type.h"

namespace play {

class Label;
class Sprite;

/// A power-up's row of tiers, with its duration at the current tier.
class UITierHelper : public Component {
 public:
  COMPONENT(UITierHelper, lengthLbl)
  Ref<Label> lengthLbl;

  void SetupTiers(PropType type);  // once
  void ResetTiers();               // when the player's tier may have changed

 private:
  Sprite& MakeSprite(const std::string& name, int kind, int depth, float x);

  PropType type_ = PropType::_notset;
  std::vector<Ref<Sprite>> activeSlots_;
  Ref<Sprite> curSlot_;  // marks the last tier that the player has reached
  glm::vec3 offset_{0};  // from `curSlot_` to the label
};

}  // namespace play
