#pragma once

namespace play {

class Object;

/// Locks or unlocks a button. A locked button has a padlock on a dull icon, takes no touches and shows no badge. This
/// works for the buttons of the dock and at the sides of the screen, which have the children "icon", "lock" and "news".
void SetPadlock(const Object& button, bool locked);

}  // namespace play
