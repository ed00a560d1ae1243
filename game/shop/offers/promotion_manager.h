#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

class APayHelper;
class Countdown;

/// The shop's slot for special offers, Prefabs/SpecialOfferSlot: shows the current one of SpecialOffers with its time
/// left, and nothing once none is left.
class PromotionManager : public Component {
 public:
  COMPONENT(PromotionManager, offer, countdown)
  ACTIONS(PromotionManager, RefreshPayHelps)
  std::vector<Ref<APayHelper>> offer;  // in the order of SpecialOffers::billIds
  Ref<Countdown> countdown;

  void RefreshPayHelps();

  void Enabled() override;
  void Disabled() override;

 private:
  void OnGranted(int) { RefreshPayHelps(); }
};

}  // namespace play
