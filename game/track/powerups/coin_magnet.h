#pragma once

#include "game/track/powerups/i_character_attachment.h"

namespace play {

/// The power-up that pulls coins to the runner, even in a flight or in a mine car. HandMagnet does the pulling.
class CoinMagnet : public ICharacterAttachment {
 public:
  static CoinMagnet& Instance();
  bool IsActive = false;
  void CheckMagentMineCarEnd(bool isInGame);  // after a ride in the mine car: puts the magnet back in the runner's hand

  Routine Begain() override;
  bool ShouldPauseInFlypack() const override { return false; }
};

}  // namespace play
