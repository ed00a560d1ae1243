#pragma once

#include <functional>

#include "engine/core/component.h"
#include "engine/draw/particles.h"
#include "engine/motion/key_curve.h"
#include "game/data/reward_type.h"

namespace play {

class Label;
class Sprite;

/// Flies the picture of one reward along a curve to its counter, even while the game is paused (template
/// kit/FlyHelper).
class FlyHelper : public Component {
 public:
  COMPONENT(FlyHelper, item, start, end, curveY, curveScale, icon, scoreLbl, flyPs, boomPs)
  Ref<Object> item;  // the picture that flies
  Ref<Object> start;
  OptionalRef<Object> end;      // set by the layout, or by code before the flight
  KeyCurve curveY, curveScale;  // height and size over the flight's progress, from 0 to 1
  Ref<Sprite> icon;
  Ref<Label> scoreLbl;
  OptionalRef<Particles> flyPs, boomPs;  // the trail and the burst; their colour depends on the kind of reward

  void ResetIcon();
  void Selecte(RewardType type);  // shows the picture of this reward at `start`
  /// Flies to `end`, bursts there, and then calls `action`.
  void Flying(float duration, std::function<void()> action = {});
  void OpenBoxFlying(float duration, std::function<void()> action = {});  // the same, but bursts at `start`

 private:
  Routine Flight(float duration, bool burstsAtStart, std::function<void()> action);
  void Burst(const Object& where);
};

}  // namespace play
