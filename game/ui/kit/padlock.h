#pragma once

namespace play {

class Object;

/// A button that doesn't lead anywhere yet has a padlock on a dull icon, and takes no touches. Those of the dock and at
/// the screen's sides have the children "icon" and "lock" for it.
void SetPadlock(const Object& button, bool locked);

}  // namespace play
