#pragma once

#include <vector>

#include "game/ui/ui_base_screen.h"

namespace play {

class UIChestButton;

/// The shop, "CoinsUI_shop". So far it has the coin box and the chests, and nothing to scroll.
class UIShopScreen : public UIBaseScreen {
 public:
  COMPONENT(UIShopScreen, uiChestButtons)
  std::vector<Ref<UIChestButton>> uiChestButtons;

  static constexpr int coinSection = 1, keySection = 2;  // as ShopManager::barIndex counts
  /// From anywhere, also from the shop itself.
  static void OpenAt(int barIndex);
  void ResetScrollViewSmooth() {}  // to the section of ShopManager::barIndex

  void Init() override;
  void Show() override;
  void Hide() override;
};

}  // namespace play
