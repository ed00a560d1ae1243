#pragma once

#include <memory>
#include <vector>

#include "engine/core/component.h"

namespace play {

/// A copy in a pool, which knows itself whether it is in use.
class AbsRecycleItem {
 public:
  virtual ~AbsRecycleItem() = default;
  virtual bool IsUsing() const = 0;
  virtual void Release() = 0;
  virtual void Retain() = 0;
};

/// A pool of copies of one object. It grows to `max` before it uses one again, even when some are free.
class AbsRecycle : public Component {
 public:
  COMPONENT(AbsRecycle, origGo, max)
  OptionalRef<Object> origGo;  // what is copied; its own object when there is none
  int max = 20;

  void Created() override;
  AbsRecycleItem* Retain();  // marked as in use; none when all are
  void WarmUp();             // four copies a frame until there are `max`
  const std::vector<std::unique_ptr<AbsRecycleItem>>& recycleItems() const { return recycleItems_; }

 protected:
  virtual std::unique_ptr<AbsRecycleItem> NewRecycleItem(Object& copy) = 0;
  AbsRecycleItem& Instantiate();

 private:
  Routine WarmUpC();
  std::vector<std::unique_ptr<AbsRecycleItem>> recycleItems_;
};

}  // namespace play
