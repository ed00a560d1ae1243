#include "game/progression/rewards/reward_cards.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"

namespace play {

DEFINE(RewardCards)

void RewardCards::Created() { frameHeight_ = frame->size.y; }

void RewardCards::Show(const std::vector<Reward>& rewards) {
  constexpr int rowLength = 3;
  const auto& cards = object().children();
  const int count = std::min(static_cast<int>(rewards.size()), static_cast<int>(cards.size()));
  frame->size.y = frameHeight_ + std::max(count - 1, 0) / rowLength * static_cast<int>(pitch.y);
  int i = 0;
  for (Object* card : cards) {
    card->SetActive(i < count);
    if (i >= count) continue;
    const int row = i / rowLength, inRow = std::min(count - row * rowLength, rowLength);
    card->SetLocalPosition(
        {pitch * glm::vec2(static_cast<float>(i % rowLength) - static_cast<float>(inRow - 1) / 2, -row), 0});
    card->Child("icon")->Get<Sprite>()->SetSprite(rewards[static_cast<std::size_t>(i)].icon);
    card->Child("amount")->Get<Label>()->SetText(Format("{0:#,##0}", rewards[static_cast<std::size_t>(i)].amount));
    ++i;
  }
}

std::string RewardCards::IconOf(RewardType type) {
  switch (type) {
    case RewardType::notset: return {};
    case RewardType::coins: return "coin";
    case RewardType::keys: return "key";
    case RewardType::headstart2000: return "headstart";
    case RewardType::scorebooster: return "scorebooster";
    case RewardType::helmet:
    case RewardType::bp_helmet: return "board";
    case RewardType::seb:
    case RewardType::meb:
    case RewardType::leb: return "star";
    case RewardType::NormalChest: return "chest_wood";
    case RewardType::SliverChest: return "chest_silver";
    case RewardType::collect:
    case RewardType::daibi:
    case RewardType::bp_icon: return "token";
    case RewardType::kenzoSymbol:
    case RewardType::wembrastSymbol:
    case RewardType::vampireSymbol:
    case RewardType::workerSymbol:
    case RewardType::bp_role: return "character";
  }
  return {};
}

}  // namespace play
