/*
 * Leads the game through the menu, the intro and the run, and keeps the run's clocks and speed.
 * EnterPhase ends whatever is going on and starts TopMenu or Intro as a routine; Intro ends by
 * handing over to Running. During a run, ChangeState keeps one movement state in state_, and Step
 * advances its routine once a frame. Until then state_ is null, and several methods take that as
 * the sign that no run is being played. Durations and speeds are differences between
 * clock.gameTime and stored start times, so moving a start time changes or stops them.
 */
#include "game/run/game.h"

#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/numbers.h"
#include "engine/device/back_key.h"
#include "engine/device/touches.h"
#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/motion/clip_player.h"
#include "engine/physics/character_controller.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/modes/worlds/crazy_runner_loading.h"
#include "game/net/facebook_manger.h"
#include "game/net/fetch_pictures.h"
#include "game/net/image_manager.h"
#include "game/net/server_manager.h"
#include "game/presentation/audio/audio_player.h"
#include "game/presentation/menu/top_menu_animations.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/models/helmet_model_preview_factory.h"
#include "game/presentation/runner/character_rendering.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game_stats.h"
#include "game/run/revive/save_me_manager.h"
#include "game/run/run_settlement.h"
#include "game/run/runner/boss.h"
#include "game/run/runner/character.h"
#include "game/run/runner/follow_z.h"
#include "game/run/states/bound_jump.h"
#include "game/run/states/character_state.h"
#include "game/run/states/flypack.h"
#include "game/run/states/mine_bound_jump.h"
#include "game/run/states/mine_car.h"
#include "game/run/states/running.h"
#include "game/run/states/speed_up.h"
#include "game/run/states/spring_jump.h"
#include "game/run/states/traversing_city.h"
#include "game/run/states/wall_walking.h"
#include "game/run/world.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/season/pass/battle_pass_btn.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/season/words/daily_words_data.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/social/promotion/promotion_game_info_manager.h"
#include "game/startup/init_assets.h"
#include "game/startup/load_scene.h"
#include "game/track/coins/in_air_coins_manager.h"
#include "game/track/coins/jump_coins_manager.h"
#include "game/track/laying/track_controller.h"
#include "game/track/obstacles/wall.h"
#include "game/track/pickups/pickup_particles.h"
#include "game/track/pickups/spawn_upgrade_manager.h"
#include "game/track/powerups/character_attachment_collection.h"
#include "game/track/powerups/super_shoes.h"
#include "game/track/waypoints/points_manager.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(Game)

namespace {

Global<Ref<Game>> instance;

/// The menu camera's vertical field of view. All phones see about the same width of the stage. A tablet sees more,
/// because otherwise the play button would cover the runner.
float StageFieldOfView(const Game& game) {
  // With a menuFieldOfView of 27, a narrow phone of aspect 0.45 gets 27 / 0.45 = 60 degrees. From
  // 0.5625 on the result stays at 48, so a wider tablet sees more at the sides.
  constexpr float designAspect = 0.5625f;
  return game.menuFieldOfView / std::min(CharacterCamera::Instance()->Aspect(), designAspect);
}

}  // namespace

Game* Game::Instance() { return instance->get(); }
CharacterController* Game::Charactercontroller() { return Character::Instance()->Get<CharacterController>(); }
CharacterAttachmentCollection& Game::attachment() const { return CharacterAttachmentCollection::Instance(); }

// The instance is stored first, so Instance() already works for everything that is called from
// here on.
void Game::Created() {
  *instance = this;
  character_ = Character::Instance();
  character_->Initialize();
  track_ = TrackController::Instance();
  camera_ = CharacterCamera::Instance();
  boss_ = Boss::Instance();
  boss_->Initialize();
  character_->OnStumble.Add(this, &Game::OnStumble);
  character_->OnCriticalHit.Add(this, &Game::OnCriticalHit);
  // Only the menu's field of view depends on the shape of the screen. During a run, the camera's
  // framing sets it.
  window->resized.Add(this, [this] {
    if (IsInTopMenu()) camera_->camera().fieldOfView = StageFieldOfView(*this);
  });
  currentLevelSpeed = speed.At(0);
  startGameTime_ = clock.gameTime;
  ImageManager::Instance().Load();
  FetchMissingPictures({ServerManager::Instance().OwnPictureUrl()});
  PromotionGameInfoManager::Instance().RequestPromotionGameInfo();
  if (PlayerInfo::Instance().hasFacebookLogin()) FacebookManger::Instance().LoginFacebook();
  BattlePassManager::Instance().RequestBattlePassInfo();
  CollectUpgradeManager::Instance().RequestCampaignInfo();
  DailyWordsData::Instance();  // its constructor checks whether a new day has begun
  RestoreAfterSpecialMode();
  HelmetModelPreviewFactory::PrepareHelmet();
  awakeDone = true;
}

