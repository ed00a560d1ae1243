#pragma once

#include "engine/core/component.h"

namespace play {

class ClipPlayer;
class Renderer;

/// The glow around a pickup, seen as long as the pickup is.
class Glow : public Component {
 public:
  COMPONENT(Glow, meshRenderer, anim)
  OptionalRef<Renderer> meshRenderer;  // both are looked for below the glow
  OptionalRef<ClipPlayer> anim;
  void SetVisible(bool visible);

  void Created() override;
};

}  // namespace play
