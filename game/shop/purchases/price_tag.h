#pragma once

#include "engine/core/component.h"
#include "game/profile/price.h"

namespace play {

class Label;
class Sprite;

/// Shows a price, and marks it while the player has too little: kit/BuyChip, kit/BuyButton. The button stays usable all
/// the same, because a tap then shows where to get more.
class PriceTag : public Component {
 public:
  COMPONENT(PriceTag, label, icon, lack)
  Ref<Label> label;
  Ref<Sprite> icon;
  Ref<Object> lack;  // the mark on the icon while the player has too little

  void Show(Currency currency, int amount);
  void Show(const Price& price) { Show(price.currency.value_or(Currency::Coins), price.amount); }
  Currency currency() const { return currency_; }
  int amount() const { return amount_; }
  bool affordable() const;

  void LateStep() override { ShowLack(); }  // no event reports a change of the tokens

 private:
  void ShowLack();

  Currency currency_ = Currency::Coins;
  int amount_ = 0;
};

}  // namespace play
