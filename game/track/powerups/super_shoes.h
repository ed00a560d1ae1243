#pragma once

#include "engine/core/event.h"
#include "game/track/powerups/i_character_attachment.h"

namespace play {

/// The power-up for high jumps. LongMagnet has the effects of the shoes.
class SuperShoes : public ICharacterAttachment {
 public:
  static SuperShoes& Instance();
  bool IsActive = false;
  void StopUse();  // takes the shoes off, without an event or a sound
  Event<> OnSwitchToSuperShoes, SuperShoesOnStop;

  Routine Begain() override;
  void Pause() override;
  void Resume() override;
  bool ShouldPauseInFlypack() const override { return true; }
};

}  // namespace play
