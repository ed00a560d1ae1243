#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

class RewardIcon;
class Sprite;
struct WheelReward;

/// The wheel itself. It shows its slots, each as wide as its weight, and turns clockwise until a given slot is under
/// the pointer at the top.
class PrizeWheel : public Component {
 public:
  COMPONENT(PrizeWheel, wheel, pointer, field, line, rewardUIs, rewardDisplayWeights, targetAngel, targetVelocity, acc,
            dec, pointerTargetAngel, pointerFrequency)
  Ref<Object> wheel, pointer;
  std::vector<Ref<Sprite>> field;          // a disc for each slot, of which only the slot's part is shown
  std::vector<Ref<Object>> line;           // the line at which each slot begins
  std::vector<Ref<RewardIcon>> rewardUIs;  // each is rotated into its slot, around the wheel's middle
  std::vector<int> rewardDisplayWeights;   // each slot's share of the rim; has to be more than 4
  int targetAngel = 1440;       // whole turns, in degrees; at least one more than speeding up and slowing down take
  float targetVelocity = 900;   // degrees a second
  float acc = 4500, dec = 450;  // degrees a second squared
  int pointerTargetAngel = 28;  // the pointer's widest swing, in degrees
  int pointerFrequency = 20;    // the number of pegs on the rim

  void ShowSlots(const std::vector<WheelReward>& slots);
  Routine SpinTo(std::size_t slot);  // uses real time; ends when the wheel has stopped

 private:
  int StartOf(std::size_t slot) const;  // the sum of the weights before this slot
  float AngleAt(float position) const;  // the wheel's angle when the pointer is here on the rim, in weights
  void ShowAngle(float angle, float speed);
  float angle_ = 0;  // counterclockwise, 0..360
};

}  // namespace play
