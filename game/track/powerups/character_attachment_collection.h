#pragma once

#include <vector>

#include "game/track/powerups/helmet.h"

namespace play {

/// The power-ups that are running. This class starts, steps, pauses and ends them. Each power-up knows what it does,
/// and for how long.
class CharacterAttachmentCollection {
 public:
  static CharacterAttachmentCollection& Instance();
  void Add(ICharacterAttachment& powerup);                          // starts it, or restarts it if it is running
  bool IsActive(const ICharacterAttachment& powerup) const;         // true until the Update in which it ends
  const ICharacterAttachment* Find(const ActiveProp& timer) const;  // the power-up with this timer, or null
  void Update();                                                    // called every frame

  void Pause();
  void PauseInFlypackMode();  // only power-ups that need the track
  void Resume();              // all of them
  void Reset();               // removes all at once; their routines don't run to the end

  // These take effect in the next Update. A paused power-up ends after it has been resumed.
  void Stop() { End(StopFlag::STOP); }
  void StopWithNoEnding() { End(StopFlag::STOP_NO_ENDING); }
  void StopWithNoEndinginMineCar();  // only power-ups that need the track

 private:
  void End(StopFlag how);
  std::vector<ICharacterAttachment*> powerups_;  // in the order in which they were started
  std::vector<ICharacterAttachment*> endedPowerups_;
};

}  // namespace play
