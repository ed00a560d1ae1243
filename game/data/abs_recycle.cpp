/*
 * Hands out copies of one object, made on demand or a few per frame in advance, and reuses the
 * free ones once the pool has reached its limit.
 */
#include "game/data/abs_recycle.h"

#include "engine/core/fields.h"
#include "engine/core/object.h"

namespace play {

DEFINE(AbsRecycle)

void AbsRecycle::Created() {
  if (!origGo) origGo = object();
}

AbsRecycleItem& AbsRecycle::Instantiate() {
  Object& copy = Copy(*origGo, &object());
  recycleItems_.push_back(NewRecycleItem(copy));
  return *recycleItems_.back();
}

AbsRecycleItem* AbsRecycle::Retain() {
  AbsRecycleItem* item = nullptr;
  if (static_cast<int>(recycleItems_.size()) < max && origGo) {
    item = &Instantiate();
  } else {
    // Takes the first free copy. This also runs before the pool is full if there is no object to
    // copy.
    for (const std::unique_ptr<AbsRecycleItem>& each : recycleItems_)
      if (!item && !each->IsUsing()) item = each.get();
  }
  if (item) item->Retain();
  return item;
}

void AbsRecycle::WarmUp() { Start(WarmUpC()); }

Routine AbsRecycle::WarmUpC() {
  while (static_cast<int>(recycleItems_.size()) < max && origGo) {
    for (int i = 0; i < 4; ++i) {
      Instantiate();
      object().children().back()->SetActive(false);
    }
    co_await NextFrame();
  }
}

}  // namespace play
