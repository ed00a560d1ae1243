#pragma once

#include "engine/core/component.h"

namespace play {

class Badge;

/// The way to the shop from the menu and from the result. Its tile is lit while a chest is free, and it is locked until
/// the player has bought his first outfit.
class BoxHelper : public Component {
 public:
  COMPONENT(BoxHelper, tipGo, tile, inGamOver)
  ACTIONS(BoxHelper, OnClickGo)
  Ref<Badge> tipGo;
  Ref<Object> tile;
  bool inGamOver = false;  // it stands on the result

  void OnClickGo();  // to the chests while one is free or the result has news of them, else to the offers

  void Enabled() override;
  void Step() override;

 private:
  bool VideoChestWaits() const;
};

}  // namespace play
