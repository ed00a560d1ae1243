#pragma once

#include "engine/core/component.h"

namespace play {

/// The player hears all sources from this object's position, which is the camera's. If there are several listeners, the
/// one that was enabled last counts. When that one is disabled, sources are still heard from its last position.
class SoundListener : public Component {
 public:
  COMPONENT(SoundListener)

  /// The volume of the whole game: 0 silences everything, even without a listener.
  static float volume();
  static void SetVolume(float volume);

  void Enabled() override;
};

}  // namespace play
