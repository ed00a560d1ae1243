#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "game/profile/player_info.h"
#include "game/startup/global_init.h"

// Sorts players into segments from 0 to 3: by how much they play, and by how often they watch a video to double their
// coins. A player's segment only rises. It is updated on each day that directly follows a day of play.

namespace play {

namespace {

int RaiseSegment(int count, int segment) {
  if (count >= 4) return 3;
  return std::max(segment, std::clamp(count, 0, 2));
}

}  // namespace

/// Called at each start. The first start of a day raises the segments if the player also played on the day before.
void GlobalInit::UpdateSegments() {
  PlayerInfo& player = PlayerInfo::Instance();
  const DateTime now = clock.utc();
  const int days = (now.midnight() - player.lastPlayDate().midnight()).days();
  if (days == 0) {
    player.playDailyTimes.Set(player.playDailyTimes() + player.playOnceTimes());
    player.openAppCountDaily.Set(player.openAppCountDaily() + 1);
    return;
  }
  if (days == 1) {
    RaisePlaySegment();
    RaiseVideoSegment();
  }
  player.lastPlayDate.Set(now);
  player.playDailyTimes.Set(0);
  if (days != 1) return player.openAppCountDaily.Set(1);
  player.SaveIfDirty();
  LogInfo("The profile was saved for the new day", this);
}

void GlobalInit::RaisePlaySegment() {
  PlayerInfo& player = PlayerInfo::Instance();
  // The starts on all consecutive days so far, without the first start of each new day. A day without a start resets
  // the count to 1.
  const int starts = player.openAppCountDaily();
  int segment = RaiseSegment(starts, player.playerLevel());
  if (segment < 3) {
    const double seconds = player.playDailyTimes() * 0.001 / std::max(starts, 1);
    if (segment == 0 && seconds < 180) segment = 1;
    else if (segment <= 1 && seconds <= 360) segment = 2;
    else segment = 3;
  }
  player.SetPlayerLevel(segment);
}

void GlobalInit::RaiseVideoSegment() {
  PlayerInfo& player = PlayerInfo::Instance();
  int segment = player.watchDoublePlayerLevel();
  if (segment == 3) return;
  const int days = player.UpdateSpanDays();
  if (days == 0) return;
  player.CheckGameOverDoubleCoinsSpanDays();

  segment = RaiseSegment(player.gameOverDoubleCoinsShowCountLastDay(), segment);
  if (days > 3 && segment != 3) {
    const int recentCount = player.LastThreeDaysGameOverDoubleCoinsCount();
    if (recentCount >= 1 && recentCount <= 4 && segment == 0) segment = 1;
    else if (recentCount <= 9 && segment <= 1) segment = 2;
    else segment = 3;
  }
  player.watchDoublePlayerLevel.Set(segment);
}

}  // namespace play
