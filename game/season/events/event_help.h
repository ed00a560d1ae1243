#pragma once

#include "engine/core/component.h"

namespace play {

class Badge;

/// The menu's button to the events: counts those with a reward waiting, and opens the hub at the first of them.
class EventHelp : public Component {
 public:
  COMPONENT(EventHelp, news)
  ACTIONS(EventHelp, OnClickGo)
  Ref<Badge> news;

  static bool CrazyStepWaits();
  static bool ChallengeWaits();
  static bool TeamRewardWaits();

  void OnClickGo();
  void Enabled() override;
};

}  // namespace play
