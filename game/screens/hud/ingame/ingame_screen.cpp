/*
 * Runs the display of a run: score, coins, multiplier, the countdown that ends a pause, and the
 * power-up that a revive has promised. Init subscribes to the game, its statistics and the
 * profile, and these events refresh the labels; the score is polled in Step instead. Show either
 * counts down for a paused game or resets the HUD for a new run, which OnGameStarted then reveals.
 * started_ keeps Step idle until then. The handles countdown_ and multiplierCount_ keep a second
 * countdown or count from running beside the first.
 */
#include "game/screens/hud/ingame/ingame_screen.h"

#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/my_tween.h"
#include "engine/core/text.h"
#include "engine/draw/camera.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget.h"
#include "engine/widgets/widget_camera.h"
#include "engine/widgets/widget_tween.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/worlds/special_mode.h"
#include "game/platform/tavro_sdk.h"
#include "game/presentation/audio/audio_player.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/runner/character_rendering.h"
#include "game/profile/player_info.h"
#include "game/progression/levels/levelup_ingame.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/revive/save_me_manager.h"
#include "game/run/runner/character.h"
#include "game/run/states/mine_car.h"
#include "game/run/states/traversing_city.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/screens/hud/ingame/helmet_button_help.h"
#include "game/screens/hud/ingame/ingame_chest_picked_helper.h"
#include "game/screens/hud/ingame/slidein_powerup_helper.h"
#include "game/season/campaigns/collect_fly_helper.h"
#include "game/season/weekly/weekly_collect_fly_helper.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/track/laying/track_controller.h"
#include "game/track/powerups/character_attachment_collection.h"
#include "game/track/powerups/coin_magnet.h"
#include "game/track/powerups/super_shoes.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/language.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(IngameScreen)

namespace {

constexpr glm::vec4 defaultColor{1, 219 / 255.0f, 0, 1}, boostedColor{191 / 255.0f, 233 / 255.0f, 253 / 255.0f, 1};
constexpr glm::vec4 countingColor{0, 156 / 255.0f, 1, 1}, white{1};

/// Where the middle of the runner's body is on the screen, in world coordinates of the widgets on this layer.
glm::vec3 PositionOnScreen(const Object& runner, int layer) {
  constexpr glm::vec3 chest{0, 9, 0};
  const Camera* camera = Camera::Main();
  const WidgetCamera* screens = WidgetCamera::For(layer);
  // Goes from the world to the screen through the main camera, then back into the widgets' world
  // through the camera of their layer. If either camera is missing, the result is the origin.
  return camera && screens ? screens->ToWorld(camera->ToScreen(runner.position() + chest)) : glm::vec3(0);
}

}  // namespace

IngameScreen* IngameScreen::Instance() { return UIScreenController::Instance().GetScreen<IngameScreen>("IngameUI"); }

void IngameScreen::Init() {
  UIBaseScreen::Init();
  if (Game* game = Game::Instance()) {
    game->OnIntroRun.Add(this, &IngameScreen::OnIntroRun);
    game->OnGameStarted.Add(this, &IngameScreen::OnGameStarted);
  }
  GameStats& stats = GameStats::Instance();
  stats.OnCoinsChanged.Add(this, &IngameScreen::OnCoinsChanged);
  stats.OnChestsChanged.Add(&IngameChestPickedHelper::Show);
  stats.OnCollectsChanged.Add(&CollectFlyHelper::Show);
  stats.OnWeeklyCollectsChanged.Add(&WeeklyCollectFlyHelper::Show);
  PlayerInfo::Instance().onScoreMultiplierChanged.Add(this, &IngameScreen::UpdateMultiplier);
  PlayerInfo::Instance().onLevelChanged.Add(this, &IngameScreen::OnLevelChanged);
  Language::OnChanged->Add(this, &IngameScreen::ShowCoins);
  // Has to be known before the first event, because OnLevelChanged celebrates any level above it.
  // If it stayed 0, a player at level 7 would be congratulated for nothing.
  level_ = PlayerInfo::Instance().amountOfLevel();
  // The subscription above only covers later events, so the banner for the present run is
  // requested by hand.
  OnIntroRun();
}

// ---- a run begins

void IngameScreen::OnIntroRun() {
  if (!PlayerInfo::Instance().hasRemoveAd())
    AdStrategy::ShowBanner(TavroSdk::POS_BANNER_MIDDLE_TOP, "ingame", "ingame");
}

