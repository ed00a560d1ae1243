#include "game/screens/menu/shop/ui_shop_screen.h"

#include "engine/core/fields.h"
#include "game/progression/chests/ui_chest_button.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(UIShopScreen)

void UIShopScreen::OpenAt(int barIndex) {
  UIScreenController& screens = UIScreenController::Instance();
  const std::string popup = screens.GetCurrentPopupName();
  if (popup == "HornorRankPopup" || popup == "BattlePassPopup") screens.ClosePopup();
  ShopManager::Instance().barIndex = barIndex;
  if (screens.GetTopScreenName() != "CoinsUI_shop") screens.SwitchScreen("CoinsUI_shop");
  else if (auto* shop = screens.GetScreen<UIShopScreen>("CoinsUI_shop")) shop->ResetScrollViewSmooth();
}

void UIShopScreen::Init() {
  UIBaseScreen::Init();
  InitializeCoinbox(true, true, true, true);
  for (const Ref<UIChestButton>& cell : uiChestButtons) cell->Init();
}

void UIShopScreen::Show() {
  UIBaseScreen::Show();
  for (const Ref<UIChestButton>& cell : uiChestButtons) cell->Refresh();
  AdStrategy::CloseBanner();
}

void UIShopScreen::Hide() {
  ShopManager::Instance().barIndex = 0;
  ShopManager::Instance().forceShowFreeVideoChest = false;
  UIBaseScreen::Hide();
}

}  // namespace play
