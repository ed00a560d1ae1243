/*
 * Writes the name of the damaged table on the label when the notice is created, and closes the
 * application on Quit.
 */
#include "game/startup/damaged_table_notice.h"

#include "engine/core/fields.h"
#include "engine/device/application.h"
#include "engine/widgets/text/label.h"
#include "game/startup/global_init.h"

namespace play {

DEFINE(DamagedTableNotice)

void DamagedTableNotice::Created() {
  if (const GlobalInit* start = GlobalInit::Instance()) fileLbl->SetText(std::string(start->damagedTable()));
}

void DamagedTableNotice::Quit() { application->Quit(); }

}  // namespace play