void Game::Started() {
  runContext->dayOfWeek = clock.utc().weekDay();
  firstStart_ = true;
  StartTopMenu();
}

// ---- the menu

/// Ends the previous phase, however far it has come.
void Game::EnterPhase(Routine phase) {
  // A phase is a routine of this object too, so the old one must be stopped before the new one
  // starts.
  StopRoutines();
  ChangeState(nullptr);
  // A stopped BackToCheckPointSequence doesn't reach its last lines. Its flags and the pause are
  // therefore cleared here, or the next run would start with them.
  goingBackToCheckpoint_ = hitHandled_ = false;
  Running::Instance()->Pause = false;
  Start(std::move(phase));
}

void Game::StartTopMenu() { EnterPhase(TopMenu()); }

Routine Game::TopMenu() {
  IsInGame.Set(false);
  IsInTopMenu.Set(true);
  AudioPlayer::Instance().PlayMusic("Start_station_bg", 1);
  if (followZ) followZ->SetEnabled(false);
  boss_->MuteProximityLoop();
  track_->DeactivateTrackPieces();
  track_->ReturnToStartCity();
  attachment().Resume();
  attachment().StopWithNoEnding();
  // Called directly, because Step updates the attachments only while there is a movement state.
  attachment().Update();
  if (InAirCoinsManager* trail = InAirCoinsManager::Instance()) trail->ReleaseCoins();
  JumpCoinsManager::Instance().ReleaseCoins();

  // Sets the field of view for this screen, which SetCameraToTopMenu then keeps. The order of the
  // two calls matters.
  StageMenuSequence();
  camera_->SetCameraToTopMenu();
  StartIntro(!InSpecialMode());
  CharacterModel& model = *character_->characterModel;
  model.ShowCrazy1PS(false);
  model.ShowCrazy2PS(false);
  model.ShowCrazy3PS(false);
  // Only the first menu after the launch has the pan. LaunchPan also opens the main menu at its
  // end.
  if (firstStart_) co_await LaunchPan();
}

/// The camera's first pan across the stage. Each touch doubles its speed.
Routine Game::LaunchPan() {
  // The pan waits until the scene has finished loading, so that none of it is missed.
  co_await Until([] { return *LoadScene::finished; });
  ClipPlayer* pans = camera_->animation();
  ClipState* pan = pans ? pans->State("introPan") : nullptr;
  // Without the clip this stays 0, the loop is skipped and the menu opens at once. Inside the
  // loop, `pan` is therefore never null.
  float remaining = 0;
  if (pan) {
    pan->SetSpeed(1);
    pans->Play("introPan");
    remaining = pan->length();
  }
  while (remaining > 0) {
    if (touches->pressed()) {
      pan->SetSpeed(pan->speed() * 2);
      // The rest of the clip takes half as long at double speed. If 3 seconds are left, one touch
      // makes it 1.5 and a second touch right after it 0.75.
      remaining /= 2;
    }
    co_await NextFrame();
    remaining -= clock.frameTime;
  }
  firstStart_ = false;
  if (UIScreenController::isInstanced()) UIScreenController::Instance().ShowMainMenu();
}

