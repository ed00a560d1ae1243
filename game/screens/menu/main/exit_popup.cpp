/*
 * Ends the program through the application when Quit is called.
 */
#include "game/screens/menu/main/exit_popup.h"

#include "engine/core/fields.h"
#include "engine/device/application.h"

namespace play {

DEFINE(ExitPopup)

void ExitPopup::Quit() { application->Quit(); }

}  // namespace play
