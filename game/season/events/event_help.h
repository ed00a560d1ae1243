#pragma once

#include "engine/core/component.h"

namespace play {

class Badge;

/// The menu's button to the events hub, with the number of events that wait for the player. It opens the hub at the
/// top; or at the end, if a reward of Teamwork waits and the daily challenge doesn't.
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
