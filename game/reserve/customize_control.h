#pragma once

#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/motion/clip.h"

namespace play {

class ClipPlayer;
class SkinRenderer;

/// A figure that has all its outfits in itself, and stands in one moment of a clip.
class CustomizeControl : public Component {
 public:
  COMPONENT(CustomizeControl, body, Skins, animClip, frame, totalFrame, animOther, animOther1)
  ACTIONS(CustomizeControl, ChangeSkin)
  OptionalRef<SkinRenderer> body;        // stays, and takes the colours of the outfit
  std::vector<Ref<SkinRenderer>> Skins;  // one of them is shown
  Asset<Clip> animClip;
  int frame = 0, totalFrame = 0;                  // the moment, as a part of the clip
  OptionalRef<ClipPlayer> animOther, animOther1;  // what goes with the first outfit, and with all others
  void ChangeSkin(int CustomIndx);

  void Enabled() override;
  void Disabled() override;
};

}  // namespace play
