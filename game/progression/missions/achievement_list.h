#pragma once

#include <glm/vec4.hpp>
#include <vector>

#include "engine/core/component.h"

namespace play {

class Bar;
class ClaimButton;
class Label;
class List;
class RewardIcon;

/// The row of one achievement. It shows the current tier, and a medal for each tier that has been claimed.
class AchievementCell : public Component {
 public:
  COMPONENT(AchievementCell, title, context, bronzeSlotSpr, sliverSlotSpr, goldSlotSpr, claimBtn, completeGo, rewardGo,
            progressSlider, progressLabel, colorOpen, colorReached, aimColor)
  Ref<Label> title, context;
  Ref<Object> bronzeSlotSpr, sliverSlotSpr, goldSlotSpr;
  Ref<ClaimButton> claimBtn;
  Ref<Object> completeGo;  // shown when all three tiers are claimed
  Ref<RewardIcon> rewardGo;
  Ref<Bar> progressSlider;
  Ref<Label> progressLabel;
  glm::vec4 colorOpen{1}, colorReached{1};  // the colours of the title
  glm::vec4 aimColor{1};                    // the colour of the number in the goal

  void RefreshUI(int achievement);

 private:
  void Claim(int achievement, int tier);
};

/// The list of all achievements. Those that can be claimed come first, then the open ones, beginning with the one that
/// is nearest to its goal, and at the end the finished ones.
class AchievementList : public Component {
 public:
  COMPONENT(AchievementList, list)
  Ref<List> list;

  enum class State { Reached = 1, Open, AllClaimed };
  static State GetState(int achievement);
  static std::vector<int> Order();  // the achievement of each row

  void Show();
  void Refresh();  // updates the rows, and keeps their order
  void Hide();
};

}  // namespace play
