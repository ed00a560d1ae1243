#include "game/screens/hud/topedge.h"

#include "engine/widgets/root.h"
#include "engine/widgets/widget.h"
#include "game/platform/tavrosdk.h"
#include "game/shop/adstrategy.h"
#include "game/ui/uiscreencontroller.h"

namespace play {

void KeepFromTopEdge(Widget& area) {
  constexpr float cutOut = 66;
  const Root* root = Root::Of(area.object());
  float room = 0;
  if (AdStrategy::isShowingBanner() && root) room = UIScreenController::bannerHeight() * root->pixelSize();
  else if (TavroSdk::Instance().HasNotch()) room = cutOut;
  area.stretch.distances.y = room;
}

}  // namespace play
