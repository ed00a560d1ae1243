#pragma once

#include "engine/core/component.h"

namespace play {

class Badge;

/// The menu's button to the events hub, with the number of events that wait for the player. The hub opens at the top;
/// or at its end, if Teamwork has a reward to collect and the daily challenge has nothing to offer.
class EventHelp : public Component {
 public:
  COMPONENT(EventHelp, news)
  ACTIONS(EventHelp, OnClickGo)
  Ref<Badge> news;

  // Whether the event has something to collect, or a challenge to join
  static bool CrazyStepWaits();
  static bool ChallengeWaits();
  static bool TeamRewardWaits();

  void OnClickGo();
  void Enabled() override;
};

}  // namespace play
