#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "engine/stories/story_player.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/runner/character.h"
#include "game/run/states/character_state.h"

// Commands and conditions for a run. A story waits with `ran` for the place where it has to swipe, whatever the speed.
// How many coins a run brings depends on the track, so a story can set their number with `coins`.

namespace play {

namespace {

const StoryCommand coins("coins", [](Words& words) -> StoryCommand::Effect {
  const int amount = words.Integer("how many the run has brought");
  return {StoryCommand::Once([amount] { GameStats::Instance().coins.Set(amount); })};
});

const StoryCommand seed("seed", [](Words& words) -> StoryCommand::Effect {
  const int number = words.Integer("a random seed");
  return {StoryCommand::Once([number] { random.Seed(static_cast<std::uint64_t>(number)); })};
});

const StoryCommand score("score", [](Words& words) -> StoryCommand::Effect {
  const int points = words.Integer("the run's score");
  return {StoryCommand::Once([points] { runContext->score = points; })};
});

const StoryCondition ran("ran", [](Words& words) -> StoryCondition::Check {
  const double distance = words.Number("how far the runner has come, in units of the track");
  return [distance] {
    const Character* runner = Character::Instance();
    const float position = runner ? runner->z : 0;
    return StoryCondition::Finding{position >= distance, "the runner is at " + ToString(position)};
  };
});

const StoryCondition state("state", [](Words& words) -> StoryCondition::Check {
  return [name = words.Text("the class NAME of a movement state")] {
    const CharacterState* characterState = Game::Instance() ? Game::Instance()->characterState() : nullptr;
    const std::string current(characterState ? characterState->GetComponentType().name : "none");
    return StoryCondition::Finding{current == name, "it is " + current};
  };
});

}  // namespace

}  // namespace play
