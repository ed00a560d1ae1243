/*
 * Clamps the row's centre so that the whole row stays between the view's soft edges.
 */
#include "game/social/lists/pinned_row.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/widget.h"

namespace play {

DEFINE(PinnedRow)

void PinnedRow::LateStep() {
  const Panel* list = object().parent() ? object().parent()->Get<Panel>() : nullptr;
  if (!list) return;
  const Rectangle view = list->View();
  const float margin = list->softness.y + static_cast<float>(Get<Widget>()->height()) / 2;
  // The lower limit is applied last, so it wins if the view is too small for both limits.
  object().SetLocalPosition({0, std::max(std::min(unpinnedY, view.high.y - margin), view.low.y + margin), 0});
}

}  // namespace play
