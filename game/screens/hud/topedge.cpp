/*
 * Sets the gap above a stretched widget from the banner's height while one is showing, and
 * otherwise from the notch.
 */
#include "game/screens/hud/topedge.h"

#include "engine/widgets/root.h"
#include "engine/widgets/widget.h"
#include "game/platform/tavrosdk.h"
#include "game/shop/adstrategy.h"
#include "game/ui/uiscreencontroller.h"

namespace play {

float CutOutHeight() { return TavroSdk::Instance().HasNotch() ? 66 : 0; }

void KeepFromTopEdge(Widget& area) {
  const Root* root = Root::Of(area.object());
  // Converting the banner's height needs the root's pixel size, so without a root the notch
  // decides.
  const bool underBanner = AdStrategy::isShowingBanner() && root;
  area.stretch.distances.y = underBanner ? UIScreenController::bannerHeight() * root->pixelSize() : CutOutHeight();
}

}  // namespace play
