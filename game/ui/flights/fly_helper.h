#pragma once

#include <functional>

#include "engine/core/component.h"
#include "engine/draw/particles.h"
#include "engine/motion/key_curve.h"
#include "game/data/reward_type.h"

namespace play {

class Label;
class Sprite;

/// Flies the picture of one reward along a curve to its counter, also in a pause: kit/FlyHelper.
class FlyHelper : public Component {
 public:
  COMPONENT(FlyHelper, item, start, end, curveY, curveScale, icon, scoreLbl, flyPs, boomPs)
  Ref<Object> item;  // that flies
  Ref<Object> start;
  OptionalRef<Object> end;      // set by the layout, or by code before the flight
  KeyCurve curveY, curveScale;  // over the flight's progress
  Ref<Sprite> icon;
  Ref<Label> scoreLbl;
  OptionalRef<Particles> flyPs, boomPs;  // its trail and its burst, in the colour of the reward's kind

  void ResetIcon();
  void Selecte(RewardType type);  // shows it at the start
  /// `action` follows the burst at the end.
  void Flying(float duration, std::function<void()> action = {});
  void OpenBoxFlying(float duration, std::function<void()> action = {});  // bursts at the start instead

 private:
  Routine Flight(float duration, bool burstsAtStart, std::function<void()> action);
  void Burst(const Object& place);
};

}  // namespace play
