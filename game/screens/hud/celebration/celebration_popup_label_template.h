#pragma once

#include <string>

#include "engine/core/component.h"
#include "game/progression/rewards/celebration_reward.h"

namespace play {

class Label;

/// The two lines that say what a celebration is for.
class CelebrationPopupLabelTemplate : public Component {
 public:
  COMPONENT(CelebrationPopupLabelTemplate, bigLabel, subLabel)
  Ref<Label> bigLabel, subLabel;

  // Both before the payment, which tokens count as still to come. Coins are left to UpdateCoins.
  void Setup(const CelebrationReward& reward) { Write(reward, reward.amount); }
  void SetupDouble(const CelebrationReward& reward);
  void UpdateCoins(int amount);

  static std::string NameOf(const CelebrationReward& reward);  // of an unlocked character, outfit or board

 private:
  void Write(const CelebrationReward& reward, int amount);
};

}  // namespace play
