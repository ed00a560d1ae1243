/*
 * A tap looks up the handler on `target`; without a target or a handler, nothing happens.
 */
#include "game/ui/widgets/lists/ui_scroll_click.h"

#include "engine/core/fields.h"
#include "engine/widgets/controls/pointer.h"

namespace play {

DEFINE(UIScrollClick)

void UIScrollClick::Clicked() {
  if (IScrollClick* handler = target ? target->Get<IScrollClick>() : nullptr)
    handler->ScrollClicked(Pointer::Current().position);
}

}  // namespace play
