#include "tests/game/track/autoplayer.h"

#include <algorithm>
#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/physics/charactercontroller.h"
#include "game/run/character.h"
#include "game/run/game.h"
#include "game/run/states/characterstate.h"
#include "game/track/trackcontroller.h"
#include "tests/game/track/wayfinder.h"

namespace play {

void AutoPlayer::Play() {
  const Game& game = *Game::Instance();
  const float z = Character::Instance()->z;
  if (z < decided_) decided_ = z - WayFinder::step;            // a new run
  if (!game.IsInRunningMode() || z <= 0 || z - decided_ < WayFinder::step) return;
  decided_ = z;
  const SwipeDir move = Choose();
  if (move == SwipeDir::None) return;
  if (move == SwipeDir::Down) rolledAt_ = clock.gameTime;
  ++moves;
  last = move;
  game.characterState()->HandleSwipe(move);
}

SwipeDir AutoPlayer::Choose() const {
  const Character& runner = *Character::Instance();
  const float speed = Game::Instance()->currentSpeed();
  WayFinder::Place place;
  place.lane = static_cast<std::int8_t>(runner.trackIndex);
  place.target = static_cast<std::int8_t>(runner.trackIndexTarget);
  const glm::vec3 at = runner.object().position();
  const float share = std::abs(at.x - 20 * static_cast<float>(runner.trackIndex - 1)) / 20;
  place.change = static_cast<std::int8_t>(place.lane == place.target ? 0 : std::min(std::floor(share * 6), 5.0f));
  place.y = at.y;
  place.grounded = runner.characterController()->Grounded();
  place.rise = place.grounded ? 0 : runner.verticalSpeed;
  if (runner.isRolling) place.roll = static_cast<std::int8_t>(std::max(1.0, (0.55 - (clock.gameTime - rolledAt_)) * speed / WayFinder::step));

  // As far as the track is there and with room to spare; nearer and closer if nobody gets through.
  for (const auto& [far, room] : {std::pair{260.0f, 8.0f}, {260.0f, 0.0f}, {160.0f, 0.0f}, {80.0f, 0.0f}, {40.0f, 0.0f}}) {
    WayFinder ways(speed, room);
    for (const Ref<TrackPiece>& piece : TrackController::Instance()->activeTrackPieces)
      if (piece->End() > at.z - 20 && piece->object().position().z < at.z + far + 20) ways.AddAllBelow(piece->object());
    if (ways.Find(at.z, at.z + far, {place})) return ways.FirstMove();
  }
  return SwipeDir::None;
}

}  // namespace play
