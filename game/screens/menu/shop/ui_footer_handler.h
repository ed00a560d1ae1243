#pragma once

#include "game/data/prop_type.h"
#include "game/ui/widgets/i_foot_handler.h"

namespace play {

/// The shop's dock: three tabs, with dots that mark news, and the button that leaves the shop.
class UIFooterHandler : public IFootHandler {
 public:
  COMPONENT(UIFooterHandler, upgradesTab, shopTab, offersTab)
  ACTIONS(UIFooterHandler, OnClickLeave)
  Ref<Object> upgradesTab, shopTab, offersTab;

  void OnButtonClick(int selected) override;  // 1, 2 or 3: the tabs in this order
  void OnClickLeave();

  // The dots, and when each is lit
  void UpdateShopTip();  // when a free chest is ready
  void UpdateUpgradeTip() { CheckUpgraderRedPointTip(); }
  void CloseUpgradeTip() override;
  void CheckUpgraderRedPointTip();                // when the player can afford an upgrade
  void CheckOffersShopRedPointTip();              // until today's first offer has been taken
  static int GetUpgradeNeedMoney(PropType type);  // the price of the next tier, but at least 600; -1 if there is none
  static bool UpgradeIsAffordable();              // the player can afford at least one upgrade; false below level 3

  void Enabled() override;
  void Step() override { UpdateShopTip(); }  // a free chest can become ready, or be opened, in the shop
  void Disabled() override;

 private:
  void freshTip() { CheckOffersShopRedPointTip(); }
};

}  // namespace play