// Sets up the stage for the menu. StartNewRun also calls it when a run follows another directly,
// so it must not rely on the menu being open.
void Game::StageMenuSequence() {
  ChangeState(nullptr);
  MineCar::Instance()->EndMineCar(false);
  boss_->ShowEnemies(false);
  // front() on an empty list would be undefined.
  if (!boss_->enemies.empty()) boss_->enemies.front()->SetLocalPosition(glm::vec3(0));
  boss_->StopRoutines();
  boss_->SetEnabled(false);
  character_->GoToStart();
  character_->characterModel->ResetFactor();
  topMenu->StartPlayIdleRummagesAnimation();
  camera_->SetEnabled(false);
  camera_->camera().fieldOfView = StageFieldOfView(*this);
  OnStageMenuSequence();
  SuperShoes::Instance().StopUse();
  Helmet::Instance().HardReset();
  Flypack::Instance()->activateHeadstart = false;
  GameStats::Instance().ClearPowerups();
  // EndRun has paused the powerups, and without this they would stay paused after a run that
  // wasn't revived.
  GameStats::Instance().pausePowerups = false;
}

// ---- a new run

void Game::StartGame() {
  StartNewRun(false, false);
  UIScreenController::Instance().PushScreen("IngameUI");
  SaveMeManager::ResetSaveMeForNewRun();
}

void Game::StartNewRun(bool /*duel*/, bool tryRole) {
  UIScreenController::Instance().ClosePopupplus("ExitPopup");  // the back key may have opened it right after the tap
  UIScreenController::Instance().DelayWaitingPopups();
  if (!IsInTopMenu()) StageMenuSequence();  // the intro begins on the menu's stage
  // If the player starts during the first pan, EnterPhase stops LaunchPan before it can clear
  // firstStart_ itself.
  firstStart_ = InLevelUpPop = false;
  canshowScoreBooster = canshowHead2000 = true;
  *AdStrategy::BeginNewGameTime = clock.gameTime;
  // Must come after the check above, which needs the old value to know whether the stage is
  // already set up.
  IsInTopMenu.Set(false);
  IsInGame.Set(true);
  AudioPlayer::Instance().PlaySound("ChristmasGameStart", 0.5f, 1, 1);
  PlayerInfo& player = PlayerInfo::Instance();
  player.ResetLevelUpTask();
  if (player.amountOfLevel() >= DailyChallengeDatas::minLevel) InDailyChallenge = true;
  NewDay::Check();  // the last result may have been open since yesterday
  // Begins the new day's challenges, unless the player can still collect rewards of the old ones.
  if (!InSpecialMode()) DailyChallengeDatas::canUnLockDailyTask();
  playType = player.tutorialCompleted() ? "endless" : "tutorial";
  runContext->dayOfWeek = clock.utc().weekDay();
  MineCar::NewPlayCanEnterMineAmount.Add(1);
  // From here on the intro runs as a routine. The calls after this line don't wait for it.
  EnterPhase(Intro());
  if (InitAssets* atmosphere = InitAssets::Instance(); atmosphere && !tryRole)
    atmosphere->SetCharacterShadowLight(InitAssets::menuHeight);
}

/// The camera swings in behind the runner, while the runner and the chaser leave the stage.
Routine Game::Intro() {
  PrepareRun();
  ClipPlayer* pans = camera_->animation();
  ClipState* pan = pans ? pans->State("startPan") : nullptr;
  constexpr float panSpeed = 0.6f, blendTime = 0.6f;
  if (pan) {
    pan->SetSpeed(panSpeed);
    pans->Play("startPan");
  }
  topMenu->OnNewGameStart();
  if (InitAssets* atmosphere = InitAssets::Instance()) atmosphere->SetSkyFogRate(1);
  MineCar::Instance()->IntoNewCar = false;
  *UIScreenController::isGetBtnPressed = true;
  OnIntroRun();

  // At a speed of 0.6, a pan of 3 seconds takes 5. Without the clip, the end is now and the loop
  // gives up after one frame.
  const double end = clock.gameTime + (pan ? pan->length() / panSpeed : 0);
  Camera& camera = camera_->camera();
  const float runFieldOfView = camera_->currentCameraFollowPlayerConfig.NormalConfig.FieldOfView();
  // The stage's field of view holds until 0.6 seconds before the end, because Lerp limits its
  // factor to 1. With 0.3 seconds left, it is halfway to the run's.
  for (co_await NextFrame(); clock.gameTime < end; co_await NextFrame())
    camera.fieldOfView =
        Lerp(runFieldOfView, StageFieldOfView(*this), static_cast<float>(end - clock.gameTime) / blendTime);

  newHightNext = false;
  // The last frame of the loop may stop just short of this value.
  camera.fieldOfView = runFieldOfView;
  if (pans) pans->Stop();  // otherwise it would hold the camera for another frame
  // Needs the runner's starting position, which PrepareRun has set, and a camera that no clip
  // moves any more.
  camera_->StartRun(character_->object().position(), {1, 0, 0, 0});
  boss_->SetEnabled(true);
  if (followZ) followZ->SetEnabled(true);
  topMenu->Continue();
  if (track_->IsRunningOnTutorialTrack) boss_->ResetCatchUp();
  isReadyForSlideinPowerups = Helmet::Instance().isAllowed = !track_->IsRunningOnTutorialTrack;
  // Comes last, because from here on Step drives the run and hits are handled.
  ChangeState(Running::Instance());
}

