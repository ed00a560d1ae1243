/*
 * Answers by name what is special about a screen or popup, so it works before anything is loaded.
 * A trait that a row doesn't mention keeps its default, false. Both functions hand out references
 * into static storage, which stay valid as long as the program runs.
 */
#include "game/ui/screen_traits.h"

#include <algorithm>

namespace play {

namespace {

// clang-format off
constexpr ScreenTraits table[] = {
    // screens
    {.name = ScreenName::menu,     .showsWorld = true, .closesResult = true},
    {.name = ScreenName::modeMenu, .showsWorld = true, .closesResult = true},
    {.name = ScreenName::run,      .showsWorld = true, .closesResult = true},
    {.name = ScreenName::result,   .blocksLightPopups = true},
    {.name = "CoinsUI_shop",       .shopBackground = true, .shop = true, .blocksLightPopups = true},
    {.name = "OffersUI_shop",      .shopBackground = true, .shop = true},
    {.name = "UpgradesUI_shop",    .shopBackground = true, .shop = true, .opensOverResult = true, .closesUpgradeTip = true},
    {.name = "RankScreen",         .shopBackground = true},
    {.name = ScreenName::events,   .closesResult = true, .preloadedScreen = true},

    // popups
    {.name = "HornorRankPopup",      .preloadedPopup = true},
    {.name = "Task_popup",           .preloadedPopup = true},
    {.name = "BattlePassPopup",      .preloadedPopup = true},
    {.name = "PlayerLevelPopup",     .lightDismiss = true, .keepsModels = true},
    {.name = "TeamWorkPreparePopup", .keepsModels = true},
    {.name = "LevelUpPopup",         .showsLevelUpModel = true},
};
// clang-format on

}  // namespace

const ScreenTraits& ScreenTraits::Of(std::string_view name) {
  static constexpr ScreenTraits ordinary{.name = ""};
  // Only the exact name matches: "CoinsUI_shop" finds its row, while "CoinsUI" gets ordinary, with
  // every flag false. If two rows had the same name, the first would win.
  const auto found = std::ranges::find(table, name, &ScreenTraits::name);
  return found == std::end(table) ? ordinary : *found;
}

std::span<const ScreenTraits> ScreenTraits::All() { return table; }

}  // namespace play
