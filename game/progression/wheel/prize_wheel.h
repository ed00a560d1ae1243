#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

class RewardIcon;
class Sprite;
struct WheelReward;

/// The wheel itself: it shows its slots, each as wide as its weight, and turns clockwise until a given one stands under
/// the pointer at its top.
class PrizeWheel : public Component {
 public:
  COMPONENT(PrizeWheel, wheel, pointer, field, line, rewardUIs, rewardDisplayWeights, targetAngel, targetVelocity, acc,
            dec, pointerTargetAngel, pointerFrequency)
  Ref<Object> wheel, pointer;
  std::vector<Ref<Sprite>> field;          // a whole disc for each slot, of which its part is shown
  std::vector<Ref<Object>> line;           // where a slot begins
  std::vector<Ref<RewardIcon>> rewardUIs;  // each is turned around the wheel's middle to its slot
  std::vector<int> rewardDisplayWeights;   // each slot's share of the rim; more than 4
  int targetAngel = 1440;                  // degrees of whole turns: one more than speeding up and slowing down take
  float targetVelocity = 900;              // degrees a second
  float acc = 4500, dec = 450;             // degrees a second squared
  int pointerTargetAngel = 28;             // degrees of its widest swing
  int pointerFrequency = 20;               // pegs

  void ShowSlots(const std::vector<WheelReward>& slots);
  Routine GoTo(std::size_t slot);  // by real time; ends when the wheel stands

 private:
  int StartOf(std::size_t slot) const;  // the weights before it
  float AngleAt(float weight) const;    // the wheel's, when this point of its rim is under the pointer
  void Turn(float angle, float speed);
  float angle_ = 0;  // counterclockwise, 0..360
};

}  // namespace play
