#include "game/ui/widgets/lists/overlay_index.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"

namespace play {

DEFINE(OverlayIndex)

/// The clock, the padlock and the tick are in the same place, so at most one of them is shown.
void OverlayIndex::Refresh(const CellFacts& facts) {
  if (ground) ground->SetActive(facts.owned);
  InUse->SetActive(facts.inUse);
  Clock->SetActive(!facts.owned && !facts.inUse && facts.timeLimited);
  Lock->SetActive(!facts.owned && !facts.inUse && !facts.timeLimited);
  Score->SetActive(facts.score > 0);
  scoreLbl->SetText(Format("+{0}", facts.score));
}

void OverlayIndex::Hide() {
  for (const Ref<Object>& mark : {Clock, Score, Lock, InUse}) mark->SetActive(false);
}

void OverlayIndex::ShowLoading() {
  if (Loading) Loading->SetActive(true);
}

void OverlayIndex::HideLoading() {
  if (Loading) Loading->SetActive(false);
}

}  // namespace play
