#include "game/progression/chests/box_helper.h"

#include "engine/core/fields.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/ui/kit/badge.h"
#include "game/ui/kit/padlock.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(BoxHelper)

/// On the result, a dot advertises the chest for a video until the player has opened it or tapped this button that day.
bool BoxHelper::VideoChestWaits() const {
  const PlayerInfo& player = PlayerInfo::Instance();
  return inGamOver && player.openFreeViewChestCountPerDay() == 0 && player.clickGameOverChestButtonCountPerDay() == 0;
}

void BoxHelper::Enabled() {
  SetPadlock(object(), PlayerInfo::Instance().tutorialStep() <= TutorialStep::EndTutorial);
  Step();
}

/// Checks in each frame, since a chest may become free at any moment.
void BoxHelper::Step() {
  const bool isIntroduced = PlayerInfo::Instance().tutorialStep() > TutorialStep::EndTutorial;
  const bool isFree = isIntroduced && ShopManager::Instance().IsCoolingDownOver_Free();
  tipGo->Show(isFree || (isIntroduced && VideoChestWaits()));
  tile->SetActive(isFree);
}

void BoxHelper::OnClickGo() {
  PlayerInfo& player = PlayerInfo::Instance();
  if (player.tutorialStep() <= TutorialStep::EndTutorial) return;
  ShopManager& shop = ShopManager::Instance();
  const bool leadsToChests = shop.IsCoolingDownOver_Free() || VideoChestWaits();
  if (leadsToChests) {
    constexpr int chests = 3;
    if (inGamOver && player.openFreeViewChestCountPerDay() == 0)
      player.clickGameOverChestButtonCountPerDay.Set(player.clickGameOverChestButtonCountPerDay() + 1);
    shop.barIndex = chests;
    shop.forceShowFreeVideoChest = inGamOver;
  }
  UIScreenController::Instance().PushScreen(leadsToChests ? "CoinsUI_shop" : "OffersUI_shop");
  AdStrategy::changeScreenTime(changescreen::ShopScreen);
  OrvelApp::Statistics3(StatisticsEventOne::interface_click, "interface,shop");
}

}  // namespace play
