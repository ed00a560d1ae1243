#include "game/modes/worlds/crazy_runner_loading.h"

#include <algorithm>

#include "engine/content/scenes.h"
#include "engine/core/clock.h"
#include "engine/core/delay.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/modes/worlds/special_mode.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/run/game.h"
#include "game/season/events/event_screen.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/startup/global_init.h"
#include "game/track/laying/track_controller.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(CrazyRunnerLoading)

namespace {

constexpr float minSeconds = 3;  // a change of worlds takes at least this long: half to unload, half to load

UIScreenController& Screens() { return UIScreenController::Instance(); }

std::vector<std::string> ScenesOf(World world) {
  if (world != World::Cities) return {ToString(world)};
  const GlobalInit& settings = *GlobalInit::Instance();
  return settings.debug ? std::vector{settings.cityScenename} : settings.citiesScenename;
}

void ReportFailure(World world, const std::string& scene, const std::string& reason) {
  LogError(Format("The scene {0} can't be loaded: {1}", scene, reason));
  const std::string key = world == World::Cities ? "SCENE_" + ToUpper(scene) : ToString(SpecialMode::Of(world).title);
  UISliderInController::OnErrorMessage(
      Format(Strings::Get(LanguageKey::SCENE_FAILED), Strings::Exists(key) ? Strings::Get(key) : scene));
}

}  // namespace

void CrazyRunnerLoading::GoTo(World world) {
  Game* game = Game::Instance();
  if (!game || Screens().PopupContains(name)) return;
  Screens().CloseAllPopups();
  if (world != World::Cities && !SpecialMode::IsOpen()) {
    BattlePassManager::Instance().ShowWhyClosed();
    world = World::Cities;
  }
  if (world == CurrentWorld()) {
    if (!InSpecialMode()) return;
    game->LendCharacter();
    return Screens().PushScreen(ScreenName::modeMenu);
  }

  *intro = !InSpecialMode();
  *change = InSpecialMode() && world != World::Cities;
  if (*intro) {
    // First, because the flag makes the next start return the noted runner if the game is killed.
    game->StoreOwnCharacter();
    TeamWorkData::InTeamWorkGame.Set(world == World::TeamWork);
  }
  Screens().PushPopup(name);
}

World CrazyRunnerLoading::Destination() {
  const bool team = TeamWorkData::InTeamWorkGame() != 0;
  if (*change) return team ? World::CrazyRunner : World::TeamWork;
  if (*intro) return team ? World::TeamWork : World::CrazyRunner;
  return World::Cities;
}

void CrazyRunnerLoading::Show() {
  UIBaseScreen::Show();
  AdStrategy::CloseBanner();
  if (!Game::Instance() || std::exchange(switching_, true)) return;
  const World to = Destination();
  ShowMode((to == World::Cities ? CurrentWorld() : to) == World::TeamWork);
  CoroutineC::StartCoroutineC(Switch(to));  // not on this popup: closing it must not leave a world half loaded
}

void CrazyRunnerLoading::ShowMode(bool isTeamwork) {
  for (const Ref<Object>& each : {titleteam, teampic}) each->SetActive(isTeamwork);
  for (const Ref<Object>& each : {titlecrazy, crazypic}) each->SetActive(!isTeamwork);
}

// ---- the switch

Routine CrazyRunnerLoading::Switch(World to) {
  const World from = CurrentWorld();
  elapsed_ = 0;
  slider->SetValue(0);
  constexpr float secondsToCover = 0.4f;
  co_await FillUntil(secondsToCover);

  if (std::exchange(*change, false)) {
    Game::Instance()->cc2();  // returns the player's own runner
    TeamWorkData::InTeamWorkGame.Set(to == World::TeamWork);
  }
  Game::Instance()->StartIntro(to == World::Cities);
  co_await Unload(from);
  co_await FillUntil(minSeconds / 2);
  co_await Load(to);
  if (!loaded_ && to != World::Cities) {
    co_await Unload(std::exchange(to, World::Cities));
    co_await Load(to);
  }
  co_await FillUntil(minSeconds);
  slider->SetValue(1);

  // These enter the new world.
  if (to == World::Cities) Game::Instance()->cc();
  else Game::Instance()->dd();
  if (from == World::Cities && to != from) co_await RealSeconds(1);  // gives the lent runner's model time to load
  co_await Arrive(from, to);
}

Routine CrazyRunnerLoading::Unload(World world) {
  TrackController::Instance()->DeactivateTrackPieces();  // they return objects that the shared scene has lent them
  for (const std::string& scene : ScenesOf(world)) {
    UnloadScene(scene);
    co_await NextFrame();
    Advance(0.5f);
  }
}

Routine CrazyRunnerLoading::Load(World world) {
  const std::vector<std::string> scenes = ScenesOf(world);
  std::vector<SceneRequest> requests;
  while (requests.size() < scenes.size() || !std::ranges::all_of(requests, &SceneRequest::done)) {
    if (requests.size() < scenes.size()) requests.emplace_back(scenes[requests.size()]);
    co_await NextFrame();
    float progress = 0;
    for (const SceneRequest& request : requests) progress += request.progress() / static_cast<float>(scenes.size());
    Advance(0.5f + progress / 2);
  }

  loaded_ = true;
  for (std::size_t i = 0; i < scenes.size(); ++i) {
    const bool hasTrack = world == World::Cities || TrackController::Instance()->HasTrack(scenes[i]);
    if (requests[i].succeeded() && hasTrack) continue;
    ReportFailure(world, scenes[i], requests[i].succeeded() ? "it has no track" : requests[i].error());
    loaded_ = false;
  }
}

/// Opens the screen of the new world. The loading picture stays until the old screen and the sky behind it are gone.
Routine CrazyRunnerLoading::Arrive(World from, World to) {
  const char* screen = to == World::Cities ? ScreenName::events : ScreenName::modeMenu;
  *EventScreen::locatedNum = 0.5f;
  *EventScreen::mode = from;
  Screens().PushScreen(screen);
  const double limit = clock.realTime + 2;
  co_await Until([=] { return Screens().GetTopScreenName() == screen || clock.realTime > limit; });
  constexpr double skyLeaves = 0.1;
  co_await RealSeconds(skyLeaves);
  switching_ = false;
  Screens().ClosePopupplus(name);
  UnloadUnusedAssets();
}

// ---- the bar

Routine CrazyRunnerLoading::FillUntil(float seconds) {
  while (elapsed_ < seconds) {
    co_await NextFrame();
    Advance(1);
  }
}

/// Moves the bar on to the progress of the work, but never ahead of the time. While the work makes no progress, the bar
/// still creeps on a little.
void CrazyRunnerLoading::Advance(float progress) {
  constexpr float creep = 0.05f;  // the fraction of the remaining bar that it gains per second
  elapsed_ += clock.realFrameTime;
  const float crept = slider->value + (1 - slider->value) * creep * clock.realFrameTime;
  slider->SetValue(std::min(elapsed_ / minSeconds, std::max(progress, crept)));
}

}  // namespace play
