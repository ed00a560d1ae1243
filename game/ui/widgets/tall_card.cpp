#include <algorithm>

#include "engine/core/fields.h"
#include "engine/widgets/reference_rectangle.h"
#include "engine/widgets/widget.h"

namespace play {

/// Makes a popup's card as high as the screen allows, for a popup whose list has more rows than fit.
class TallCard : public Component {
 public:
  COMPONENT(TallCard, above, below, maxHeight)
  float above = 102, below = 122;  // units that stay free, for the purse and for a footer
  float maxHeight = 10'000;        // the card never gets higher than this: the height that all rows need

  void Enabled() override { Step(); }

  void Step() override {
    const Rectangle room = ReferenceRectangle::Nearest(object()).InSpaceOf(object().parent());
    Get<Widget>()->SetHeight(static_cast<int>(std::min(room.size().y - above - below, maxHeight)));
    const glm::vec3 position = object().localPosition();
    object().SetLocalPosition({position.x, room.center().y + (below - above) / 2, position.z});
  }
};
DEFINE(TallCard)

}  // namespace play
