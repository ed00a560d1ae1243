/*
 * Runs a board ride as one routine, from a stock board or a pickup to its end. Begain starts the
 * timer and asks for the model, but the abilities wait for OnModelLoaded. It then checks every
 * frame whether the time is up, Stop is set or the model is missing. End takes the abilities back
 * before Break or Expire follows. After a crash the routine goes on until the street is clear,
 * which keeps the board in the collection.
 */
#include "game/track/powerups/helmet.h"

#include <algorithm>
#include <limits>

#include "engine/core/clock.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/draw/particles.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/character_controller.h"
#include "game/data/helmets.h"
#include "game/platform/orvel_app.h"
#include "game/presentation/audio/audio_player.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/models/droppable_model.h"
#include "game/presentation/models/helmet_model_preview_factory.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/runner/character.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/track/laying/track_controller.h"
#include "game/track/pickups/pickup_particles.h"
#include "game/track/powerups/character_attachment_collection.h"
#include "game/track/powerups/hand_magnet.h"
#include "game/track/powerups/helmet_manager.h"
#include "game/track/powerups/long_magnet.h"
#include "game/track/powerups/raft.h"

namespace play {

namespace {

constexpr float trialSeconds = 15;

Character& Runner() { return *Character::Instance(); }
// Game time and speed are written as a pair, so that the speed belongs to the moment of the
// change.
void ChangeSpeedFrom(float speed) {
  Game::Instance()->internalHelmStartTime = clock.gameTime;
  Game::Instance()->initHelmLevelSpeed = speed;
}
void HideSplinters() { Runner().helmetCrashParticleSystem->object().SetActive(false); }

}  // namespace

Helmet& Helmet::Instance() {
  static Global<Helmet> board;
  return *board;
}

// Asks the collection instead of IsActive, so a crash is also absorbed while the model is still
// loading.
bool Helmet::AbsorbsCrashes() const { return CharacterAttachmentCollection::Instance().IsActive(*this); }

// ---- how it starts

/// Adds the board only if it may be used, because even a refused board would absorb a crash as long as it is in the
/// collection. On a raft it isn't allowed: rafts lead into the mine, where the player would lose the board.
void Helmet::StartFromStock() {
  CharacterAttachmentCollection& running = CharacterAttachmentCollection::Instance();
  if (isAllowed && !isInCooldown && !running.IsActive(*this) && !running.IsActive(Raft::Instance()) &&
      PlayerInfo::Instance().GetUpgradeAmount(PropType::helmet) > 0)
    running.Add(*this);
}

void Helmet::StartFromPickup() {
  // Has to be read before HardReset, which clears IsActive. With 12 seconds left on the current
  // board, the new one gets at least 12.
  minSeconds_ = IsActive ? Powerup->timeLeft : 0;
  fromPickup_ = true;
  // Takes back the old board's abilities, and sets the flags so that Begain doesn't refuse the new
  // one.
  HardReset();
  CharacterAttachmentCollection::Instance().Add(*this);
}

void Helmet::Reset() {
  Runner().characterController()->SetEnabled(true);
  Runner().characterCollider->SetEnabled(true);
  Runner().characterModel->DroppableBoard().Show();
  HideSplinters();
}

// ---- the ride

Routine Helmet::Begain() {
  // The flag counts for one start, even if the next line refuses the board.
  const bool fromPickup = std::exchange(fromPickup_, false);
  if (!isAllowed || isInCooldown) co_return;
  StartRide(fromPickup);
  while (modelState_ != ModelState::Missing && Lasts()) co_await NextFrame();
  // Leaves before End, so a ride without a model causes no cool-down and no end event.
  if (modelState_ == ModelState::Missing) co_return GiveUp(fromPickup);

  End();
  if (Stop == StopFlag::STOP) {
    Break();
    co_await ClearTheStreet();
    co_return;
  }
  // STOP_NO_ENDING gets past both branches: no splinters, no sound and no mission progress, but
  // OnHardReset is still raised.
  if (Stop == StopFlag::DONT_STOP) Expire();
  isAllowed = true;
  OnHardReset();
}

void Helmet::StartRide(bool fromPickup) {
  GameStats& stats = GameStats::Instance();
  // Only a board from the stock is paid for and counted. GiveUp undoes exactly these two steps.
  if (!fromPickup) {
    PlayerInfo::Instance().UseUpgrade(PropType::helmet);
    ++stats.helmets;
    OrvelApp::Statistics3(StatisticsEventOne::board_use, ToString(HelmetManager::CurrentlyEquippedHelmet()), 1);
  }
  UISliderInController::HideTeachingHoverboard();
  TutorialController::ShowTeachingHoverboard.Set(1);
  TasksManager::Instance().PlayerDidThis(TaskTarget::Helmet, 1);

  Powerup = stats.RegisterPowerup(PropType::helmet);
  if (fromPickup && HelmetManager::Wedn()) Powerup->timeLeft = trialSeconds;
  // Comes after the trial time, so a pickup can't shorten a ride: 20 seconds left beat the 15 of a
  // trial. The exchange keeps the minimum from reaching the next ride.
  Powerup->timeLeft = std::max(Powerup->timeLeft, std::exchange(minSeconds_, 0));

  Runner().StopStumble();
  // Set before the request, because an answer that came within the call would otherwise be
  // overwritten.
  modelState_ = ModelState::Loading;
  // The lambda keeps its own request number. If the ride with request 4 ends, request_ becomes 5
  // and answer 4 is ignored.
  Runner().characterModel->AddHelmetModel(
      [this, request = ++request_](Object* model) { OnModelLoaded(request, model); });
  Runner().CharacterPickupParticleSystem()->PickedupPowerUp();
}

void Helmet::OnModelLoaded(int request, Object* model) {
  if (request != request_) return;  // too late: the model stays inactive, for the next ride
  modelState_ = model ? ModelState::Loaded : ModelState::Missing;
  if (!model) return;
  board_ = model;
  // During a pause the board stays dropped, and Resume brings it back.
  if (!Paused) Runner().characterModel->DroppableBoard().Show();
  OnSwitchToHelmet(model);
  OnStartHelmet();
  GrantAbilities();
  // Comes last, so listeners to the two events above still read false.
  IsActive = true;
}

// No abilities have to be dropped here, as they are granted only once a model has arrived.
void Helmet::GiveUp(bool fromPickup) {
  LogError("The board " + ToString(HelmetManager::CurrentlyEquippedHelmet()) + " has no model, so it can't be ridden.");
  if (!fromPickup) {
    PlayerInfo::Instance().IncreaseUpgradeAmount(PropType::helmet, 1);
    --GameStats::Instance().helmets;
  }
  Powerup->timeLeft = std::numeric_limits<float>::lowest();  // so low that the cool-down is over, too
}

// ---- how it ends

void Helmet::End() {
  // Makes a pending answer outdated. Otherwise a late model would grant abilities after the ride.
  ++request_;
  IsActive = false;
  isInCooldown = true;
  // A board that breaks with 12 seconds left goes to 0, so Lasts turns false. One that expired at
  // -0.02 keeps that value.
  Powerup->timeLeft = std::min(Powerup->timeLeft, 0.0f);
  DropAbilities();
  OnEndHelmet();
  HelmetModelPreviewFactory::UnLoadPrefab(board_.get(), false);
}

void Helmet::Expire() {
  TasksManager::Instance().PlayerDidThis(TaskTarget::HelmetExpire, 1);
  AudioPlayer::Instance().PlaySound("vesko_Hr_powerDown", true);
  if (!Runner().isFalling && !Runner().isJumping) OnRun();
}

void Helmet::Break() {
  Game& game = *Game::Instance();
  // There is no board yet if the crash came before the first model arrived.
  if (board_) board_->Get<DroppableModel>()->Hide();  // in the splinters
  Particles& splinters = *Runner().helmetCrashParticleSystem;
  splinters.object().SetActive(true);
  splinters.Play();
  AudioPlayer::Instance().PlaySound("vesko_Hr_H_crash", true);
  // For a fast board, End has already recorded a speed through DropAbilities. This overwrites it,
  // so Break has to come after End.
  ChangeSpeedFrom(0);  // the board's extra speed ends at once
  if (game.HitType() == CriticalHitType::FallIntoWater) OnJumpFromWater();
  OnRun();
  game.setTrackFadeShow();
}

/// STOP_NO_ENDING cuts this short. Otherwise the rest of it would happen in the next run.
Routine Helmet::ClearTheStreet() {
  const Game& game = *Game::Instance();
  const auto mayContinue = [this] { return Stop != StopFlag::STOP_NO_ENDING; };
  for (float remaining = WaitForParticlesDelay; remaining > 0 && mayContinue(); remaining -= clock.frameTime)
    co_await NextFrame();
  if (mayContinue())
    TrackController::Instance()->LayEmptyPieces(Runner().z, RemoveObstaclesDistance * game.NormalizedGameSpeed());
  // Measured in distance, not time. At a normalized speed of 1.5 the runner has to cover 135
  // units, which takes 0.9 seconds at 150 units a second.
  for (float distance = slowMotionDistance * game.NormalizedGameSpeed(); distance > 0 && mayContinue();
       distance -= game.currentLevelSpeed * clock.frameTime)
    co_await NextFrame();
  // Also reached when the waiting is cut short, so the splinters don't stay visible.
  HideSplinters();
}

// Abilities go first, while abilities_ still says what to release. Listeners to OnHardReset see
// the old flags, which are cleared after it.
void Helmet::HardReset() {
  DropAbilities();
  OnHardReset();
  Paused = IsActive = isInCooldown = false;
  isAllowed = true;
}

// ---- while the runner is off the track

void Helmet::Pause() {
  Paused = true;
  Runner().characterModel->DroppableBoard().Drop();
  // Releases what needs the track but keeps abilities_, so that Resume can switch the same ones on
  // again. The score multiplier stays.
  UseAbilities(false);
  OnPauseHelmet();
}

void Helmet::Resume() {
  Paused = false;
  // A board that has broken or expired in the meantime doesn't come back.
  if (Lasts()) Runner().characterModel->DroppableBoard().CatchUp();
  // After the end of a ride abilities_ is empty, so this switches nothing on.
  UseAbilities(true);
  if (IsActive) OnResumeHelmet();
}

// ---- abilities

void Helmet::GrantAbilities() {
  const Helmets::Helm& row = Helmets::helmData().at(HelmetManager::CurrentlyEquippedHelmet());
  // The order has to match the fields of Abilities. Four of them are bool, so a swap would still
  // compile.
  abilities_ = {row.useMagent, row.useSuperShoes, row.speed, row.sleep, row.useMutiplier()};
  // Asked before UseAbilities adds the board as a holder. Afterwards held would be true and the
  // sound would stay out.
  if (abilities_.magnet && !HandMagnet::Instance().held()) AudioPlayer::Instance().PlaySound("bmx_magnet_on", true);
  if (abilities_.multiplier > 0) GameStats::Instance().SetScoreBoosterActivated(abilities_.multiplier);
  // The speed is also kept in currentHelmLevelSpeed, because DropAbilities continues from it.
  if (abilities_.speed) ChangeSpeedFrom(Game::Instance()->currentHelmLevelSpeed = Game::Instance()->currentLevelSpeed);
  UseAbilities(!Paused);
}

void Helmet::UseAbilities(bool on) {
  // The board adds and removes itself as the holder, separately from a power-up that holds the
  // same variable.
  const auto hold = [&](VariableBool& shared) { on ? shared.Add(this) : shared.Remove(this); };
  if (abilities_.magnet) hold(HandMagnet::Instance().held);
  if (abilities_.superShoes) hold(LongMagnet::Instance().longMagnetSuction);
  if (abilities_.sleep) Runner().Sleep(on);
  useSpeed = abilities_.speed && on;
}

void Helmet::DropAbilities() {
  // Has to run before abilities_ is emptied, since it reads there what to release. A second call
  // finds nothing to release.
  UseAbilities(false);
  if (abilities_.multiplier > 0) GameStats::Instance().SetScoreBoosterActivated(0);
  if (abilities_.speed) ChangeSpeedFrom(Game::Instance()->currentHelmLevelSpeed);
  abilities_ = {};
}

}  // namespace play
