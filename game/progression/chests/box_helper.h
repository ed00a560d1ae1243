#pragma once

#include "engine/core/component.h"

namespace play {

class Badge;

/// The button that leads to the shop, in the menu and on the result. It is lit while a free chest is available, and
/// locked until the player has bought a first outfit.
class BoxHelper : public Component {
 public:
  COMPONENT(BoxHelper, tipGo, tile, inGamOver)
  ACTIONS(BoxHelper, OnClickGo)
  Ref<Badge> tipGo;
  Ref<Object> tile;
  bool inGamOver = false;  // this is the button on the result

  void OnClickGo();  // opens the chests if one is free or the result has a dot for them; otherwise the offers

  void Enabled() override;
  void Step() override;

 private:
  bool VideoChestWaits() const;
};

}  // namespace play
