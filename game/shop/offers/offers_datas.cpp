#include "game/shop/offers/offers_datas.h"

#include "engine/core/global.h"

namespace play {

OffersDatas& OffersDatas::Instance() {
  static Global<OffersDatas> instance;
  return *instance;
}

}  // namespace play