// Puts everything a run changes back to its beginning while the intro hides the change. The old
// attachments are ended before the new street is laid.
void Game::PrepareRun() {
  GameStats::Instance().Reset();
  HelmetModelPreviewFactory::PrepareHelmet();
  attachment().Resume();
  attachment().StopWithNoEnding();  // otherwise a board would break and clear the new street
  attachment().Update();
  Helmet::Instance().HardReset();
  introEnd_ = isDead = false;
  boss_->MuteProximityLoop();
  if (PickupParticles* particles = character_->CharacterPickupParticleSystem()) particles->RestCoinEffect();
  boss_->ShowEnemies(true);
  boss_->PlayIntro();
  CollectUpgradeManager::Instance().Restart();
  track_->Restart();
  track_->ResetALLtrack();
  // The first pieces are laid from the start of the track, after the old ones have been reset.
  track_->LayTrackPieces(0);
  curCityType = preCityType = 0;
  currentLevelSpeed = speed.At(0);
  initHelmLevelSpeed = currentHelmLevelSpeed = 0;
  // Both begin together but part later: startTime_ measures the length of the run, while
  // internalStartTime_ is the one that ChangeCurrentSpeed moves to reach another speed.
  startTime_ = internalStartTime_ = clock.gameTime;
  reportedSeconds_ = 0;
  character_->Restart();
  BattlePassBtn::SetStartState();
  SpawnUpgradeManager::Instance().Restart();
}

void Game::GameStart() {
  introEnd_ = true;
  const City* city = track_->GetCurrentCity();
  // Without a current city, there is no water to fall into.
  character_->allowWater = city && city->allowWaterPs;
  // GetStartGameDuration counts from here, whereas GetDuration counts from PrepareRun and so
  // includes the intro.
  startGameTime_ = clock.gameTime;
  *UIScreenController::isGetBtnPressed = false;
  OnGameStarted();
}

void Game::TriggerPause(bool pauseGame) {
  // True only on the change from running to paused, so a repeated pause doesn't save the earnings
  // again. The listeners are told each time.
  const bool halts = pauseGame && !paused_;
  paused_ = pauseGame;
  clock.timeScale = pauseGame ? 0 : 1;
  if (halts) RunSettlement::SaveEarnings();
  OnPauseChange(pauseGame);
}

// ---- each frame

void Game::Step() {
  // Saving is checked only while no movement state is active, so not in the middle of a run.
  if (!state_) PlayerInfo::Instance().CheckSave();
  // Comes before the state's routine, which then moves the runner with this frame's speed.
  UpdateClocks();
  for (const OptionalRef<PointsManager>& manager : PointsManagers)
    if (manager) manager->OnUpdate();
  if (state_) stateRoutine_.Step();
  if (!paused_ && state_) attachment().Update();
  GameStats::Instance().UpdatePowerupTimes(clock.frameTime);
  HandleBackKey();
  BattlePassManager::Instance().CheckForChange();
  RunSettlement::RetryUnsentScores();
}

void Game::UpdateClocks() {
  if (*SaveMeManager::IS_PURCHASE_RUNNING_INGAME || track_->IsRunningOnTutorialTrack) {
    // The start times move along with the clock, so the differences stand still. With the clock at
    // 100 and a start at 40, 60 seconds have passed both before and after the frame. Neither the
    // speed nor the duration grows during a purchase or the tutorial.
    for (double* time : {&startTime_, &startGameTime_, &internalStartTime_, &internalHelmStartTime})
      *time += clock.frameTime;
    return;
  }
  currentLevelSpeed = speed.At(static_cast<float>(clock.gameTime - internalStartTime_));
  if (TasksManager::Instance().inRun()) ReportSeconds();
  UpdateBoardSpeed();
}

