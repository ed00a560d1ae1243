#pragma once

#include "engine/core/component.h"

namespace play {

class Picture;
class Sprite;

/// The player's own face: kit/PlayerHead. His downloaded picture covers the built-in one as soon as there is one.
class PlayerHead : public Component {
 public:
  COMPONENT(PlayerHead, headbg, headTexture)
  Ref<Sprite> headbg;
  Ref<Picture> headTexture;

  void Enabled() override;
  void Step() override;
};

}  // namespace play
