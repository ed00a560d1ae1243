#pragma once

#include "engine/core/event.h"
#include "game/track/powerups/i_character_attachment.h"

namespace play {

class Object;

/// Carries the runner over water. Until it is built he never steps on one.
class Raft : public ICharacterAttachment {
 public:
  static Raft& Instance();
  bool IsActive = false;
  Event<Object*> OnSwitchToRoft;  // he stands on this model now
  Event<> _OnEndRaft;

  Routine Begain() override { return {}; }
  bool ShouldPauseInFlypack() const override { return true; }
};

/// A stretch of water on which the runner glides on a small board. Events of all of them, with the lane.
struct WaterBoard {
  static Event<int>& GetOnWaterBoard();
  static Event<int>& GetOffWaterBoard();
};

}  // namespace play
