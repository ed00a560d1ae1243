#pragma once

#include "engine/core/component.h"

namespace play {

class Label;
class Sprite;

/// A zone of the rewards for time online, shown as a chest above the bar.
class OnlineRewardLine : public Component {
 public:
  COMPONENT(OnlineRewardLine, box_closed_Spr, box_opened_Spr, signSpr, lock, maskSpr, timeLbl)
  Ref<Sprite> box_closed_Spr;
  Ref<Object> box_opened_Spr, signSpr;  // shown once the zone is claimed
  Ref<Object> lock;                     // shown until the zone is reached
  Ref<Object> maskSpr;                  // marks the zone whose rewards are shown
  Ref<Label> timeLbl;

  void Show(int deadline, bool selected);
  void RefreshSign(bool reached, bool claimed);
};

}  // namespace play
