/*
 * Finds the character for a level in one pass over the table, which needn't be sorted.
 */
#include "game/progression/levels/level_runner.h"

#include <optional>

#include "game/data/characters.h"

namespace play {

LevelRunner LevelRunner::Of(int level) {
  std::optional<LevelRunner> next;
  LevelRunner last;
  for (const auto& [type, row] : Characters::characterData()) {
    // Level 0 marks characters that no level unlocks.
    if (row.Level == 0) continue;
    // With unlocks at levels 3, 6 and 9, levels 4 and 6 both give the one at 6, and level 12 gives
    // the one at 9.
    if (row.Level == level || (row.Level > level && (!next || row.Level < next->level))) next = {type, row.Level};
    if (row.Level > last.level) last = {type, row.Level};
  }
  return next.value_or(last);
}

}  // namespace play