/// The extra speed of a fast board takes one second to build up, and one second to fade when the board's time is up.
void Game::UpdateBoardSpeed() {
  if (BoardGivesNoSpeed()) return;
  // internalHelmStartTime marks the start of the current rise or fade, and initHelmLevelSpeed is
  // the speed at that moment. After half a second, the value is midway to its goal.
  const auto elapsed = static_cast<float>(clock.gameTime - internalHelmStartTime);
  if (Helmet::Instance().IsActive) currentHelmLevelSpeed = Lerp(initHelmLevelSpeed, superSpeed, elapsed);
  else currentHelmLevelSpeed = elapsed < 1 ? Lerp(initHelmLevelSpeed, currentLevelSpeed, elapsed) : 0;
}

void Game::ReportSeconds() {
  // Only whole seconds are reported, as the difference from the last report. After 12 reported
  // seconds, 13.4 reports 1 more, and a long frame that ends at 15.1 reports 3.
  const int second = Truncate(clock.gameTime - startTime_);
  if (second <= reportedSeconds_) return;
  TasksManager::Instance().PlayerDidThis(TaskTarget::TimeDeath, second - reportedSeconds_);
  reportedSeconds_ = second;
}

void Game::HandleBackKey() {
  // This only looks at the key. A branch that acts on it calls ConsumeBack first, so the key stays
  // available to others wherever nothing happens here.
  if (!BackPressed()) return;
  UIScreenController& screens = UIScreenController::Instance();
  if (screens.GetCurrentPopupName() == "RankLoadingPopup") return;  // that popup handles the key itself
  if (screens.PopupContains(CrazyRunnerLoading::name)) return;
  if (IsInGame() && screens.GetTopScreenName() != "PauseUI") {
    if (ConsumeBack()) screens.PopPauseInGame();
  } else if (screens.GetCurrentPopupName() == "ExitPopup") {
    if (ConsumeBack()) screens.ClosePopup();
  } else if (screens.GetTopScreenName() == "FrontUI") {
    if (!ConsumeBack()) return;
    AdStrategy::ExitShowAd();
    screens.PushPopup("ExitPopup");
  }
}

// ---- speed, distance, cities

bool Game::BoardGivesNoSpeed() const { return Helmet::Instance().IsActive && !Helmet::Instance().useSpeed; }
float Game::currentSpeed() const {
  // The faster of the two counts, so a board that is still building up speed never slows the
  // runner.
  return BoardGivesNoSpeed() ? currentSpeed_ : std::max(currentSpeed_, currentHelmLevelSpeed);
}
// A positive offset moves the start back and so reads the speed curve further on. After 30
// seconds, an offset of 10 gives the speed of second 40, while GetDuration is unchanged.
void Game::ChangeCurrentSpeed(float timeOffset) { internalStartTime_ -= timeOffset; }
float Game::GetDuration() const { return static_cast<float>(clock.gameTime - startTime_); }
float Game::GetStartGameDuration() const { return static_cast<float>(clock.gameTime - startGameTime_); }

void Game::LayTrackChunks() {
  track_->ChangeBackgroundMusic(character_->z);
  track_->LayTrackPieces(character_->z);
}
void Game::UpdateMeters() { GameStats::Instance().meters = std::round(character_->z / distancePerMeter); }

void Game::ResetEnemy() {
  // Undoes what EndRun did to the chaser, who then starts again out of sight.
  boss_->SetEnabled(true);
  boss_->MuteProximityLoop();
  boss_->ResetCatchUp();
  boss_->ResetModelRootPosition();
  boss_->ShowEnemies(false);
}

void Game::SetCurrentCityType(float type) {
  // The old type must be kept before it is overwritten, and exchange does both.
  preCityType = std::exchange(curCityType, type);
  cityOnceShowCount = 0;
}

// ---- the movement state

void Game::ChangeState(CharacterState* state) {
  // The old state leaves while state_ still points to it, and the new one is set before its Begin
  // runs, so both find themselves as the current state. Entering the same state again also runs
  // Leave and Begin. With null, an empty routine replaces the old one.
  if (state_) state_->Leave();
  state_ = state;
  stateRoutine_ = state ? state->Begin() : Routine();
}

