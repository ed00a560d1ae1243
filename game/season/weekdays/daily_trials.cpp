#include <iterator>

#include "engine/core/clock.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/run/run_context.h"
#include "game/track/powerups/helmet_manager.h"

namespace play {

namespace {

/// Chooses the day's trial runner (the next in the list) and trial board (the next that the player doesn't own).
void ChooseTrials() {
  runContext->dayOfWeek = clock.utc().weekDay();  // the program may have kept running past midnight
  if (!PlayerInfo::HadShowActivityPopup.IsSet()) return;
  PlayerInfo& player = PlayerInfo::Instance();
  constexpr int runners = std::ssize(RunContext::characterTypes), boards = std::ssize(RunContext::helmetTypes);
  if (runContext->DayBrings(DayActivity::TrialRunner))
    player.SetCharacterOrHelmetIndex((player.characterOrHelmetIndex() + 1) % runners);
  if (!runContext->DayBrings(DayActivity::TrialBoard)) return;
  const int before = player.helmetIndex();
  do player.SetHelmetIndex((player.helmetIndex() + 1) % boards);
  while (player.helmetIndex() != before % boards && HelmetManager::isHelmetUnlocked(HelmetManager::TrialBoard()));
  player.onTryingHelmet.Set(true);
  if (const HelmType board = HelmetManager::TrialBoard(); HelmetManager::isHelmetUnlocked(board))
    player.currentHelmet.Set(board);
}

const Subscription newDay(NewDay::utc, ChooseTrials);

}  // namespace

}  // namespace play
