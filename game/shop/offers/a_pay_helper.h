#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

class Label;
class RewardIcon;
class Sprite;

/// The voucher of a special offer or a starter pack. It shows what PurchaseGrant gives for its bill id.
class APayHelper : public Component {
 public:
  COMPONENT(APayHelper, billId, portrait, reward, priceLbl)
  ACTIONS(APayHelper, Pay)
  int billId = 0;
  OptionalRef<Sprite> portrait;  // the character that comes with it, or a parcel
  std::vector<Ref<RewardIcon>> reward;
  Ref<Label> priceLbl;

  void Refresh();
  void Pay();
};

}  // namespace play
