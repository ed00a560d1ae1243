#pragma once

#include "engine/core/component.h"

namespace play {

class Badge;

/// The menu's button for "Task_popup". It lights up while an achievement can be claimed, and then opens that tab.
class TaskHelper : public Component {
 public:
  COMPONENT(TaskHelper, tip, tile)
  ACTIONS(TaskHelper, OnClickGo)
  Ref<Badge> tip;
  Ref<Object> tile;

  void OnClickGo();
  static bool HasRewardPayeOut();  // a mission is open, and the player has enough coins to skip it

  void LateStep() override;
};

}  // namespace play
