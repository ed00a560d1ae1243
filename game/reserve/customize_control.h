#pragma once

#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/motion/clip.h"

namespace play {

class ClipPlayer;
class SkinRenderer;

/// A figure whose model contains all its outfits. It is frozen in a pose from a clip.
class CustomizeControl : public Component {
 public:
  COMPONENT(CustomizeControl, body, Skins, animClip, frame, totalFrame, animOther, animOther1)
  ACTIONS(CustomizeControl, ChangeSkin)
  OptionalRef<SkinRenderer> body;        // always shown, in the colours of the outfit
  std::vector<Ref<SkinRenderer>> Skins;  // the outfits, of which one is shown
  Asset<Clip> animClip;
  int frame = 0, totalFrame = 0;                  // the position of the pose in the clip
  OptionalRef<ClipPlayer> animOther, animOther1;  // extra objects: for the first outfit, for all others
  void ChangeSkin(int CustomIndx);

  void Enabled() override;
  void Disabled() override;
};

}  // namespace play
