#pragma once

#include "engine/core/component.h"

namespace play {

class Picture;
class Sprite;

/// The player's own portrait (template kit/PlayerHead). The player's picture covers the built-in avatar as soon as it
/// has been downloaded.
class PlayerHead : public Component {
 public:
  COMPONENT(PlayerHead, headbg, headTexture)
  Ref<Sprite> headbg;
  Ref<Picture> headTexture;

  void Enabled() override;
  void Step() override;
};

}  // namespace play
