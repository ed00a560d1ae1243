// Changes of screen that are occasions for advertisements.
#include <algorithm>

#include "engine/core/announcement.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/ui/screen_change.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

// Only a return from one of these screens counts as an occasion here. ReturnToMenu then starts a
// new visit for the counter and may show an interstitial.
const Subscription screenClosing(UIScreenController::screenClosing, [](std::string_view screen, std::string_view next) {
  constexpr std::string_view menuScreens[] = {"CoinsUI_shop", "UpgradesUI_shop", "CharacterScreen", "HelmScreen",
                                              ScreenName::events};
  if (next == ScreenName::menu && std::ranges::count(menuScreens, screen) > 0) AdStrategy::ReturnToMenu();
});

// A switch of screen only counts towards the menu's next interstitial. The other types of change
// matter only for the banner over the shop of a finished run.
const Subscription screenOpening(ScreenChange::screenOpening, [](ScreenChangeType type, std::string_view screen) {
  if (type == ScreenChangeType::SwitchScreen) {
    if (screen == "HelmScreen") AdStrategy::changeScreenTime(changescreen::HelmetScreen);
    // ShowBanner would mark the banner as showing even for a player without advertisements, so
    // that player is excluded beforehand.
    if (screen == "UpgradesUI_shop") AdStrategy::changeScreenTime(changescreen::UpgradeScreen);
  } else if (ScreenChange::IsShopOfGameOver() && !PlayerInfo::Instance().hasRemoveAd()) {
    // The button leads back to the result, whatever screen it names.
    AdStrategy::ShowBanner(TavroSdk::POS_BANNER_MIDDLE_TOP, "ingame", "ingame");
  }
});

}  // namespace

}  // namespace play
