#include "game/screens/menu/main/exit_popup.h"

#include "engine/core/fields.h"
#include "engine/device/application.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(ExitPopup)

void ExitPopup::Quit() { application->Quit(); }
void ExitPopup::Cancel() { UIScreenController::Instance().ClosePopup(); }

}  // namespace play