void IngameScreen::Show() {
  UIBaseScreen::Show();
  TavroSdk::Instance().SetBACK_HOME_AD_TIME(false);
  Game* game = Game::Instance();
  if (!game) return LogError("You must be running the wrong scene");
  IngameChestPickedHelper::Hide();
  CollectFlyHelper::Hide();
  WeeklyCollectFlyHelper::Hide();
  pauseButton->SetActive(true);
  // A paused game means that the HUD returns in the middle of a run, so the display, the score and
  // started_ must keep their state. Only a new run is reset below.
  if (game->isPaused()) {
    CountDown();
  } else {
    TasksManager::Instance().SetInRun(true);
    // Makes Step idle again and lets OnGameStarted through; if it stayed true, the display hidden
    // below would not return in a second run.
    started_ = false;
    display->object().SetActive(false);
    multiplierLabel->color = defaultColor;
    helmetBtnHelp->Init();
    slideinPowerupHelper->HidePowerups(true);
    if (game->canshowTaskTip) {
      AdStrategy::CloseBanner();
      UIScreenController::Instance().PushPopup("InGameTaskPopup");
    }
  }
  UpdateMultiplier();
}

void IngameScreen::OnGameStarted() {
  const Game& game = *Game::Instance();
  if (!isActive()) return;  // the popup with the missions may stay open for longer than a short run
  // A call that comes before the intro and the tip have ended is dropped, not remembered, so
  // another has to follow. started_ turns away repeats, which would fade the HUD in again and
  // start a second HintAtBoard.
  if (started_ || game.canshowTaskTip || !game.IsIntroEnd()) return;
  display->object().SetActive(true);
  AlphaTween::FadeIn(display->object(), 0.15f);
  started_ = true;
  // Differs even from a score of 0, so the next Step rewrites the label and the previous run's
  // figure can't remain.
  score_ = -1;
  OnCoinsChanged();
  ShowMode();
  CollectFlyHelper::Init();
  Start(HintAtBoard());
}

/// Explains boards to a player who has some but has never used one. A finger that points at a boost comes first.
Routine IngameScreen::HintAtBoard() {
  co_await Until([this] {
    const Game& game = *Game::Instance();
    const bool canRide = game.IsInRunningMode() && !game.isDead && !game.isPaused();
    return canRide && !game.isReadyForSlideinPowerups && !slideinPowerupHelper->IsTeaching();
  });
  // These checks are made once, after the wait, so they see what the player owns at that moment.
  // If one fails, the routine ends and nothing tries again until OnGameStarted next gets through.
  const PlayerInfo& player = PlayerInfo::Instance();
  const bool known = TutorialController::ShowTeachingHoverboard() != 0;
  if (known || player.numberOfRuns() == 0 || player.tutorialStep() == TutorialStep::Begin) co_return;
  if (player.GetUpgradeAmount(PropType::helmet) == 0) co_return;
  UISliderInController::QueueMessage(Strings::Get(LanguageKey::HOVERBOARD_POPUP_DESCRIPTION_2));
  UISliderInController::ShowTeachingHoverboard();
}

// ---- during a run

void IngameScreen::Step() {
  if (!started_) return;
  // Tested in each frame, because a ride in the mine car can begin or end at any time during the
  // run.
  helmetBtnHelp->object().SetActive(!MineCar::Instance()->isActive);
  GameStats& stats = GameStats::Instance();
  stats.CalculateScore();
  // The label is rewritten only when the number differs, which spares formatting the same text in
  // each frame.
  if (stats.score() != score_) ShowScore(stats.score());
  Game& game = *Game::Instance();
  // The flag is a request that is used up here. On the tutorial track it stays set, so the
  // power-ups slide in once the runner has left it. HintAtBoard also waits until it is cleared.
  if (game.isReadyForSlideinPowerups && !TrackController::Instance()->IsRunningOnTutorialTrack) {
    game.isReadyForSlideinPowerups = false;
    slideinPowerupHelper->ShowPowerups();
  }
  helmetBtnHelp->Show();
}

void IngameScreen::ShowScore(int score) {
  score_ = score;
  // Pads with zeros to six digits: 1234 becomes 001234, while 1234567 is shown in full.
  scoreLabel->SetText(Format("{0:D6}", score));
}
// Separate from OnCoinsChanged, so that a change of language rewrites the amount without the
// swell.
void IngameScreen::ShowCoins() { coinLabel->SetText(AmountText(GameStats::Instance().coins())); }
void IngameScreen::OnCoinsChanged() {
  ShowCoins();
  // Rewound first, so that a coin taken during a swell starts it again from the beginning.
  coinSwell->ToStart();
  coinSwell->PlayForward();
}

