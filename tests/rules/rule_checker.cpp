/*
 * Hands each breach of a rule on with its time and screen, and drops those that differ from an
 * earlier one only in their numbers.
 */
#include "tests/rules/rule_checker.h"

#include <regex>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/stories/ask_inspectors.h"
#include "game/run/game.h"
#include "game/run/states/character_state.h"

namespace play {

RuleChecker::RuleChecker(Report report) : report_(std::move(report)) {}

void RuleChecker::ReportOnce(const Rule& rule, const std::string& what) {
  static const std::regex number("-?[0-9.]+");
  // "12 ahead" and "87 ahead" both become "# ahead". The moment isn't part of the key, or the same
  // breach would count anew on another screen.
  if (!reported_.insert(std::regex_replace(rule.description + what, number, "#")).second) return;
  std::string moment = ToString(clock.utc()) + " in " + AskInspectors(&ScreenInspector::Front).value_or("no screen");
  if (const Game* game = Game::Instance(); game && game->characterState())
    moment += Format(", {0:F2} s of the run", game->GetDuration());
  report_(rule, Format("{0} ({1})", what, moment));
}

}  // namespace play
