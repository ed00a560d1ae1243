#pragma once

#include "engine/core/global.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class Widget;

/// The background of every screen that doesn't show the world: "NotebookPanel".
class ShopBackgroundScreen : public UIBaseScreen {
 public:
  COMPONENT(ShopBackgroundScreen, background1, background2)
  Ref<Widget> background1, background2;

  enum class Look { Usual, Shop };  // background1, background2
  static inline Global<Look> look;  // used by the next Show()

  void Show() override;
  void AfterShow() override;  // now the world is covered, and needn't be drawn
};

}  // namespace play