void IngameScreen::ShowMode() {
  dailyNameLable->SetKey(
      ToString(InSpecialMode() ? SpecialMode::Of(CurrentWorld()).title : LanguageKey::DAILY_TASK_TITLE01));
}

// ---- the multiplier

void IngameScreen::ShowMultiplier(int multiplier) {
  // Holds what the label says, which may lag behind the profile. CountMultiplierUp goes on from
  // this number.
  multiplier_ = multiplier;
  multiplierLabel->SetText(FactorText(multiplier));
}

void IngameScreen::ResetMultiplierLabelColour() {
  multiplierLabel->color = GameStats::Instance().scoreBooster5Activated() ? boostedColor : defaultColor;
}

/// The HUD adds a new level to the multiplier only when the level's star has arrived.
int IngameScreen::TargetMultiplier() const {
  const PlayerInfo& player = PlayerInfo::Instance();
  // With 12 in the profile, the label stays at 11 while the star flies, or at 10 if doubleScore()
  // makes the level count twice.
  const int levelBonus = player.doubleScore() ? 2 : 1;
  return player.scoreMultiplier() - (levelupHelper->isUnderWay() ? levelBonus : 0);
}

void IngameScreen::UpdateMultiplier() {
  const bool countsUp = GameStats::Instance().scoreBooster5Activated() && !PlayerInfo::Instance().doubleScore() &&
                        object().ActiveInScene();
  if (multiplierCount_.Running()) {
    // The running count reads its target anew at each step, so it picks up the change by itself.
    if (countsUp) return;
    Stop(multiplierCount_);
    // The count was stopped somewhere between two colours, and the label would keep that blend.
    ResetMultiplierLabelColour();
  }
  // Only a rise is counted. A target equal to or below the shown number appears at once.
  if (countsUp && multiplier_ < TargetMultiplier()) multiplierCount_ = Start(CountMultiplierUp());
  else ShowMultiplier(TargetMultiplier());
}

/// Counts up, step by step, what a score booster adds.
Routine IngameScreen::CountMultiplierUp() {
  constexpr float stepsEachSecond = 4;
  // From 3 to a target of 5 the label shows 4, 5 and 5 again: last becomes true only when the
  // number has already arrived, so the final pass just fades to the boosted colour. Each pass
  // takes a quarter of a second. If the target has dropped below the label, the final pass sets
  // the label down to it.
  for (bool last = false; !last;) {
    const int target = TargetMultiplier();
    last = multiplier_ >= target;
    ShowMultiplier(last ? target : multiplier_ + 1);
    for (float progress = 0; progress < 1; progress += clock.frameTime * stepsEachSecond) {
      multiplierLabel->color = Lerp(white, last ? boostedColor : countingColor, progress);
      co_await NextFrame();
    }
  }
  // The loop ends when progress reaches 1 without drawing that value, so the exact colour is set
  // here.
  multiplierLabel->color = boostedColor;
}

/// Also called when a purchase has raised the multiplier. That isn't a new level, so there is nothing to celebrate.
void IngameScreen::OnLevelChanged() {
  // The new level is stored before any return below, so one that was gained behind a hidden HUD
  // isn't celebrated later.
  const int before = std::exchange(level_, PlayerInfo::Instance().amountOfLevel());
  if (level_ <= before) return UpdateMultiplier();
  if (!object().ActiveInScene() || UIScreenController::Instance().GetCurrentPopupName() == "LevelUp_TaskPopup") return;
  const Character& runner = *Character::Instance();
  runner.characterModel->PlayLevelup();
  CharacterRendering::Instance()->OnLevelup();
  // A count under way would go on writing numbers and colours to the label while the star flies
  // towards it.
  Stop(multiplierCount_);
  ResetMultiplierLabelColour();
  levelupHelper->MoveTowards(PositionOnScreen(runner.object(), object().layer), multiplierLabel->object().position(),
                             [this] {
                               AudioPlayer::Instance().PlaySound("UI_MultipilierNumberChange", true);
                               ShowMultiplier(TargetMultiplier());
                             });
  // Has to follow MoveTowards, because TargetMultiplier holds the new level back only while the
  // star is under way. The callback asks again on arrival and so includes changes made during the
  // flight.
  ShowMultiplier(TargetMultiplier());
}

// ---- sprites of the HUD

