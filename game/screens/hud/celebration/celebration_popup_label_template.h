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

  // Call both before the payment, because they count the reward's tokens as still to come. Setup shows no coins;
  // UpdateCoins does that.
  void Setup(const CelebrationReward& reward) { Write(reward, reward.amount); }
  void SetupDouble(const CelebrationReward& reward);
  void UpdateCoins(int amount);

  static std::string NameOf(const CelebrationReward& reward);  // the name of an unlocked character, outfit or board

 private:
  void Write(const CelebrationReward& reward, int amount);
};

}  // namespace play
