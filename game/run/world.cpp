/*
 * Derives the player's world from the two mode flags; the team flag counts only while
 * InCrazyRunnerGame is set.
 */
#include "game/run/world.h"

#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/teamwork/team_work_data.h"

namespace play {

World CurrentWorld() {
  if (!*CrazyRunner::InCrazyRunnerGame) return World::Cities;
  return TeamWorkData::InTeamWorkGame() != 0 ? World::TeamWork : World::CrazyRunner;
}

}  // namespace play
