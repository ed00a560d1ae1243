/*
 * Closes the popup in front on either button; bragging queues "BragPopup" first, so the queue
 * isn't empty at that moment.
 */
#include "game/ui/uiprebragpopuphelper.h"

#include "engine/core/fields.h"
#include "game/ui/uiscreencontroller.h"

namespace play {

DEFINE(UIPreBragPopupHelper)

void UIPreBragPopupHelper::BragClicked() {
  UIScreenController::Instance().QueuePopup("BragPopup");
  UIScreenController::Instance().ClosePopup();
}
void UIPreBragPopupHelper::CloseClicked() { UIScreenController::Instance().ClosePopup(); }

}  // namespace play
