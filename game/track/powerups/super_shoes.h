#pragma once

#include "engine/core/event.h"
#include "game/track/powerups/i_character_attachment.h"

namespace play {

/// Shoes for high jumps. Until they are built they end as soon as they are put on.
class SuperShoes : public ICharacterAttachment {
 public:
  static SuperShoes& Instance();
  static constexpr bool isBuilt = false;  // nobody is promised any
  bool IsActive = false;
  void StopUse() { IsActive = false; }
  Event<> OnSwitchToSuperShoes, SuperShoesOnStop;

  Routine Begain() override { return {}; }
  bool ShouldPauseInFlypack() const override { return true; }
};

}  // namespace play
