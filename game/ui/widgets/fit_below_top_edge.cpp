#include <algorithm>
#include <optional>

#include "engine/core/fields.h"
#include "engine/widgets/root.h"
#include "engine/widgets/widget.h"
#include "game/platform/tavro_sdk.h"
#include "game/ui/widgets/top_edge.h"

namespace play {

/// For a stretched widget whose content needs the whole design height: keeps it below a banner or a cut-out, and
/// shrinks it on a screen that has too little room left.
class FitBelowTopEdge : public Component {
 public:
  COMPONENT(FitBelowTopEdge)

  void Enabled() override { underBanner_.reset(); }

  void Step() override {
    const Root* root = Root::Of(object());
    const bool underBanner = TavroSdk::Instance().bannerIsOpen();
    if (!root || underBanner_ == underBanner) return;
    underBanner_ = underBanner;
    Widget& area = *Get<Widget>();
    KeepFromTopEdge(area);
    const float room = static_cast<float>(root->height()) - area.stretch.distances.y;
    object().SetLocalScale(std::min(room / Root::designHeight, 1.0f));
  }

 private:
  std::optional<bool> underBanner_;
};
DEFINE(FitBelowTopEdge)

}  // namespace play
