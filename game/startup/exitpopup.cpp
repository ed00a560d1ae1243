/*
 * Connects the popup's two choices: Quit ends the application, and Cancel closes the popup through
 * UIScreenController.
 */
#include "game/startup/exitpopup.h"

#include "engine/core/fields.h"
#include "engine/device/application.h"
#include "game/ui/uiscreencontroller.h"

namespace play {

DEFINE(ExitPopup)

void ExitPopup::Quit() { application->Quit(); }
void ExitPopup::Cancel() { UIScreenController::Instance().ClosePopup(); }

}  // namespace play
