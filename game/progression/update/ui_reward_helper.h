#pragma once

#include "game/progression/update/update_reward_manager.h"

namespace play {

class Label;
class Sprite;

/// Shows one reward of an update, and pays what it shows.
class UIRewardHelper : public Component {
 public:
  COMPONENT(UIRewardHelper, Icon, Number, description)
  OptionalRef<Sprite> Icon;
  OptionalRef<Label> Number;
  OptionalRef<Label> description;  // the reward's name

  void RefreshUI(const UpdateReward& reward);
  void GetReward(int multiple) const { UpdateRewardManager::GetReward(reward_, multiple); }  // pays it

 private:
  UpdateReward reward_;
};

}  // namespace play
