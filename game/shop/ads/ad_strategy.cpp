#include "game/shop/ads/ad_strategy.h"

#include "engine/device/sdk.h"

namespace play {

void AdStrategy::CloseBanner() { sdk().Tell("closeBanner"); }

}  // namespace play
