#pragma once

namespace play {

class Object;

/// A button that doesn't lead anywhere yet has a padlock on a dull icon, takes no touches, and shows its badge only
/// once it is open. The buttons of the dock and at the screen's sides have the children "icon", "lock" and "news" for
/// this.
void SetPadlock(const Object& button, bool locked);

}  // namespace play
