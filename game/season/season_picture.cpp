#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"
#include "game/season/season_item.h"

namespace play {

/// Shows a reward of the season in the sprite on the same object, so that no layout has to name a runner or a board.
class SeasonPicture : public Component {
 public:
  COMPONENT(SeasonPicture, reward)
  SeasonReward reward = SeasonReward::none;

  void Created() override { object().Get<Sprite>()->SetSprite(SeasonItem::Of(reward).sprite()); }
};
DEFINE(SeasonPicture)

}  // namespace play
