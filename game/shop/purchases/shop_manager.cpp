/*
 * Keeps a single ShopManager for the whole program, and hands an item for sale to "BuyPopup" as
 * its argument.
 */
#include "game/shop/purchases/shop_manager.h"

#include "engine/core/global.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

ShopManager& ShopManager::Instance() {
  static Global<ShopManager> instance;
  return *instance;
}

void ShopManager::SetShopType(const ShopPopupData& item) { UIScreenController::Instance().PushPopup("BuyPopup", item); }

}  // namespace play
