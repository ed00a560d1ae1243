/*
 * Plays a run by itself: Play compares the runner's place with a stored list of moves and makes
 * the next swipe once its place is reached. Plan refreshes that list as the runner advances, by
 * turning the game's present state into a PathFinder::State and searching the active track pieces
 * from there. Swipe and NoteRoll keep the span of time in which the present roll may end, which
 * CurrentState needs.
 */
#include "tests/support/auto_player.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/physics/character_controller.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/runner/character.h"
#include "game/run/states/character_state.h"
#include "game/run/states/mine_car.h"
#include "game/track/laying/track_controller.h"

namespace play {

namespace {

/// How carefully to look for a path: how far ahead, how much room to leave around obstacles, and how long to pause
/// between swipes. The player becomes less careful only if there is no other path.
struct Care {
  float far, clearance, pause;
};
constexpr Care cares[] = {{300, 8, PathFinder::pause}, {300, 4, PathFinder::pause}, {160, 0, 0}, {40, 0, 0}};

std::int8_t StepsUntil(double time) {
  const double distance = (time - clock.gameTime) * Game::Instance()->currentSpeed();
  return static_cast<std::int8_t>(std::max(std::ceil(distance / PathFinder::step), 0.0));
}

}  // namespace

void AutoPlayer::Play() {
  NoteRoll();
  const Game& game = *Game::Instance();
  const float z = Character::Instance()->z;
  const bool isCarried = !game.IsInRunningMode() || MineCar::Instance()->inStair || game.GoingBackToCheckpoint();
  const bool hasChanged =
      jumpsHigh_ != Character::Instance()->isJumpingHigher || std::abs(speed_ - game.currentSpeed()) > 8;
  if (z < lastZ_ || isCarried) plan_.clear();
  // The zeros force a new plan once the runner runs by itself, and let Plan accept a less careful
  // one. After a mere change of speed the old moves stay, in case no path is found.
  if (z < lastZ_ || isCarried || hasChanged) nextPlan_ = planEnd_ = 0;
  lastZ_ = z;
  if (isCarried || z <= 0) return;
  // Half a frame ahead, so that a swipe falls in the frame nearest to its place: at speed 100 with
  // frames of 0.02, a move planned for z = 50 is made from z = 49 on.
  const float soon = z + game.currentSpeed() * clock.frameTime / 2;
  if (soon >= nextPlan_) Plan();
  const Character& runner = *Character::Instance();
  // This has to come before `lastHeight_` is overwritten. Plan also needs the old height, so it
  // runs earlier still.
  const bool hasJustLanded = lastHeight_ > runner.object().position().y && runner.characterController()->Grounded();
  lastHeight_ = runner.object().position().y;
  if (plan_.empty() || soon < plan_.back().z) return;
  Swipe(plan_.back().swipe);
  plan_.pop_back();
  // The swipe may have been planned for the air, where it doesn't end a roll.
  if (hasJustLanded) nextPlan_ = planEnd_ = 0;
}

void AutoPlayer::Swipe(SwipeDir move) {
  using Rolls = PathFinder::Rolls;
  const Character& runner = *Character::Instance();
  const double now = clock.gameTime;
  // Narrows the span and never widens it: if the roll ends between 10.5 and 11, a swipe at 10 with
  // `after` = 0.1 makes that 10 to 10.1.
  const auto endRoll = [&](float after) {
    minRollEnd_ = std::min(minRollEnd_, now);
    maxRollEnd_ = std::min(maxRollEnd_, now + after);
  };
  if (move == SwipeDir::Up) {
    endRoll(Rolls::afterJump);
  } else if (move != SwipeDir::Down) {
    lane_ += move == SwipeDir::Left ? -1 : 1;
    if (runner.characterController()->Grounded()) endRoll(Rolls::afterChange);
  }
  ++swipeCount;
  lastSwipe = move;
  swipedAt_ = now;
  Game::Instance()->characterState()->HandleSwipe(move);
  NoteRoll();
}

/// A roll begins with its swipe or, if the roll before it is just ending, a frame later.
void AutoPlayer::NoteRoll() {
  const int rolls = GameStats::Instance().rolls();
  if (std::exchange(rolls_, rolls) == rolls) return;
  minRollEnd_ = clock.gameTime + PathFinder::Rolls::shortest;
  maxRollEnd_ = clock.gameTime + PathFinder::Rolls::longest;
}

PathFinder::State AutoPlayer::CurrentState() const {
  const Character& runner = *Character::Instance();
  const glm::vec3 at = runner.object().position();
  PathFinder::State here;
  here.lane = static_cast<std::int8_t>(runner.trackIndex);
  here.target = static_cast<std::int8_t>(runner.trackIndexTarget);
  const float change = std::abs(at.x - 20 * static_cast<float>(runner.trackIndex - 1)) / 20;
  if (here.lane != here.target) {
    const int steps = PathFinder::ChangeSteps();
    // The cap matters because PathFinder::Advance ends a change when its counter becomes exactly
    // the full number of steps. A state that began there would count past it.
    here.change =
        static_cast<std::int8_t>(std::min(static_cast<int>(std::round(change * static_cast<float>(steps))), steps - 1));
  }
  here.y = at.y;
  here.grounded = runner.characterController()->Grounded() && runner.verticalSpeed <= 0;
  if (!here.grounded) here.verticalSpeed = runner.verticalSpeed;
  if (at.y > lastHeight_ && runner.InSuperShoesJump() && runner.isJumping && runner.verticalSpeed <= 0) {
    here.grounded = false;  // a high jump follows a curve up to its top, whatever `verticalSpeed` says
    here.verticalSpeed =
        runner.CalculateJumpVerticalSpeed(std::max(runner.lastGroundedY + runner.jumpHeightSuperShoes - at.y, 0.0f));
  }
  // A positive roll counts steps in which the runner surely still rolls, a negative one those in
  // which it may. At least 1 is kept, because 0 means that there is no roll.
  if (runner.isRolling)
    here.roll = minRollEnd_ > clock.gameTime ? StepsUntil(minRollEnd_)
                                             : static_cast<std::int8_t>(-std::max<int>(StepsUntil(maxRollEnd_), 1));
  return here;
}

void AutoPlayer::Plan() {
  constexpr float trust = 40;  // the street farther ahead may still change
  const float z = lastZ_;
  PathFinder::State here = CurrentState();
  // This is compared before `lane_` is reset. The old plan still holds if the runner heads for the
  // lane that the swipes led to and more than 80 units of the plan are left.
  const bool goesAsPlanned = here.target == lane_ && z + 2 * trust < planEnd_;
  lane_ = here.target;
  nextPlan_ = z + trust;
  jumpsHigh_ = Character::Instance()->isJumpingHigher;
  speed_ = Game::Instance()->currentSpeed();
  for (std::size_t care = 0; care < std::size(cares); ++care) {
    if (goesAsPlanned && care > care_) return;  // a new plan would be less careful
    const auto& [far, clearance, pause] = cares[care];
    PathFinder finder({speed_, jumpsHigh_, MineCar::HasRunner(), takesPortalTo, stepValue}, clearance, pause);
    for (const Ref<TrackPiece>& piece : TrackController::Instance()->activeTrackPieces)
      if (piece->End() > z - 20 && piece->object().position().z < z + far + 20) finder.AddAllBelow(piece->object());
    here.swipeCooldown = pause > 0 ? StepsUntil(swipedAt_ + pause) : std::int8_t{0};
    if (!finder.Find(z, z + far, {here})) continue;
    plan_ = finder.moves();
    planEnd_ = z + far;
    care_ = care;
    return;
  }
}

}  // namespace play
