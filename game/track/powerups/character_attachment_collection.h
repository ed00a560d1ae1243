#pragma once

#include <vector>

#include "game/track/powerups/helmet.h"

namespace play {

/// The power-ups that are running. What they do and how long is theirs; here they are begun, stepped, held and ended.
class CharacterAttachmentCollection {
 public:
  static CharacterAttachmentCollection& Instance();
  void Add(ICharacterAttachment& modifier);                         // begins it, also anew
  bool IsActive(const ICharacterAttachment& modifier) const;        // up to the frame in which it has ended
  const ICharacterAttachment* Find(const ActiveProp& timer) const;  // which of them the timer belongs to; null if none
  void Update();                                                    // each frame

  void Pause();
  void PauseInFlypackMode();  // those that need the track
  void Resume();              // all
  void Reset();               // forgets all as they are

  // Each takes effect in the next Update; what is held ends once it goes on.
  void Stop() { End(StopFlag::STOP); }
  void StopWithNoEnding() { End(StopFlag::STOP_NO_ENDING); }
  void StopWithNoEndinginMineCar();  // those that need the track

 private:
  void End(StopFlag how);
  std::vector<ICharacterAttachment*> modifiers_;  // in the order in which they were begun
  std::vector<ICharacterAttachment*> deadModifiers_;
};

}  // namespace play
