/*
 * Turns what happens to the runner into progress. Started subscribes the handlers to the events of
 * the Character, and from then on they add to the counters in the shared GameStats. Stumbles take
 * another way: their collider name is looked up in a table and goes to TasksManager as a mission
 * target. The handlers keep no state of their own.
 */
#include "game/run/runner/character_stats.h"

#include "engine/core/fields.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/game_stats.h"

namespace play {

DEFINE(CharacterStats)

void CharacterStats::Started() {
  // A Character must be there by now, because the result is dereferenced at once.
  Character& runner = *Get<Character>();
  runner.OnChangeTrack.Add(this, &CharacterStats::OnChangeTrack);
  runner.OnJump.Add(this, &CharacterStats::OnJump);
  runner.OnRoll.Add(this, &CharacterStats::OnRoll);
  runner.OnPassedObstacle.Add(this, &CharacterStats::OnPassedObstacle);
  // Character::Land raises these for each kind of vehicle that was below the jump, so one jump
  // over a train and a bus adds to both counters.
  runner.OnJumpOverTrain.Add(this, &CharacterStats::OnJumpOverTrain);
  runner.OnJumpOverBus.Add(this, &CharacterStats::OnJumpOverBus);
  runner.OnJumpOverCar.Add(this, &CharacterStats::OnJumpOverCar);
  runner.OnCriticalHit.Add(this, &CharacterStats::OnCriticalHit);
  runner.OnStumble.Add(this, &CharacterStats::OnStumble);
}

void CharacterStats::OnChangeTrack(OnChangeTrackDirection) { ++GameStats::Instance().trackChanges; }
// A swipe in the air counts only once the runner lands and jumps, because Character::Jump returns
// before the event until then.
void CharacterStats::OnJump() { ++GameStats::Instance().jumps; }

void CharacterStats::OnRoll() {
  GameStats& stats = GameStats::Instance();
  ++stats.rolls;
  // The lane is read as the roll begins, so a roll from lane 0 into lane 1 counts for the left
  // one. A swipe during a roll raises no event.
  const int lane = Get<Character>()->trackIndex;
  if (lane == 0) ++stats.rollsLeftTrack;
  if (lane == 1) ++stats.rollsCenterTrack;
  if (lane == 2) ++stats.rollsRightTrack;
}

void CharacterStats::OnPassedObstacle(ObstacleType type) {
  GameStats& stats = GameStats::Instance();
  if (type == ObstacleType::RollBarrier) ++stats.rollUnderBarrier;
  // A high barrier counts twice: two JumpBarrier and one JumpHighBarrier give jumpBarrier 3 and
  // jumpHighBarrier 1.
  if (type == ObstacleType::JumpBarrier || type == ObstacleType::JumpHighBarrier) ++stats.jumpBarrier;
  if (type == ObstacleType::JumpHighBarrier) ++stats.jumpHighBarrier;
}

void CharacterStats::OnJumpOverTrain() { ++GameStats::Instance().jumpsOverTrains; }
void CharacterStats::OnJumpOverBus() { ++GameStats::Instance().jumpsOverBuses; }
void CharacterStats::OnJumpOverCar() { ++GameStats::Instance().jumpsOverCars; }

void CharacterStats::OnCriticalHit(CriticalHitType type) {
  GameStats& stats = GameStats::Instance();
  switch (type) {
    case CriticalHitType::Train: ++stats.trainHit; break;
    case CriticalHitType::Barrier: ++stats.barrierHit; break;
    case CriticalHitType::MovingTrain: ++stats.movingTrainHit; break;
    case CriticalHitType::FallIntoWater: ++stats.fallIntoWater; break;
    case CriticalHitType::Bus: ++stats.busHit; break;
    case CriticalHitType::MovingBus: ++stats.movingBusHit; break;
    case CriticalHitType::Car: ++stats.carHit; break;
    case CriticalHitType::MovingCar: ++stats.movingCarHit; break;
    case CriticalHitType::FlowerBed: ++stats.flowerBedHit; break;
    // These two are listed without a counter. As there is no default, a compiler can warn about a
    // new type that is missing here.
    case CriticalHitType::None:
    case CriticalHitType::HitB1Wall: break;
  }
}

void CharacterStats::OnStumble(StumbleType, StumbleHorizontalHit, StumbleVerticalHit, const std::string& colliderName) {
  static constexpr std::pair<std::string_view, TaskTarget> bumps[] = {{"collider stumble", TaskTarget::BumpTrain},
                                                                      {"bush", TaskTarget::BumpBush},
                                                                      {"powerbox", TaskTarget::BumpBush},
                                                                      {"lightSignal", TaskTarget::BumpLightSignal},
                                                                      {"blocker_standard", TaskTarget::BumpBarrier},
                                                                      {"blocker_jump", TaskTarget::BumpBarrier},
                                                                      {"blocker_roll", TaskTarget::BumpBarrier}};
  // The whole name must match, including upper and lower case, and other names report nothing. The
  // names in the table are distinct, so a stumble reports one target at most.
  for (const auto& [name, target] : bumps)
    if (name == colliderName) TasksManager::Instance().PlayerDidThis(target, 1);
}

}  // namespace play
