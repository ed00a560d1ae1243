#pragma once

#include "game/data/prop_type.h"
#include "game/ui/widgets/i_foot_handler.h"

namespace play {

/// The three tabs of the shop, each a place of the dock, with dots that tell of news; and the way out.
class UIFooterHandler : public IFootHandler {
 public:
  COMPONENT(UIFooterHandler, upgradesTab, shopTab, offersTab)
  ACTIONS(UIFooterHandler, OnClickLeave)
  Ref<Object> upgradesTab, shopTab, offersTab;

  void OnButtonClick(int selected) override;  // 1, 2 or 3 in this order
  void OnClickLeave();

  // The dots
  void UpdateShopTip();  // a chest waits
  void UpdateUpgradeTip() { CheckUpgraderRedPointTip(); }
  void CloseUpgradeTip() override;
  void CheckUpgraderRedPointTip();                // a power-up can be improved
  void CheckOffersShopRedPointTip();              // today's first offer waits
  static int GetUpgradeNeedMoney(PropType type);  // at least 600; -1 when there is nothing to buy
  static bool UpgradeIsAffordable();              // any; not before the player has seen a little of the game

  void Created() override;
  void Enabled() override;
  void Disabled() override;

 private:
  void freshTip() { CheckOffersShopRedPointTip(); }
};

}  // namespace play
