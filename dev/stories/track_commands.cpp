/*
 * Gives stories control over power-ups and track: what the player has in stock, which pickups
 * appear, which piece or city comes, and whether obstacles stay. Commands read their words at once
 * and act later in an effect, while conditions look up the current state at each check and report
 * what they found. "stock" and "piece" are each both a command and a condition.
 */
#include <algorithm>
#include <limits>

#include "dev/stories/belongings.h"
#include "engine/content/assets.h"
#include "engine/core/enumeration.h"
#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/stories/story_player.h"
#include "game/profile/player_info.h"
#include "game/run/game_stats.h"
#include "game/run/runner/character.h"
#include "game/startup/global_init.h"
#include "game/track/laying/track.h"
#include "game/track/laying/track_controller.h"
#include "game/track/pickups/spawn_upgrade_manager.h"

// Commands and conditions for power-ups and for the track. They decide what is otherwise random.

namespace play {

/// Removes obstacles ahead of the runner as long as it exists.
class StreetSweeper : public Component {
 public:
  // Works at every late step with the runner's current position, so the cleared stretch moves
  // along with the runner.
  COMPONENT(StreetSweeper)
  void LateStep() override { TrackController::Instance()->LayEmptyPieces(Character::Instance()->z, 60); }
};
DEFINE(StreetSweeper)

namespace {

// Throws while the story's words are read, so a misspelt type never gets as far as an effect.
PropType ReadType(Words& words) {
  const std::string name = words.Text("a TYPE of power-up");
  const std::optional<PropType> type = FromName<PropType>(name);
  if (!type) throw StoryError("there is no power-up " + name);
  return *type;
}

// ---- power-ups

const StoryCommand stock("stock", [](Words& words) -> StoryCommand::Effect {
  const PropType type = ReadType(words);
  const int amount = words.Integer("how many the player has");
  return {StoryCommand::Once([type, amount] {
    SetStock(type, amount);
    PlayerInfo::Instance().Save();
  })};
});

const StoryCondition hasStock("stock", [](Words& words) -> StoryCondition::Check {
  const PropType type = ReadType(words);
  const int amount = words.Integer("how many the player has");
  return [type, amount] {
    const int current = PlayerInfo::Instance().GetUpgradeAmount(type);
    // The number has to match exactly: having 5 doesn't satisfy "stock TYPE 3".
    return StoryCondition::Finding{current == amount, "the player has " + ToString(current)};
  };
});

const StoryCondition powerup("powerup", [](Words& words) -> StoryCondition::Check {
  return [type = ReadType(words)] {
    const bool runs = std::ranges::any_of(GameStats::Instance().GetActivePowerups(),
                                          [&](const auto& each) { return each->type == type && each->timeLeft > 0; });
    return StoryCondition::Finding{runs, runs ? "it is running" : "it isn't running"};
  };
});

// ---- the track

const StoryCommand pickup("pickup", [](Words& words) -> StoryCommand::Effect {
  const std::string name = words.Text("the NAME of a template in content/run");
  // Without a number, the pickup appears 20 units ahead of the runner.
  const auto distance = static_cast<float>(words.TakeNumber().value_or(20));
  return {StoryCommand::Once([name, distance] {
    constexpr float lifetime = 20;  // seconds, because no piece of track will remove it
    const Character* runner = Character::Instance();
    const Asset<Template> thing = Load<Template>("run/" + name);
    // Has to come before the runner and the template are used below, as either may be null.
    if (!runner || !thing) throw StoryError("there is no runner, or no run/" + name);
    const glm::vec3 position = runner->object().position();
    // Takes the height where the runner last stood, so a pickup made during a jump isn't placed up
    // in the air.
    Object& copy = CopyAt(*thing->root, {runner->GetTrackX(), runner->lastGroundedY, position.z + distance});
    for (TrackObject* each : copy.GetAllBelow<TrackObject>()) each->Activate();
    Destroy(&copy, lifetime);
  })};
});

const StoryCommand pickups("pickups", [](Words& words) -> StoryCommand::Effect {
  if (!words.Take("off")) throw StoryError("pickups off");
  // The next spawn position is infinitely far ahead, where no runner arrives.
  return {StoryCommand::Once(
      [] { SpawnUpgradeManager::Instance().SetNextSpawnPositionZ(std::numeric_limits<float>::infinity()); })};
});

/// Whether `name` is the piece's "Name" or "City/Name".
bool IsCalled(const TrackPiece& piece, const std::string& name) {
  // The longer form tells apart pieces of the same name in different cities.
  return piece.object().name == name || piece.GetAbove<Track>(true)->cityName + "/" + piece.object().name == name;
}

const StoryCommand piece("piece", [](Words& words) -> StoryCommand::Effect {
  const std::string name = words.Text("the NAME of a piece of track");
  return {StoryCommand::Once([name] {
    std::vector<TrackPiece*> called = FindAll<TrackPiece>(true);
    std::erase_if(called, [&](const TrackPiece* each) { return !IsCalled(*each, name); });
    // The search for the minimum below needs at least one piece.
    if (called.empty()) throw StoryError("no city has a piece " + name);
    // If several cities have the piece, the one whose city has the lowest order wins. "City/Name"
    // narrows the choice beforehand.
    TrackPiece* wanted =
        std::ranges::min(called, {}, [](const TrackPiece* each) { return each->GetAbove<Track>(true)->City()->order; });
    // This changes the found piece itself, so its "mirrored" things stay gone for the rest of its
    // life.
    if (const Object* things = wanted->object().Child("things")) Destroy(things->Child("mirrored"));
    TrackController::Instance()->wantedPieces.push_back(wanted);
  })};
});

const StoryCondition onPiece("piece", [](Words& words) -> StoryCondition::Check {
  const std::string name = words.Text("the NAME of a piece of track");
  // Without a number, anywhere on the piece will do.
  const double distance = words.TakeNumber().value_or(0);
  return [name, distance] {
    const float z = Character::Instance()->z;
    for (const Ref<TrackPiece>& each : TrackController::Instance()->activeTrackPieces)
      if (const float along = z - each->object().position().z; along >= 0 && along < each->zSize)
        return StoryCondition::Finding{IsCalled(*each, name) && along >= distance,
                                       Format("the runner is {0} along {1}", {along, each->object().name})};
    return StoryCondition::Finding{false, "the runner is on none"};
  };
});

const StoryCommand city("city", [](Words& words) -> StoryCommand::Effect {
  // The name is read in the capture list, while the words are still at hand, and not when the
  // effect runs.
  return {StoryCommand::Once([name = words.Text("the NAME of a city")] {
    GlobalInit::Instance()->debug = true;
    GlobalInit::Instance()->cityScenename = name;
  })};
});

const StoryCommand obstacles("obstacles", [](Words& words) -> StoryCommand::Effect {
  const bool off = words.Take("off");
  if (!off && !words.Take("on")) throw StoryError("obstacles on, or obstacles off");
  return {StoryCommand::Once([off] {
    // Removing the old sweeper first serves both cases: "on" ends here, and a repeated "off"
    // doesn't add a second one. The name must match the one given below.
    Destroy(FindObject("sweeper"));
    if (off) MakeObject("sweeper").Add<StreetSweeper>();
  })};
});

}  // namespace

}  // namespace play
