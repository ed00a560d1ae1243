#pragma once

#include "engine/core/component.h"
#include "game/data/prop_type.h"
#include "game/shop/purchases/purchase_handler.h"

namespace play {

class Label;
class Particles;
class TouchArea;

/// Offers the next tier of a power-up for coins.
class BuyButtonIngame : public Component, public IPurchaseHandler {
 public:
  COMPONENT(BuyButtonIngame, type, priceLbl, showGo, buyGo, hideGo, btnCollider, upgradePs)
  ACTIONS(BuyButtonIngame, OnClick, reward)
  PropType type = PropType::_notset;
  Ref<Label> priceLbl;
  OptionalRef<Object> showGo, buyGo, hideGo;  // at the last tier, hideGo replaces buyGo
  OptionalRef<TouchArea> btnCollider;
  OptionalRef<Particles> upgradePs;

  void initBuyButton(PropType powerup) { type = powerup; }
  void Reload(bool forceBuy);  // shows the next tier; the argument has no effect
  void OnClick();
  void reward();  // gives the tier for one of the player's free upgrades

  void PurchaseSuccessful() override { AfterUpgrade(); }

 private:
  void AfterUpgrade();
  Routine ReloadAfterEffect();
};

}  // namespace play
