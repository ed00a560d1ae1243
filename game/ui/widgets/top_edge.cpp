#include "game/ui/widgets/top_edge.h"

#include <algorithm>

#include "engine/widgets/root.h"
#include "engine/widgets/widget.h"
#include "game/platform/tavro_sdk.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

float CutOutHeight() { return TavroSdk::Instance().HasNotch() ? 66 : 0; }

void KeepFromTopEdge(Widget& area) {
  const Root* root = Root::Of(area.object());
  const bool underBanner = TavroSdk::Instance().bannerIsOpen() && root;
  area.stretch.distances.y =
      std::max(underBanner ? UIScreenController::bannerHeight() * root->pixelSize() : 0, CutOutHeight());
}

}  // namespace play
