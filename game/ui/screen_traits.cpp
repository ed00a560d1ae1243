#include "game/ui/screen_traits.h"

#include <algorithm>

#include "engine/draw/shader_values.h"
#include "game/platform/orvel_app.h"
#include "game/progression/rewards/reward_manager.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/screens/menu/boards/helm_screen.h"
#include "game/screens/menu/characters/ui_model_controller.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

UIScreenController& Screens() { return UIScreenController::Instance(); }

template <changescreen to> void CountChange() { AdStrategy::changeScreenTime(to); }

void ReportWayToCharacters() {
  TutorialController::DoActionIfInTheseSetp({TutorialStep::EndTutorial}, [] {
    OrvelApp::Statistics3(StatisticsEventOne::tutorial, "tutorial_action,clickcharacters");
  });
  if (Screens().GetTopScreenName() == ScreenName::menu) CountChange<changescreen::CharacterScreen>();
}

void ResetBoardAnimation() {
  if (HelmScreen* boards = Screens().GetScreen<HelmScreen>("HelmScreen")) boards->resetHelmAnimation = true;
}

void OfferAdvertisement() {
  CountChange<changescreen::MainScreen>();
  AdStrategy::NewShow20sAd(true);
}

void ClearLevelUpModel() {
  if (UIModelController* models = UIModelController::Instance()) models->ClearLevelUpPopup();
  commonValues->SetNumber(ShaderValue("_CharColor"), 1);
}

void CelebrateAllAtResult() {
  if (Screens().GetTopScreenName() == ScreenName::result) *RewardManager::canShowMultipleQueuedCelebrations = true;
}

// clang-format off
constexpr ScreenTraits table[] = {
    // screens
    {.name = ScreenName::menu,      .showsWorld = true, .endsResult = true},
    {.name = ScreenName::modeMenu,  .showsWorld = true, .endsResult = true},
    {.name = ScreenName::run,       .showsWorld = true, .endsResult = true, .keepsRunHints = true},
    {.name = ScreenName::result,    .backgroundAtOnce = true, .barsLightPopups = true},
    {.name = "CoinsUI_shop",        .shopBackground = true, .shop = true, .adOnWayToMenu = true,
                                    .barsLightPopups = true},
    {.name = "OffersUI_shop",       .shopBackground = true, .shop = true},
    {.name = "UpgradesUI_shop",     .shopBackground = true, .shop = true, .opensOverResult = true,
                                    .adOnWayToMenu = true, .answersUpgradeTip = true,
                                    .switchedByButton = CountChange<changescreen::UpgradeScreen>},
    {.name = "CharacterScreen",     .adOnWayToMenu = true, .pushedByButton = ReportWayToCharacters},
    {.name = "HelmScreen",          .adOnWayToMenu = true, .modelsStandStill = true,
                                    .switchedByButton = CountChange<changescreen::HelmetScreen>,
                                    .lastPopupLeaves = ResetBoardAnimation},
    {.name = "RankScreen",          .shopBackground = true},
    {.name = ScreenName::events,    .endsResult = true, .adOnWayToMenu = true, .preloadedScreen = true},

    // popups
    {.name = "HornorRankPopup",       .preloadedPopup = true},
    {.name = "Task_popup",            .preloadedPopup = true, .closedByButton = OfferAdvertisement},
    {.name = "BattlePassPopup",       .preloadedPopup = true},
    {.name = "PlayerLevelPopup",      .light = true, .keepsModels = true},
    {.name = "TeamWorkPreparePopup",  .keepsModels = true},
    {.name = "LevelUpPopup",          .showsLevelUpModel = true, .closedByButton = ClearLevelUpModel},
    {.name = ScreenName::celebration, .comesToFront = CelebrateAllAtResult},
};
// clang-format on

}  // namespace

const ScreenTraits& ScreenTraits::Of(std::string_view name) {
  static constexpr ScreenTraits ordinary{.name = ""};
  const auto found = std::ranges::find(table, name, &ScreenTraits::name);
  return found == std::end(table) ? ordinary : *found;
}

std::span<const ScreenTraits> ScreenTraits::All() { return table; }

}  // namespace play
