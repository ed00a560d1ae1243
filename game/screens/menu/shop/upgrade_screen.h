#pragma once

#include <vector>

#include "engine/core/global.h"
#include "game/data/prop_type.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class ListTitleComponentHelper;
class Page;
class UIUpgradeButton;
class UpgradeHelper;

/// "UpgradesUI_shop": supplies for the next run, and the tiers of the power-ups. It also opens over the result.
class UpgradeScreen : public UIBaseScreen {
 public:
  COMPONENT(UpgradeScreen, page, listTitleComponentBuy, listTitleComponent, tiers)
  Ref<Page> page;
  Ref<ListTitleComponentHelper> listTitleComponentBuy, listTitleComponent;  // titles of the supplies and of the tiers
  Ref<Object> tiers;                                                        // the section of the tiers

  static inline Global<bool> IsShowed;  // nothing reads this

  void Init() override;
  void Show() override;
  void Hide() override;

 private:
  void FillTable();
  void RefreshUpgrade();
  void RefreshTitle(PropType);
  void OnUpgradePurchase(PropType);
  Routine RefreshAfterEffect();
  void StopListening();

  std::vector<Ref<UpgradeHelper>> tierRows_;
  std::vector<Ref<UIUpgradeButton>> supplies_;
  bool hasInited_ = false;
};

}  // namespace play
