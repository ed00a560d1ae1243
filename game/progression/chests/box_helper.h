#pragma once

#include <optional>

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

  void Enabled() override { Step(); }
  void Step() override;  // a chest may become free at any moment

 private:
  bool Calls() const;
  std::optional<bool> calls_;  // as it is drawn
};

}  // namespace play
