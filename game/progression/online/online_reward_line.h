#pragma once

#include "engine/core/component.h"

namespace play {

class Label;
class Sprite;

/// One zone of the rewards for time online, as a chest above the bar.
class OnlineRewardLine : public Component {
 public:
  COMPONENT(OnlineRewardLine, box_closed_Spr, box_opened_Spr, signSpr, lock, maskSpr, timeLbl)
  Ref<Sprite> box_closed_Spr;
  Ref<Object> box_opened_Spr, signSpr;  // once it is claimed
  Ref<Object> lock;                     // until it is reached
  Ref<Object> maskSpr;                  // its rewards are on show
  Ref<Label> timeLbl;

  void Show(int deadline, bool selected);
  void RefreshSign(bool reached, bool claimed);
};

}  // namespace play
