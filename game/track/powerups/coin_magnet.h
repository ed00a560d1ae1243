#pragma once

#include "game/track/powerups/i_character_attachment.h"

namespace play {

/// Pulls coins to the runner. Until it is built he never holds one.
class CoinMagnet : public ICharacterAttachment {
 public:
  static CoinMagnet& Instance();
  static constexpr bool isBuilt = false;  // nobody is promised one
  bool IsActive = false;

  Routine Begain() override { return {}; }
  bool ShouldPauseInFlypack() const override { return false; }
};

}  // namespace play
