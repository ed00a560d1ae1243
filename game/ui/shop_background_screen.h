#pragma once

#include "engine/core/global.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class Widget;

/// What stands behind every screen that doesn't show the world: "NotebookPanel".
class ShopBackgroundScreen : public UIBaseScreen {
 public:
  COMPONENT(ShopBackgroundScreen, background1, background2)
  Ref<Widget> background1, background2;

  enum class Look { Usual, Shop };  // background1, background2
  static inline Global<Look> look;  // of the next showing

  void Show() override;
  void AfterShow() override;  // it covers the world
};

}  // namespace play