Routine IngameScreen::AnimateColor(Ref<Sprite> sprite, glm::vec4 from, glm::vec4 to, float speedFactor) {
  co_await RealSeconds(0.2);
  // The lambda may refer to the parameters, because they are copies that live in the routine's
  // frame until the tween ends. The sprite can disappear meanwhile, so it is tested at each step.
  co_await myTween::RealtimeTo(1 / speedFactor, 0, 1, [&](float progress) {
    if (sprite) sprite->color = Lerp(from, to, progress);
  });
}

Routine IngameScreen::AnimateSize(Ref<Sprite> sprite, glm::vec2 from, glm::vec2 to, float speedFactor) {
  co_await myTween::RealtimeTo(1 / speedFactor, 0, 1, [&](float progress) {
    if (!sprite) return;
    // Sizes are whole numbers. Rounding up shows at least 1 as soon as a sprite starts to grow
    // from 0, and a whole target is still met exactly at the end.
    const glm::ivec2 size(glm::ceil(Lerp(from, to, progress)));
    sprite->SetWidth(size.x);
    sprite->SetHeight(size.y);
  });
}

// ---- the countdown before a paused run continues

void IngameScreen::CountDown() {
  Game::Instance()->TriggerPause(true);
  // Two routines at once would both write the labels, and the first to finish would continue the
  // run under the other.
  Stop(countdown_);
  countdown_ = Start(CountDownAndContinue());
}

/// Counts in real time, because the game is paused, and waits while the player is away.
Routine IngameScreen::CountDownAndContinue() {
  constexpr float speed = 1.75f, growth = 0.5f, fade = 0.3f;
  ShowCountdown(true);
  // The count takes 3 / 1.75, or about 1.7 seconds. At 2.4 the label says 3 at a scale of 1 + 0.5
  // * 0.6 = 1.3, so each figure starts at its normal size and grows until the next replaces it.
  // Both labels fade during the last 0.3: at 0.15 their alpha is 0.5.
  for (float remaining = 3; remaining >= 0; remaining -= clock.realFrameTime * speed) {
    countdownLabel->SetText(ToString(static_cast<int>(std::ceil(remaining))));
    countdownLabel->object().SetLocalScale(1 + growth * (std::ceil(remaining) - remaining));
    for (Label* label : {countdownLabel.get(), countdownStartingLabel.get()})
      label->SetAlpha(std::min(remaining / fade, 1.0f));
    co_await NextFrame();
    co_await Until([] { return UIScreenController::Instance().GameIsFocused(); });
  }
  ContinueRun();
  StartGift();
}

void IngameScreen::ShowCountdown(bool shown) {
  countdownStartingLabel->object().SetActive(shown);
  countdownLabel->object().SetActive(shown);
}

void IngameScreen::ContinueRun() {
  ShowCountdown(false);
  Game::Instance()->TriggerPause(false);
  runContext->sameLaneTimeStamp = clock.gameTime;
}

/// Starts the power-up that came with a revive for a video.
void IngameScreen::StartGift() {
  Game& game = *Game::Instance();
  // Taking the gift also clears it, so the countdown after a later, ordinary pause gives nothing.
  PropType gift = std::exchange(*SaveMeManager::propType, PropType::_notset);
  // Since the power-up was promised, the runner may have entered a portal, or the track ahead may have no room for
  // flights.
  const bool flies = gift == PropType::flypack || gift == PropType::headstart2000;
  const bool inPortal = game.characterState() == TraversingCity::Instance();
  // The magnet is the substitute because it needs nothing from the track. Super shoes pass this
  // test unchanged, even in a portal.
  if (flies && (inPortal || !TrackController::Instance()->Has(TrackPieceType::Jetpack))) gift = PropType::coinmagnet;
  switch (gift) {
    case PropType::coinmagnet: return game.attachment().Add(CoinMagnet::Instance());
    case PropType::supershoes: return game.attachment().Add(SuperShoes::Instance());
    case PropType::flypack: return game.StartFlypack();
    case PropType::headstart2000: return game.Megaheadstart();
    default: return;
  }
}

/// The popup that had paused the run has closed.
void IngameScreen::OnGainFocus() {
  UIBaseScreen::OnGainFocus();
  const Game* game = Game::Instance();
  // A running countdown lifts the pause itself, and continuing here would cut it short. While the
  // app is out of focus, the game stays paused.
  if (game && game->isPaused() && !countdown_.Running() && UIScreenController::Instance().GameIsFocused())
    ContinueRun();
}

void IngameScreen::Hide() {
  // A countdown left running could lift the pause although the HUD has gone.
  Stop(countdown_);
  ShowCountdown(false);
  UIBaseScreen::Hide();
}

}  // namespace play
