#pragma once

#include "engine/core/component.h"

namespace play {

class Badge;
class Sprite;

/// The way to the shop from the menu and from the result. It calls attention to the free chest.
class BoxHelper : public Component {
 public:
  COMPONENT(BoxHelper, tipGo, bg, inGamOver)
  ACTIONS(BoxHelper, OnClickGo)
  Ref<Badge> tipGo;
  Ref<Sprite> bg;
  bool inGamOver = false;  // it stands on the result

  void OnClickGo();  // to the chests while one is free, else to the offers

  void Enabled() override;
};

}  // namespace play
