#pragma once

#include "engine/core/event.h"
#include "game/track/powerups/i_character_attachment.h"

namespace play {

class Object;

/// A raft under the runner's feet. It has no timer: it ends with the run, or in a mine car.
class Raft : public ICharacterAttachment {
 public:
  static Raft& Instance();
  void PrepareModel();  // before a run, by whoever can start a raft in it
  bool IsActive = false;
  Event<Object*> OnSwitchToRoft;  // he stands on this model now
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
