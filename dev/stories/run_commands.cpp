#include "engine/core/text.h"
#include "engine/stories/drive.h"
#include "game/run/game_stats.h"
#include "game/run/runner/character.h"

// Stories swipe where the track asks for it, whatever the speed. What a run brings depends on its track, too: a story
// that counts coins says how many there are.

namespace play {

namespace {

const StoryCommand coins("coins", [](Words& words) -> StoryCommand::Read {
  const int amount = static_cast<int>(words.Number("how many the run has brought"));
  return {StoryCommand::Once([amount] { GameStats::Instance().coins.Set(amount); })};
});

const StoryCondition ran("ran", [](Words& words) -> StoryCondition::Check {
  const double way = words.Number("how far the runner has come, in units of the track");
  return [way] {
    const Character* runner = Character::Instance();
    const float present = runner ? runner->z : 0;
    return StoryCondition::Finding{present >= way, "he is at " + Text(present)};
  };
});

}  // namespace

}  // namespace play
