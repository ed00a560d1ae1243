#pragma once

#include "engine/core/component.h"
#include "game/data/prop_type.h"
#include "game/shop/purchases/purchase_handler.h"

namespace play {

class CheckRewardVideo;
class Label;
class PriceTag;
class Sprite;

/// A supply on the upgrade screen: boards, head starts or score boosters, for coins or a video.
class UIUpgradeButton : public Component, public IPurchaseHandler {
 public:
  COMPONENT(UIUpgradeButton, type, powerupIcon, titleLbl, haveLbl, scoreLbl, buy, free, freeLbl)
  ACTIONS(UIUpgradeButton, OnClickBuy, OnFreeViewClick)
  PropType type = PropType::helmet;
  Ref<Sprite> powerupIcon;
  Ref<Label> titleLbl, haveLbl;
  Ref<Label> scoreLbl;         // only for the score booster: what it adds to the multiplier
  Ref<PriceTag> buy;           // on the button that takes coins
  Ref<CheckRewardVideo> free;  // the button for a video
  Ref<Label> freeLbl;          // how many a video brings

  void Init();
  void RefreshUpgrade();  // stock and price
  void RefreshTitle();
  void RefreshVideo();

  void OnClickBuy() { PurchaseHandler::PurchaseUpgrade(type, true, *this); }
  void OnFreeViewClick();
  void PurchaseSuccessful() override;

  void Enabled() override;
  void Disabled() override;

 private:
  void OnFreeReward();
};

}  // namespace play
