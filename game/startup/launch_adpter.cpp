/*
 * Sizes a loading picture from its original proportions when it starts and whenever the root is
 * resized, filling one side of the screen and deriving the other. Each late step then puts it back
 * at the screen's centre and scale.
 */
#include "game/startup/launch_adpter.h"

#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/reference_rectangle.h"
#include "engine/widgets/root.h"
#include "game/ui/ui_base_screen.h"

namespace play {

DEFINE(LaunchAdpter)

void LaunchAdpter::Started() {
  // Read before the first Adpter, which overwrites the size; later fits would otherwise build on
  // truncated values.
  originalSize_ = {texture->width(), texture->height()};
  Root::Of(object())->resized.Add(this, &LaunchAdpter::Adpter);
  Adpter();
}

/// Below a banner or cut-out, popups are moved down and drawn smaller. This undoes both for the picture.
void LaunchAdpter::LateStep() {
  Object& picture = texture->object();
  const Rectangle screen = ReferenceRectangle::Screen(picture).InSpaceOf(picture.parent());
  picture.SetLocalPosition({screen.center(), 0});
  picture.SetLocalScale(screen.size().y / static_cast<float>(Root::Of(picture)->height()));
}

void LaunchAdpter::Adpter() {
  const Root& root = *Root::Of(object());
  const float shape = static_cast<float>(originalSize_.y) / static_cast<float>(originalSize_.x);
  if (UIBaseScreen::IsOutOfProportion()) {
    texture->SetSize({Truncate(static_cast<float>(root.height()) / shape), root.height()});
  } else {
    // A 720 by 1280 picture on a root 800 wide becomes 800 by 1422.
    const int width = Truncate(root.width());
    texture->SetSize({width, Truncate(shape * static_cast<float>(width))});
  }
}

}  // namespace play
