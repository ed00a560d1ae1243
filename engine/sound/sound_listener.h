#pragma once

#include "engine/core/component.h"

namespace play {

/// Hears the sources from its object's place; it sits on a camera's object. Of several the last one switched on counts,
/// and with none the place stays where the last one was.
class SoundListener : public Component {
 public:
  COMPONENT(SoundListener)

  /// The master switch: 0 silences everything. It holds for all listeners and without one.
  static float volume();
  static void SetVolume(float volume);

  void Enabled() override;
};

}  // namespace play
