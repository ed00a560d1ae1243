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

/// "CoinsUI_shop": the shop, with parcels, chests, coins and keys on one page. It starts purchases and shows their
/// results; Billing grants them.
class UIShopScreen : public UIBaseScreen {
 public:
  COMPONENT(UIShopScreen, page, firstPayHelper, specialOffers, Pack1, Pack2, chestParent, coinParent, keyParent,
            chestTitle, coinTitle, keyTitle, uiChestButtons, uiFreeChest, tutorialRoot)
  ACTIONS(UIShopScreen, Buy)
  Ref<Page> page;
  Ref<FirstPayHelper> firstPayHelper;
  Ref<Object> specialOffers;
  Ref<APayHelper> Pack1, Pack2;  // the starter packs; each is shown until it has been bought
  Ref<Object> chestParent, coinParent, keyParent;
  Ref<ListTitleComponentHelper> chestTitle, coinTitle, keyTitle;
  std::vector<Ref<UIChestButton>> uiChestButtons;
  Ref<UIChestButton> uiFreeChest;
  OptionalRef<Object> tutorialRoot;  // a finger that points at the chest for coins; destroyed after the introduction

  // The values of ShopManager::barIndex; 0 is the top. While a free chest is ready, each visit opens at the chests,
  // except with parcelSection.
  static constexpr int coinSection = 1, keySection = 2, chestSection = 3, parcelSection = 4;
  /// Opens the shop at this section. If the shop is already open, it scrolls there.
  static void OpenAt(int barIndex);
  // Both move to the section of ShopManager::barIndex.
  void ResetScrollViewImmediately();
  void ResetScrollViewSmooth();

  void Buy(Object* product);  // one of the coin and key products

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
  void OnGranted(int billId);
  void PointAtFreeChest();
  void HideFinger();
  void OnButtonClick();  // a tap on any chest

  std::vector<Ref<DiscountButton>> products_;  // in the order of their bill ids, which begin at 1
  Ref<CoinBoxSizer> purse_;
  bool pointsAtFreeChest_ = false;  // with the finger
};

}  // namespace play
