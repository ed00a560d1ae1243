#pragma once

#include "engine/core/component.h"

namespace play {

class ClipPlayer;
class Renderer;

/// The glow around a pickup. It is visible while the pickup is.
class Glow : public Component {
 public:
  COMPONENT(Glow, meshRenderer, anim)
  OptionalRef<Renderer> meshRenderer;  // null: both are found below this object
  OptionalRef<ClipPlayer> anim;
  void SetVisible(bool visible);

  void Created() override;
};

}  // namespace play
