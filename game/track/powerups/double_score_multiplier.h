#pragma once

#include "game/track/powerups/i_character_attachment.h"

namespace play {

/// Doubles the score multiplier for some time.
class DoubleScoreMultiplier : public ICharacterAttachment {
 public:
  static DoubleScoreMultiplier& Instance();

  Routine Begain() override;
  void Reset() override;
  bool ShouldPauseInFlypack() const override { return false; }
};

}  // namespace play
