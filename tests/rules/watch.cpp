/*
 * Passes broken rules on to the given report, with the moment added and repeats left out.
 */
#include "tests/rules/watch.h"

#include <regex>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/stories/ask_sights.h"
#include "game/run/game.h"
#include "game/run/states/character_state.h"

namespace play {

Watch::Watch(Report report) : report_(std::move(report)) {}

void Watch::Tell(const Rule& rule, const std::string& what) {
  static const std::regex number("-?[0-9.]+");
  // "4 s after a touch" and "7 s after a touch" both become "# s after a touch", so the second is
  // dropped as a repeat.
  if (!told_.insert(std::regex_replace(rule.says + what, number, "#")).second) return;
  std::string moment = Text(clock.utc()) + " in " + AskSights(&Sight::Front).value_or("no screen");
  if (const Game* game = Game::Instance(); game && game->characterState())
    moment += Format(", {0:F2} s of the run", game->GetDuration());
  report_(rule, Format("{0} ({1})", what, moment));
}

}  // namespace play
