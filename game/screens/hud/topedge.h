#pragma once

namespace play {

class Widget;

/// Moves the upper edge of a stretched widget below a banner, or below a cut-out of the display.
void KeepFromTopEdge(Widget& area);

}  // namespace play
