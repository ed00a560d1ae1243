/*
 * Steers the runner with at most one planned swipe at a time. Before each frame it checks whether
 * the runner has reached the place of that swipe or of the next look ahead; if nothing is planned,
 * it searches the active track pieces for a way through. Each swipe also notes its time and how
 * long a roll may last, from which the next search derives the runner's state.
 */
#include "tests/game/track/autoplayer.h"

#include <algorithm>
#include <cmath>
#include <utility>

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
  if (z < latest_) next_ = 0, planned_ = SwipeDir::None;       // a new run
  latest_ = z;
  // A swipe comes in the frame nearest to its place: at speed 120 and 60 frames a second that is
  // up to 1 unit early.
  const float halfAFrame = game.currentSpeed() * clock.frameTime / 2;
  if (!game.IsInRunningMode() || z <= 0 || z + halfAFrame < next_) return;
  if (planned_ == SwipeDir::None) Plan();
  // Checked again because planning may have moved the place farther ahead.
  if (planned_ != SwipeDir::None && z + halfAFrame >= next_) Swipe(std::exchange(planned_, SwipeDir::None));
}

void AutoPlayer::Swipe(SwipeDir move) {
  using Rolls = WayFinder::Rolls;
  const Character& runner = *Character::Instance();
  const double now = clock.gameTime;
  // Takes the minimum, so that it can shorten a roll but never begin or prolong one.
  const auto endRoll = [&](float after) {
    surelyRolls_ = std::min(surelyRolls_, now);
    mayRoll_ = std::min(mayRoll_, now + after);
  };
  if (move == SwipeDir::Down && !runner.isRolling) surelyRolls_ = now + Rolls::shortest, mayRoll_ = now + Rolls::longest;
  else if (move == SwipeDir::Up) endRoll(Rolls::afterJump);
  else if (runner.characterController()->Grounded()) endRoll(Rolls::afterChange);
  ++moves;
  last = move;
  swipedAt_ = now;
  Game::Instance()->characterState()->HandleSwipe(move);
}

void AutoPlayer::Plan() {
  constexpr float step = WayFinder::step, trust = 40;          // what lies farther ahead may change yet
  const Character& runner = *Character::Instance();
  const float speed = Game::Instance()->currentSpeed();
  // Rounds up, and gives 0 for times that have passed.
  const auto stepsUntil = [&](double time) { return static_cast<std::int8_t>(std::max(std::ceil((time - clock.gameTime) * speed / step), 0.0)); };
  WayFinder::Place place;
  place.lane = static_cast<std::int8_t>(runner.trackIndex);
  place.target = static_cast<std::int8_t>(runner.trackIndexTarget);
  const glm::vec3 at = runner.object().position();
  const float share = std::abs(at.x - 20 * static_cast<float>(runner.trackIndex - 1)) / 20;
  // Sixths of the way to the next lane, whose centre is 20 units off: 10 units give 3. The cap
  // keeps a change that isn't over at 5.
  place.change = static_cast<std::int8_t>(place.lane == place.target ? 0 : std::min(std::floor(share * 6), 5.0f));
  place.y = at.y;
  place.grounded = runner.characterController()->Grounded();
  place.rise = place.grounded ? 0 : runner.verticalSpeed;
  // Positive while the roll surely lasts, negative while it may end at any moment; at least -1
  // then, since 0 would mean no roll.
  if (runner.isRolling) place.roll = surelyRolls_ > clock.gameTime ? stepsUntil(surelyRolls_) : std::min(static_cast<std::int8_t>(-stepsUntil(mayRoll_)), std::int8_t{-1});

  // As far as the track is there and with room to spare; nearer, closer and in a hurry if nobody gets through.
  struct Care {
    float far, room, pause;
  };
  // Stays in force if every search below fails: nothing is planned, and it looks again one step
  // on.
  next_ = at.z + step;
  for (const auto& [far, room, pause] : {Care{260, 8, WayFinder::pause}, Care{260, 4, WayFinder::pause}, Care{260, 4, 0}, Care{160, 0, 0}, Care{80, 0, 0}, Care{40, 0, 0}}) {
    WayFinder ways(speed, room, pause);
    for (const Ref<TrackPiece>& piece : TrackController::Instance()->activeTrackPieces)
      if (piece->End() > at.z - 20 && piece->object().position().z < at.z + far + 20) ways.AddAllBelow(piece->object());
    place.rest = pause > 0 ? stepsUntil(swipedAt_ + pause) : std::int8_t{0};
    if (!ways.Find(at.z, at.z + far, {place})) continue;
    // At 100, a move due at 130 is kept, but one due at 170 is dropped and searched for again from
    // 140.
    const bool isNear = ways.quietUntil() <= at.z + trust;
    planned_ = isNear ? ways.FirstMove() : SwipeDir::None;
    next_ = isNear ? ways.quietUntil() : at.z + trust;
    return;
  }
}

}  // namespace play
