#include "game/track/coins/coin_placeholder.h"

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "game/track/coins/coin_pool.h"

namespace play {

DEFINE(CoinPlaceholder)

/// Borrows a coin once now, so that the object's list of children needn't grow during a run.
void CoinPlaceholder::Started() {
  if (coin_ || !CoinPool::Instance()) return;
  OnActivate();
  OnDeactivate();
}

void CoinPlaceholder::OnActivate() {
  coin_ = CoinPool::Instance()->GetCoin();
  coin_->object().SetParent(&object());
  coin_->object().SetPosition(object().position());
  coin_->object().SetLocalScale(1);
  coin_->Activate();
}

void CoinPlaceholder::OnDeactivate() {
  if (!coin_) return;
  coin_->Deactivate();
  CoinPool::Instance()->Put(*coin_);
  coin_ = nullptr;
}

}  // namespace play
