/*
 * Keeps the score and the tallies of a run in one shared object and passes what happens on to the
 * missions. Reset has to come first in a run, because it clears the old values and takes the free
 * revives and the score multiple from the current character. After that, CalculateScore turns new
 * distance into points, while pickups add theirs directly; both go through AddScore, which changes
 * the score in the run context and reports the points. The changes that screens care about are
 * raised as events.
 */
#include "game/run/game_stats.h"

#include <algorithm>

#include "engine/core/global.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "game/data/characters.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/game.h"

namespace play {

namespace {

void Report(TaskTarget target, int magnitude) { TasksManager::Instance().PlayerDidThis(target, magnitude); }

}  // namespace

GameStats& GameStats::Instance() {
  static Global<GameStats> instance;
  return *instance;
}

void GameStats::Reset() {
  duration = 0;
  ResetScore();
  for (int* count :
       {&helmets, &headstartUseInGame, &scoreboosterUseInGame, &adsavemeUseInGame, &pauseUseInGame,
        &gemssavemeUseInGame, &sceneryViewInGame, &sceneryEnterInGame, &grindedTrains, &MetersForBattlePassPickupTimes,
        &trackChanges, &jumpHighBarrier, &fallIntoWater, &guardHitScreen, &guardFallWater, &savedCoins})
    *count = 0;
  for (float* distance :
       {&meters, &metersRunLeftTrack, &metersRunCenterTrack, &metersRunRightTrack, &metersFly, &metersRunGround,
        &metersRunTrain, &metersRunStation, &LastMetersForBattlePassPickup, &LastMetersForWeeklyCollectPickup})
    *distance = 0;
  superSneakerTime = 0;
  settled = chestsAreSaved = false;
  // The setters are used here because they also announce the changed multiplier.
  SetScoreBooster5Activated(false);
  SetScoreBoosterActivated(0);

  for (RunCount* count : {&coins,
                          &coinsCoinMagnet,
                          &coinsWithHelmet,
                          &coinsWithFlypack,
                          &jumps,
                          &rolls,
                          &rollsLeftTrack,
                          &rollsCenterTrack,
                          &rollsRightTrack,
                          &rollUnderBarrier,
                          &jumpBarrier,
                          &jumpsOverTrains,
                          &jumpsOverBuses,
                          &jumpsOverCars,
                          &trainHit,
                          &movingTrainHit,
                          &busHit,
                          &movingBusHit,
                          &carHit,
                          &movingCarHit,
                          &flowerBedHit,
                          &barrierHit,
                          &flypackPickups,
                          &superShoesPickups,
                          &coinMagnetsPickups,
                          &doubleMultiplierPickups,
                          &saveMeSymbolPickup})
    count->Set(0);
  collectPickups.Clear();
  pickedUpPowerups.Clear();
  // Written directly, so a new run raises neither of the two events.
  chestPickups_ = gameOverPlayLotteryCount_ = 0;

  // The character must be chosen before this point, since its free revives and score multiple are
  // copied here.
  const auto character = static_cast<CharacterType>(PlayerInfo::Instance().currentCharacter());
  const Characters::Model& model = Characters::characterData().at(character);
  reviveCount = model.freeReviveCount;
  runContext->scoreMultiple = model.ScoreMultiple(character);
}

int GameStats::KindsOfPowerup() const {
  // Each comparison adds 0 or 1, so three jetpacks and one magnet make 2.
  return (flypackPickups() > 0) + (superShoesPickups() > 0) + (coinMagnetsPickups() > 0) +
         (doubleMultiplierPickups() > 0);
}

void GameStats::SetChestPickups(int chests) {
  // The new value is stored before the event. Going from 1 to 5 raises it, but setting the same
  // value again or clearing to 0 doesn't.
  if (std::exchange(chestPickups_, chests) != chests && chests != 0) OnChestsChanged();
}
void GameStats::SetGameOverPlayLotteryCount(int count) {
  gameOverPlayLotteryCount_ = count;
  if (count >= 2) OnGameOverPlayLotteryCountIncreased();
}

// ---- the week's collectibles

bool GameStats::WeeklyCollectTaskAllCompeleted() {
  return WeeklyCollectTaskCompeleted1() && WeeklyCollectTaskCompeleted2();
}

void GameStats::ResetWeeklyCollectTask() {
  WeeklyCollectNum1.Set(0);
  WeeklyCollectNum2.Set(0);
  // Both goals start above zero, so neither kind counts as completed right after the reset.
  WeeklyCollectTaskMaxNum1.Set(random.From(6).UpTo(11));
  WeeklyCollectTaskMaxNum2.Set(random.From(4).UpTo(7));
}

// ---- score

void GameStats::ResetScore() {
  meterScore = metersLastUsedForScore_ = 0;
  runContext->score = 0;
}

void GameStats::CalculateScore() {
  // Also holds back points after SkipScore, until the runner has passed the skipped distance.
  if (meters <= metersLastUsedForScore_) return;
  meterScore = meters - std::exchange(metersLastUsedForScore_, meters);
  // The fraction is lost, not carried over: 0.25 new metres at a multiplier of 10 give 2 points.
  const int points = Truncate(meterScore * static_cast<float>(PlayerInfo::Instance().scoreMultiplier()));
  AddScore(points);
  // A board doesn't count as a power-up here, and an empty list counts as powerless.
  const bool powerless =
      std::ranges::all_of(listOfActivePowerups_, [](const auto& each) { return each->type == PropType::helmet; });
  if (powerless) Report(TaskTarget::NoPowerUpsWithoutScore, points);
  if (scoreBooster5Activated()) Report(TaskTarget::ScoreWithScorebooster, points);
  OnScoreChanged();
}

// Types other than these six earn nothing. At a multiplier of 5, a pickup gives 150 points.
// OnScoreChanged isn't raised here; CalculateScore raises it when it next counts distance.
void GameStats::AddScoreForPickup(PropType type) {
  const bool powerup = type == PropType::flypack || type == PropType::supershoes || type == PropType::coinmagnet ||
                       type == PropType::doubleMultiplier;
  if (!powerup && type != PropType::chest && type != PropType::letters) return;
  const int points = 30 * PlayerInfo::Instance().scoreMultiplier();
  AddScore(points);
  // Points for a power-up itself can't count towards a score made without power-ups.
  if (!powerup) Report(TaskTarget::NoPowerUpsWithoutScore, points);
}

// The magnitude is added as it is, without the multiplier.
void GameStats::AddScoreForPickup(int magnitude) {
  AddScore(magnitude);
  Report(TaskTarget::NoPowerUpsWithoutScore, magnitude);
}

void GameStats::AddScore(int points) {
  // The sum is made in 64 bits so that it can't overflow before it is clamped, and the score never
  // drops below 0. The missions still get the unclamped points.
  runContext->score = std::max(ClampToInt(std::int64_t{runContext->score} + points), 0);
  for (const TaskTarget target : {TaskTarget::Score, TaskTarget::NoCoinsWithoutScore, TaskTarget::NoRollsWithoutScore,
                                  TaskTarget::NoJumpsWithoutScore, TaskTarget::NoJumpAndRollWithoutScore})
    Report(target, points);
}

// Uses the raw multiplier: 50 coins at 3 give 300.
int GameStats::CoinToScoreConversion(int coins) { return coins * PlayerInfo::Instance().rawMultiplier() * 2; }
void GameStats::SkipScore(float z) {
  // Converts track units to whole metres, with halves going to the even number: 100 units are 12.5
  // metres, which become 12.
  metersLastUsedForScore_ = static_cast<float>(RoundHalfEven(z / Game::distancePerMeter));
}

void GameStats::SetScoreBooster5Activated(bool active) {
  // Stored first, so that listeners who read the flag see the new value.
  runContext->scoreBooster5Activated = active;
  PlayerInfo::Instance().TriggerOnScoreMultiplierChanged();
}
void GameStats::SetScoreBoosterActivated(int bonus) {
  runContext->scoreBoosterActivated = bonus;
  PlayerInfo::Instance().TriggerOnScoreMultiplierChanged();
}

}  // namespace play
