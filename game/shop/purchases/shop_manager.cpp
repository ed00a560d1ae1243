#include "game/shop/purchases/shop_manager.h"

#include "engine/core/global.h"

namespace play {

ShopManager& ShopManager::Instance() {
  static Global<ShopManager> instance;
  return *instance;
}

}  // namespace play