bool Game::IsInRunningMode() const {
  // The check for null matters: without it, a missing instance would equal a missing state and the
  // answer would be true.
  return state_ && (state_ == Running::Instance() || state_ == MineCar::Instance());
}
bool Game::IsInFlypackMode() const { return state_ && state_ == Flypack::Instance(); }
bool Game::IsInSpringJumpMode() const { return state_ && state_ == SpringJump::Instance(); }
bool Game::IsInBoundJumpMode() const { return state_ && state_ == BoundJump::Instance(); }
bool Game::IsOffTheTrack() const { return IsInFlypackMode() || IsInSpringJumpMode() || IsInBoundJumpMode(); }
bool Game::HasSuperShoes() const { return attachment().IsActive(SuperShoes::Instance()); }

void Game::StartFlypack() {
  Flypack& flight = *Flypack::Instance();
  // The flight is one shared object, and an earlier Megaheadstart may have left its values there.
  flight.headStart = false;
  flight.powerType = PropType::flypack;
  ChangeState(&flight);
}
void Game::PickupFlypack() {
  StartFlypack();
  ++GameStats::Instance().flypackPickups;
}

void Game::Megaheadstart() {
  Flypack& flight = *Flypack::Instance();
  // If a head start is already active, the call doesn't begin a new flight and only passes the
  // input on to the listeners.
  if (!flight.activateHeadstart) {
    if (isDead) return;
    flight.headStart = true;
    flight.powerType = PropType::headstart2000;
    ChangeState(&flight);
  }
  OnTurboHeadstartInput();
}

void Game::StartSpringJump(bool willShowPickup) {
  // Set before ChangeState, because the state begins within that call. The other jumps and the
  // wall follow the same order.
  SpringJump::Instance()->willShowPickup = willShowPickup;
  ChangeState(SpringJump::Instance());
}
void Game::PickupPogostick(bool willShowPickup) {
  StartSpringJump(willShowPickup);
  ++GameStats::Instance().powerJumperPickups;
}

void Game::StartBoundJump(float jumpHeight, float jumpDistance, float totalDistance, const glm::vec3& position) {
  BoundJump::Instance()->SetBoundJumpData(jumpHeight, jumpDistance, totalDistance, position);
  ChangeState(BoundJump::Instance());
}
void Game::PickupBound(float jumpHeight, float jumpDistance, float totalDistance, float startY) {
  // The jump starts at the runner's place on the track but at the height the caller gives, which
  // may differ from the runner's own.
  StartBoundJump(jumpHeight, jumpDistance, totalDistance, {character_->x, startY, character_->z});
  ++GameStats::Instance().powerJumperPickups;
}

void Game::StartMineBoundJump(float jumpHeight, float jumpDistance, float totalDistance, const glm::vec3& position,
                              bool isOutCtl, float curSpeed, Object* endPos) {
  MineBoundJump::Instance()->SetBoundJumpData(jumpHeight, jumpDistance, totalDistance, position, isOutCtl, curSpeed,
                                              endPos);
  ChangeState(MineBoundJump::Instance());
}
void Game::PickupMineBound(float jumpHeight, float jumpDistance, float totalDistance, float startY, bool isOutCtl,
                           float curSpeed, Object* endPos) {
  StartMineBoundJump(jumpHeight, jumpDistance, totalDistance, {character_->x, startY, character_->z}, isOutCtl,
                     curSpeed, endPos);
  // Spring, bound and mine jumps share this one counter. The Start methods don't count, so they
  // suit jumps that weren't picked up.
  ++GameStats::Instance().powerJumperPickups;
}

void Game::PickupTransition() { ChangeState(TraversingCity::Instance()); }
void Game::StartSpeedUp() { ChangeState(SpeedUp::Instance()); }
void Game::OnStartWall(SwipeDir dir, Wall& wall) {
  // The state gets the wall's height and its far end along the track as numbers, not the wall
  // itself.
  WallWalking::Instance()->SetData(dir, wall.height, wall.Bounds().high().z);
  ChangeState(WallWalking::Instance());
}

}  // namespace play
