#include "game/ui/widgets/lists/overlay_index.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"

namespace play {

DEFINE(OverlayIndex)

/// The clock, the padlock and the check mark are in the same place, so at most one of them is shown.
void OverlayIndex::Refresh(const CellState& state) {
  if (ground) ground->SetActive(state.owned);
  InUse->SetActive(state.inUse);
  Clock->SetActive(!state.owned && !state.inUse && state.timeLimited);
  Lock->SetActive(!state.owned && !state.inUse && !state.timeLimited);
  Score->SetActive(state.score > 0);
  scoreLbl->SetText(Format("+{0}", state.score));
}

void OverlayIndex::ShowLoading() {
  if (Loading) Loading->SetActive(true);
}

void OverlayIndex::HideLoading() {
  if (Loading) Loading->SetActive(false);
}

}  // namespace play
