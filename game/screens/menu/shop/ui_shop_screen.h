#pragma once

#include <vector>

#include "game/ui/ui_base_screen.h"

namespace play {

class APayHelper;
class DiscountButton;
class FirstPayHelper;
class ListTitleComponentHelper;
class Page;
class UIChestButton;

/// The shop, "CoinsUI_shop": parcels, chests, coins and keys on one page. It starts purchases and hears of them;
/// Billing grants them.
class UIShopScreen : public UIBaseScreen {
 public:
  COMPONENT(UIShopScreen, page, firstPayHelper, specialOffers, Pack1, Pack2, chestParent, coinParent, keyParent,
            chestTitle, coinTitle, keyTitle, uiChestButtons, uiFreeChest, tutorialRoot)
  ACTIONS(UIShopScreen, Buy)
  Ref<Page> page;
  Ref<FirstPayHelper> firstPayHelper;
  Ref<Object> specialOffers;
  Ref<APayHelper> Pack1, Pack2;  // the starter packs, each until it is bought
  Ref<Object> chestParent, coinParent, keyParent;
  Ref<ListTitleComponentHelper> chestTitle, coinTitle, keyTitle;
  std::vector<Ref<UIChestButton>> uiChestButtons;
  Ref<UIChestButton> uiFreeChest;
  OptionalRef<Object> tutorialRoot;  // a finger on the chest for coins; gone once it has done its work

  // As ShopManager::barIndex counts. 0 is the top, unless a free chest waits.
  static constexpr int coinSection = 1, keySection = 2, chestSection = 3, parcelSection = 4;
  /// From anywhere, also from the shop itself.
  static void OpenAt(int barIndex);
  // To the section of ShopManager::barIndex
  void ResetScrollViewImmediately();
  void ResetScrollViewSmooth();

  void Buy(Object* ware);  // one of the coin and key products

  void Init() override;
  void Show() override;
  void AfterShow() override;
  void OnGainFocus() override;
  void OnLooseFocus() override;
  void PrepareHide() override { HideFinger(); }
  void Hide() override;

 private:
  void Refresh();
  void ShowGlow(bool shown);
  const Object* WantedSection() const;
  void HearGrant(int billId);
  void PointAtFreeChest();
  void HideFinger();
  void OnButtonClick();  // of any chest

  std::vector<Ref<DiscountButton>> products_;  // from bill id 1 on
  Ref<CoinBoxSizer> purse_;
  bool points_ = false;  // at the free chest
};

}  // namespace play
