#pragma once

#include "game/track/powerups/i_character_attachment.h"

namespace play {

/// The power-up that pulls coins to the runner, also in a flight and in a mine car. HandMagnet does the pulling.
class CoinMagnet : public ICharacterAttachment {
 public:
  static CoinMagnet& Instance();
  bool IsActive = false;
  void CheckMagentMineCarEnd(bool isInGame);  // he has left the car, and takes the magnet into his hand again

  Routine Begain() override;
  bool ShouldPauseInFlypack() const override { return false; }
};

}  // namespace play
