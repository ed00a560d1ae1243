#include "game/progression/wheel/prize_wheel.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/progression/wheel/wheel_reward.h"

namespace play {

DEFINE(PrizeWheel)

int PrizeWheel::StartOf(std::size_t slot) const {
  return std::accumulate(rewardDisplayWeights.begin(), rewardDisplayWeights.begin() + static_cast<int>(slot), 0);
}

float PrizeWheel::AngleAt(float position) const {
  const int offset = rewardDisplayWeights.front() / 2, total = StartOf(rewardDisplayWeights.size());
  return (position + static_cast<float>(offset)) * 360 / static_cast<float>(total);
}

void PrizeWheel::ShowSlots(const std::vector<WheelReward>& slots) {
  for (std::size_t slot = 0; slot < slots.size(); ++slot) {
    const float start = AngleAt(static_cast<float>(StartOf(slot))),
                end = AngleAt(static_cast<float>(StartOf(slot + 1)));
    field[slot]->fillAmount = (end - start) / 360;
    field[slot]->object().SetLocalAngles({0, 0, -start});
    line[slot]->SetLocalAngles({0, 0, -start});
    RewardIcon& shown = *rewardUIs.at(slot);
    shown.object().SetLocalAngles({0, 0, -(start + end) / 2});
    shown.Show(slots[slot].icon, slots[slot].count);
    shown.amount->SetText("X" + ToString(slots[slot].count));
  }
}

/// Computes the angle from the time instead of adding up steps, so the wheel stops at the right angle at any frame
/// rate.
Routine PrizeWheel::SpinTo(std::size_t slot) {
  constexpr int edge = 2;  // how far the stop stays away from the neighbouring slots, in weights
  const float stopAngle =
      AngleAt(static_cast<float>(random.From(StartOf(slot) + edge).Below(StartOf(slot + 1) - edge)));
  const float start = angle_, distance = static_cast<float>(targetAngel) - stopAngle + start;
  const float speedingUp = targetVelocity / acc, slowingDown = targetVelocity / dec;
  const float seconds = distance / targetVelocity + (speedingUp + slowingDown) / 2;

  for (float elapsed = 0; elapsed < seconds; elapsed += clock.realFrameTime) {
    const float remaining = seconds - elapsed;
    if (elapsed < speedingUp) ShowAngle(start - acc * elapsed * elapsed / 2, acc * elapsed);
    else if (remaining > slowingDown) ShowAngle(start - targetVelocity * (elapsed - speedingUp / 2), targetVelocity);
    else ShowAngle(stopAngle + dec * remaining * remaining / 2, dec * remaining);
    co_await NextFrame();
  }
  ShowAngle(stopAngle, 0);
}

/// Turns the wheel and the pointer. Each peg pushes the pointer aside, and a slow one pushes it less.
void PrizeWheel::ShowAngle(float angle, float speed) {
  angle_ = angle - 360 * std::floor(angle / 360);
  wheel->SetLocalAngles({0, 0, angle_});
  const float pegs = angle_ / 360 * static_cast<float>(pointerFrequency);
  const float swing = 2 * std::abs(pegs - std::round(pegs));
  pointer->SetLocalAngles({0, 0, swing * speed / targetVelocity * static_cast<float>(pointerTargetAngel)});
}

}  // namespace play
