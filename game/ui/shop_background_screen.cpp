/*
 * Shows one of two backgrounds, according to the look that was set before Show, and lets the
 * controller update the world's visibility once it is completely open.
 */
#include "game/ui/shop_background_screen.h"

#include "engine/core/fields.h"
#include "engine/widgets/widget.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(ShopBackgroundScreen)

void ShopBackgroundScreen::Show() {
  UIBaseScreen::Show();
  background1->SetEnabled(*look == Look::Usual);
  background2->SetEnabled(*look == Look::Shop);
}

void ShopBackgroundScreen::AfterShow() { UIScreenController::Instance().UpdateWorldVisibility(); }

}  // namespace play
