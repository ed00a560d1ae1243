/*
 * Handles what follows when the runner hits something, up to the end of the run or a revival. A
 * hit is passed to the current movement state through HandleCriticalHit. WillDie takes one of
 * three ways: the helmet absorbs the crash, the tutorial goes back to a checkpoint, or EndRun
 * switches to the Die state, from which Revive1 returns to the track. hit_ keeps the latest kind
 * of hit, because the later steps use it to place the runner.
 */
#include "engine/core/clock.h"
#include "engine/core/delay.h"
#include "engine/core/object.h"
#include "engine/motion/clip_player.h"
#include "game/presentation/audio/audio_player.h"
#include "game/presentation/runner/character_rendering.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/revive/revive.h"
#include "game/run/run_settlement.h"
#include "game/run/runner/boss.h"
#include "game/run/runner/character.h"
#include "game/run/states/die.h"
#include "game/run/states/mine_car.h"
#include "game/run/states/running.h"
#include "game/run/tutorial/tutorial.h"
#include "game/track/laying/fade_show_fade_hide.h"
#include "game/track/laying/track_controller.h"
#include "game/track/obstacles/moving_o.h"
#include "game/track/powerups/helmet.h"

namespace play {

// ---- the runner hits something; the movement state decides what that means

void Game::OnCriticalHit(CriticalHitType type) {
  // Without a movement state, as in the menu or the intro, a hit has no effect.
  if (!state_) return;
  hit_ = type;
  const bool falls = type == CriticalHitType::FallIntoWater;
  if (falls && !Helmet::Instance().AbsorbsCrashes() && !MineCar::HasRunner() && character_->allowWater)
    DelayInvoke::delayDo([] { AudioPlayer::Instance().PlaySound("fall_into_water", true); }, 0.5f);
  else AudioPlayer::Instance().PlaySound("vesko_Hr_death", true);
  // Tells a StumbleDeathSequence that is still waiting that a crash came too, so it leaves out the
  // stumble animation.
  hitHandled_ = true;
  state_->HandleCriticalHit(!falls);
}

void Game::OnStumble(StumbleType, StumbleHorizontalHit, StumbleVerticalHit, const std::string&) {
  if (!character_->isStumbling || !state_ || isDead) return;
  hit_ = CriticalHitType::None;  // if this contact is also a crash, OnCriticalHit follows
  hitHandled_ = false;
  Start(StumbleDeathSequence());
}

Routine Game::StumbleDeathSequence() {
  currentSpeed_ = speed.min;
  co_await Seconds(0.2);
  // The run may have ended or changed its state during the wait.
  if (!IsInGame() || !IsInRunningMode()) co_return;
  // The flag is read and cleared in one step, so it can't count for the next stumble.
  if (!std::exchange(hitHandled_, false) && !Helmet::Instance().AbsorbsCrashes()) {
    const CharacterRendering& rendering = *CharacterRendering::Instance();
    rendering.characterAnimation()->CrossFade(rendering.animations.Pick(RunnerAction::StumbleDeath), 0.2f);
  }
  if (state_) state_->HandleCriticalHit(true);
}

void Game::WillDie() {
  if (Helmet::Instance().AbsorbsCrashes()) {
    AbsorbCrash();
  } else if (track_->IsRunningOnTutorialTrack) {
    // More hits during the delay must not start a second sequence.
    if (!goingBackToCheckpoint_) Start(BackToCheckPointSequence());
  } else {
    EndRun();
  }
}

void Game::AbsorbCrash() {
  boss_->Restart(true);
  Helmet::Instance().Stop = StopFlag::STOP;
  boss_->MuteProximityLoop();
  boss_->ResetCatchUp();
  if (character_->isStumbling) character_->StopStumble();
  GameStats::Instance().RemoveHoverHelmPowerup();
  LiftRunner();
  if (hit_ == CriticalHitType::HitB1Wall) character_->SetFrontToCheckPoint();
}

/// Lifts a runner who has fallen into water or below the street.
void Game::LiftRunner() {
  Object& runner = character_->object();
  glm::vec3 position = runner.position();
  // In water, a runner at -60 is put at -168 and one at -10 at 2. After other hits, only a height
  // below -190 changes: -200 becomes -120.
  if (hit_ == CriticalHitType::FallIntoWater) position.y = position.y < -45 ? -168 : 2;
  else if (position.y < -190) position.y += 80;
  runner.SetPosition(position);
}

Routine Game::BackToCheckPointSequence() {
  goingBackToCheckpoint_ = true;
  character_->StopChangingLane();
  Running::Instance()->Pause = true;
  co_await Seconds(backToCheckpointDelayTime);
  // Lifted even if the game was left during the wait; otherwise the next run would begin paused.
  Running::Instance()->Pause = false;
  if (IsInGame()) {
    character_->SetBackToCheckPoint(backToCheckpointZoomTime);
    co_await Seconds(backToCheckpointZoomTime);
    Tutorial::RepeatText();
  }
  goingBackToCheckpoint_ = false;
}

void Game::EndRun() {
  character_->StopChangingLane();
  GameStats::Instance().pausePowerups = true;
  MovingO::ActivateAutoPilot();
  boss_->SetEnabled(false);
  if (boss_->isShowing()) {
    ClipPlayer& runnerAnimation = *CharacterRendering::Instance()->characterAnimation();
    const auto plays = [&](std::string_view clip) {
      // The chaser's reaction depends on the runner's death clip, so that clip must already be
      // playing here. A missing clip counts as not playing.
      const ClipState* state = runnerAnimation.State(clip);
      return state && state->enabled();
    };
    if (plays("death_moving")) boss_->ShowEnemies(false);
    else if (plays("intoWater")) boss_->FallIntoWater();
    else boss_->CatchPlayer(runnerAnimation);
  }
  // Set before OnGameEnded, so its listeners already find the runner dead.
  isDead = true;
  RunSettlement::SaveEarnings();
  GameStats::Instance().duration = GetDuration();
  OnGameEnded();
  StopRoutines();
  ChangeState(Die::Instance());
}

// ---- the runner is revived, or the player declines

void Game::Revive1() {
  ResetEnemy();
  if (character_->isStumbling) character_->StopStumble();
  character_->ResetWalls();
  hitHandled_ = false;
  GameStats::Instance().pausePowerups = false;
  IsInGame.Set(true);
  StopRoutines();
  // Comes before the camera's Revive, which reads the runner's position and jumps there.
  LiftRunner();
  camera_->Revive();
  if (hit_ == CriticalHitType::HitB1Wall) character_->SetFrontToCheckPoint();
  // A runner who crashed in a mine car goes on in it.
  if (MineCar::HasRunner()) ChangeState(MineCar::Instance());
  else ChangeState(Running::Instance());
  isDead = false;
  setTrackFadeShow();
}

Routine Game::SkipRevive() {
  co_await Seconds(0.1);
  Die::Instance()->SkipRevive();
}

void Game::setTrackFadeShow() {
  // Reaches further at higher speed. With a distance of 100, a normalized speed of 1.5 and the
  // runner at 1000, everything before 1150 is shown.
  const float limit = character_->z + Revive::Instance()->RemoveObstaclesDistance * NormalizedGameSpeed();
  for (const Ref<TrackPiece>& piece : track_->activeTrackPieces)
    for (const Ref<FadeShowFadeHide>& faded : piece->fadeShowFadeHides)
      if (faded->object().position().z < limit) faded->Show();
}

}  // namespace play
