#pragma once

#include "engine/core/component.h"

namespace play {

class Badge;

/// The menu's way to "Task_popup". While an achievement's reward waits it is lit, and leads to that tab.
class TaskHelper : public Component {
 public:
  COMPONENT(TaskHelper, tip, tile)
  ACTIONS(TaskHelper, OnClickGo)
  Ref<Badge> tip;
  Ref<Object> tile;

  void OnClickGo();
  static bool HasRewardPayeOut();  // a mission is open, and the player could pay for skipping it

  void LateStep() override;
};

}  // namespace play
