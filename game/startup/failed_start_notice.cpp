/*
 * Chooses the reason and the file name once, when the notice is created.
 */
#include "game/startup/failed_start_notice.h"

#include "engine/core/fields.h"
#include "engine/device/application.h"
#include "engine/device/files.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/startup/global_init.h"

namespace play {

DEFINE(FailedStartNotice)

void FailedStartNotice::Created() {
  // Trouble with the files comes first, because GlobalInit then skips its start-up steps and has
  // no damaged table to name.
  if (const std::optional<Files::Trouble>& trouble = files->trouble) {
    reasonLbl->SetKey(ToString(trouble->inUse ? LanguageKey::LOADING_RUNNING : LanguageKey::LOADING_UNREADABLE));
    fileLbl->SetText(trouble->file);
  } else if (const GlobalInit* start = GlobalInit::Instance()) {
    reasonLbl->SetKey(ToString(LanguageKey::LOADING_DAMAGED));
    fileLbl->SetText(std::string(start->damagedTable()));
  }
}

void FailedStartNotice::Quit() { application->Quit(); }

}  // namespace play
