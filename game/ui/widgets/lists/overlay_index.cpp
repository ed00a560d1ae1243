#include "game/ui/widgets/lists/overlay_index.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"

namespace play {

DEFINE(OverlayIndex)

void OverlayIndex::Refresh(bool clock, int score) {
  Clock->SetActive(clock);
  Score->SetActive(score > 0);
  scoreLbl->SetText(Format("+{0}", score));
}

void OverlayIndex::Hide() {
  Clock->SetActive(false);
  Score->SetActive(false);
}

void OverlayIndex::ShowLoading() {
  if (Loading) Loading->SetActive(true);
}

void OverlayIndex::HideLoading() {
  if (Loading) Loading->SetActive(false);
}

}  // namespace play
