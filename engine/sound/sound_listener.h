#pragma once

#include "engine/core/component.h"

namespace play {

/// The place from which the player hears all sources: the camera's object has it. If there are several, the one that
/// was enabled last counts. When that one is disabled, the place stays where it was.
class SoundListener : public Component {
 public:
  COMPONENT(SoundListener)

  /// The volume of the whole game: 0 silences everything, even without a listener.
  static float volume();
  static void SetVolume(float volume);

  void Enabled() override;
};

}  // namespace play
