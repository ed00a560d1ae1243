#pragma once

#include "engine/core/event.h"
#include "game/track/powerups/i_character_attachment.h"

namespace play {

class Object;

/// A raft under the runner's feet. It has no timer: the ride ends with the run, or in a mine car.
class Raft : public ICharacterAttachment {
 public:
  static Raft& Instance();
  void PrepareModel();  // called before a run, by the pickups that start a ride
  bool IsActive = false;
  Event<Object*> OnSwitchToRoft;  // the runner stands on this model now
  Event<> _OnEndRaft;

  Routine Begain() override;
  void Reset() override;
  void Pause() override;
  void Resume() override;
  bool ShouldPauseInFlypack() const override { return true; }

 private:
  Ref<Object> raft_;  // switched off between rides
};

}  // namespace play
