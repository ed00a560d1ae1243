#pragma once

namespace play {

class Widget;

/// What a cut-out of the display takes from the top of a screen; 0 without one.
float CutOutHeight();
/// Moves the upper edge of a stretched widget below a banner, or below a cut-out.
void KeepFromTopEdge(Widget& area);

}  // namespace play
