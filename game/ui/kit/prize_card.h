#pragma once

#include "engine/core/component.h"
#include "game/data/reward_type.h"

namespace play {

class ClipPlayer;
class Label;
class RewardIcon;
class Sprite;

/// A prize as a stamp: kit/PrizeCard.
class PrizeCard : public Component {
 public:
  COMPONENT(PrizeCard, fill, reward, scoreLbl, description, anim)
  Ref<Sprite> fill;  // the stamp; its sky tells the kind
  Ref<RewardIcon> reward;
  Ref<Label> scoreLbl;             // what a score booster adds
  OptionalRef<Label> description;  // its name: kit/NamedPrize
  Ref<ClipPlayer> anim;

  void Show(RewardType type, int amount);
  /// Flips over into view after `delay` seconds. Returns how long the flip takes.
  float Appear(float delay = 0);

  /// Where card `index` of `count` lies: in centred rows of up to three, around the origin.
  static glm::vec2 PlaceOf(int index, int count, glm::vec2 pitch);

 private:
  Routine AppearAfter(float delay);
  RoutineHandle appearing_;
};

}  // namespace play
