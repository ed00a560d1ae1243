/*
 * Fills the child cards with rewards, centres each row and makes the frame taller for further
 * rows. Created must run before Show, because the height is always computed from the original one
 * and so doesn't grow with repeated calls.
 */
#include "game/progression/rewards/reward_cards.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/widgets/widget.h"
#include "game/ui/kit/reward_icon.h"

namespace play {

DEFINE(RewardCards)

void RewardCards::Created() { frameHeight_ = frame->size.y; }

void RewardCards::Show(const std::vector<Reward>& rewards) {
  constexpr int rowLength = 3;
  const auto& cards = object().children();
  const int count = std::min(static_cast<int>(rewards.size()), static_cast<int>(cards.size()));
  // Three rewards add nothing, 2 / 3 being 0, and a fourth adds one pitch.y.
  frame->size.y = frameHeight_ + std::max(count - 1, 0) / rowLength * static_cast<int>(pitch.y);
  int i = 0;
  for (Object* card : cards) {
    card->SetActive(i < count);
    if (i >= count) continue;
    const int row = i / rowLength, inRow = std::min(count - row * rowLength, rowLength);
    // With five rewards the second row holds two cards, at -0.5 and 0.5 times pitch.x.
    card->SetLocalPosition(
        {pitch * glm::vec2(static_cast<float>(i % rowLength) - static_cast<float>(inRow - 1) / 2, -row), 0});
    const Reward& reward = rewards[static_cast<std::size_t>(i)];
    card->Get<RewardIcon>()->Show(reward.icon, reward.amount);
    ++i;
  }
}

}  // namespace play
