#pragma once

#include "engine/core/component.h"
#include "game/data/reward_type.h"

namespace play {

class ClipPlayer;
class Label;
class RewardIcon;
class Sprite;

/// A prize in the form of a stamp (template kit/PrizeCard).
class PrizeCard : public Component {
 public:
  COMPONENT(PrizeCard, fill, reward, scoreLbl, description, anim)
  Ref<Sprite> fill;  // the stamp; its picture depends on the kind of prize
  Ref<RewardIcon> reward;
  Ref<Label> scoreLbl;             // what a score booster adds
  OptionalRef<Label> description;  // the prize's name, in kit/NamedPrize
  Ref<ClipPlayer> anim;

  void Show(RewardType type, int amount);
  /// Flips the card into view after `delay` seconds. Returns how long the flip takes.
  float Appear(float delay = 0);

  /// The position of card `index` of `count`. The cards are arranged in centred rows of up to three, around the origin.
  static glm::vec2 PositionOf(int index, int count, glm::vec2 pitch);

 private:
  Routine AppearAfter(float delay);
  RoutineHandle appearing_;
};

}  // namespace play
