/*
 * Both buttons close this popup. The brag button queues "BragPopup" first, so it is already
 * waiting when this one closes.
 */
#include "game/reserve/ui_pre_brag_popup_helper.h"

#include "engine/core/fields.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(UIPreBragPopupHelper)

void UIPreBragPopupHelper::BragClicked() {
  UIScreenController::Instance().QueuePopup("BragPopup");
  UIScreenController::Instance().ClosePopup();
}
void UIPreBragPopupHelper::CloseClicked() { UIScreenController::Instance().ClosePopup(); }

}  // namespace play
