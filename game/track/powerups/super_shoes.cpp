/*
 * Wears the shoes for as long as the timer lasts, by holding LongMagnet's shared variable.
 * Meanwhile superSneakerTime marks the start of the stretch not yet reported to the missions.
 * Pause and the end of the ride report that stretch, and Resume begins a new one.
 */
#include "game/track/powerups/super_shoes.h"

#include "engine/core/clock.h"
#include "engine/core/global.h"
#include "engine/core/numbers.h"
#include "game/presentation/audio/audio_player.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/game_stats.h"
#include "game/run/runner/character.h"
#include "game/track/powerups/long_magnet.h"

namespace play {

namespace {

void StartCounting() { GameStats::Instance().superSneakerTime = clock.gameTime; }

void ReportSecondsWorn() {
  TasksManager::Instance().PlayerDidThis(TaskTarget::RunWithSuperSneakers,
                                         Truncate(clock.gameTime - GameStats::Instance().superSneakerTime));
  // Starts again at once, so no second is reported twice. Of 7.8 seconds, 7 are reported and the
  // rest is dropped.
  StartCounting();
}

}  // namespace

SuperShoes& SuperShoes::Instance() {
  static Global<SuperShoes> shoes;
  return *shoes;
}

Routine SuperShoes::Begain() {
  StartTimer(PropType::supershoes);
  Character::Instance()->StopStumble();
  StartCounting();
  LongMagnet::Instance().longMagnetSuction.Add(this);
  IsActive = true;
  OnSwitchToSuperShoes();

  while (Lasts()) co_await NextFrame();

  StopUse();
  // Shoes that are stopped early go without the sound.
  if (RanOut()) AudioPlayer::Instance().PlaySound("vesko_Hr_powerDown", true);
  ReportSecondsWorn();
  SuperShoesOnStop();
}

void SuperShoes::StopUse() {
  IsActive = false;
  LongMagnet::Instance().longMagnetSuction.Remove(this);
}

void SuperShoes::Pause() {
  // A second Pause must not report the time spent in the first.
  if (IsActive && !Paused) ReportSecondsWorn();
  Paused = true;
}

void SuperShoes::Resume() {
  StartCounting();
  Paused = false;
}

}  // namespace play
