#pragma once

#include "engine/core/component.h"
#include "game/data/prop_type.h"

namespace play {

class Label;
class TouchArea;

/// Offers the next tier of a power-up for coins. Its price stands there, but nothing can be bought yet.
class BuyButtonIngame : public Component {
 public:
  COMPONENT(BuyButtonIngame, type, priceLbl, showGo, buyGo, hideGo, btnCollider)
  PropType type = PropType::_notset;
  Ref<Label> priceLbl;
  OptionalRef<Object> showGo, buyGo, hideGo;  // hideGo: at the last tier, in place of buyGo
  OptionalRef<TouchArea> btnCollider;

  void initBuyButton(PropType type) { this->type = type; }
  void Reload(bool forceBuy);
};

}  // namespace play
