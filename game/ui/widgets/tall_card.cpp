#include "engine/core/fields.h"
#include "engine/widgets/root.h"
#include "engine/widgets/widget.h"
#include "game/ui/widgets/top_edge.h"

namespace play {

/// Makes a popup's card as high as the screen allows, for one with a list that has more rows than fit.
class TallCard : public Component {
 public:
  COMPONENT(TallCard, above, below)
  float above = 102, below = 122;  // units that stay free, for the purse and for a footer

  void Created() override {
    if (Root* root = Root::Of(object())) root->resized.Add(this, &TallCard::Fit);
  }
  void Enabled() override { Fit(); }

 private:
  void Fit() {
    const Root* root = Root::Of(object());
    if (!root) return;
    const float top = above + CutOutHeight();
    Get<Widget>()->SetHeight(root->height() - static_cast<int>(top + below));
    object().SetLocalPosition({object().localPosition().x, (below - top) / 2, object().localPosition().z});
  }
};
DEFINE(TallCard)

}  // namespace play
