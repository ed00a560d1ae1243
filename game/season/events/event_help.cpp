/*
 * Tells which events wait for the player and puts their number on the menu's button. The number is
 * taken when the button is enabled, whereas a tap asks the checks again to choose where the hub
 * opens.
 */
#include "game/season/events/event_help.h"

#include "engine/core/fields.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/season/events/event_screen.h"
#include "game/ui/kit/badge.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(EventHelp)

bool EventHelp::CrazyStepWaits() {
  for (int step = 0; step < CrazyRunner::stepCount; ++step)
    if (CrazyRunner::C(step) && !CrazyRunner::CRnotVideo(step)) return true;
  return false;
}

/// Never begins a new day: the menu calls this at every start, and the device's clock may be wrong.
bool EventHelp::ChallengeWaits() {
  using Daily = DailyChallengeDatas;
  if (Daily::IsGraceOver()) return false;  // its rewards can't be collected any more
  // Joining ends with the challenge, but its rewards can still be collected until the grace period
  // is over.
  const bool mayJoin = !Daily::IsOver() && Daily::Has_rank_ToJoin_InTask();
  return mayJoin || Daily::HasRewardToGet() || Daily::Has_rank_RewardToGet_InTask();
}

bool EventHelp::TeamRewardWaits() { return TeamWorkData::Has_chan_RewardToGet_InTask(false); }

void EventHelp::Enabled() {
  // Each check adds 0 or 1, so an event counts once however much it offers: two waiting steps of
  // Rush hour and a Teamwork reward, with no challenge, give 2.
  const int count = CrazyStepWaits() + ChallengeWaits() + TeamRewardWaits();
  // Up to and including FirstTaskComplete the badge gets 0, whatever waits.
  news->ShowCount(PlayerInfo::Instance().tutorialStep() > TutorialStep::FirstTaskComplete ? count : 0);
}

void EventHelp::OnClickGo() {
  OrvelApp::Statistics3(StatisticsEventOne::interface_click, "interface,event");
  *EventScreen::locatedNum = !ChallengeWaits() && TeamRewardWaits() ? 1 : 0;
  UIScreenController::Instance().PushScreen("EventScreen");
}

}  // namespace play
