#pragma once

#include <string_view>

#include "engine/core/component.h"

namespace play {

class Label;
class Sprite;

/// Shows a product that is sold for money. The screen that holds it starts the purchase.
class DiscountButton : public Component {
 public:
  COMPONENT(DiscountButton, icon, description, price)
  Ref<Sprite> icon;
  Ref<Label> description, price;

  // `productIndex` is a bill id.
  void Common(int productIndex);                                              // shows only the price
  void ShowNoDiscount(int productIndex, std::string_view backupDescription);  // shows everything
};

}  // namespace play
