#include <vector>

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
  if (const int count = static_cast<int>(runContext->characterTypes.size());
      count > 0 && runContext->DayBrings(DayActivity::TrialRunner))
    player.SetCharacterOrHelmetIndex((player.characterOrHelmetIndex() + 1) % count);

  const std::vector<HelmType>& boards = runContext->helmetTypes;
  if (!runContext->DayBrings(DayActivity::TrialBoard) || boards.empty()) return;
  const auto shown = [&] { return boards[static_cast<std::size_t>(player.helmetIndex()) % boards.size()]; };
  const int before = player.helmetIndex();
  do player.SetHelmetIndex((player.helmetIndex() + 1) % static_cast<int>(boards.size()));
  while (player.helmetIndex() != before % static_cast<int>(boards.size()) && HelmetManager::isHelmetUnlocked(shown()));
  player.onTryingHelmet.Set(true);
  if (HelmetManager::isHelmetUnlocked(shown())) player.currentHelmet.Set(shown());
}

const Subscription newDay(NewDay::utc, ChooseTrials);

}  // namespace

}  // namespace play
