#pragma once

#include "engine/core/event.h"
#include "game/track/powerups/i_character_attachment.h"

namespace play {

class Object;

/// The board that takes one crash for the runner. Until it is built it ends as soon as it is taken out.
class Helmet : public ICharacterAttachment {
 public:
  static Helmet& Instance();
  bool IsActive = false;               // takes the next crash
  bool useSpeed = false;               // it is a fast one
  bool isAllowed = false;              // in this run
  float WaitForParticlesDelay = 0.5f;  // seconds
  void HardReset() {
    IsActive = false;
    isAllowed = true;
  }
  Event<> OnJumpFromWater;          // it broke on a fall into water
  Event<Object*> OnSwitchToHelmet;  // he stands on this model now
  Event<> OnRun;                    // he runs on, without it
  Event<> OnStartHelmet, OnPauseHelmet, OnResumeHelmet, OnEndHelmet, OnHardReset;

  Routine Begain() override { return {}; }
  bool ShouldPauseInFlypack() const override { return true; }
};

}  // namespace play
