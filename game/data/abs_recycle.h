#pragma once

#include <memory>
#include <vector>

#include "engine/core/component.h"

namespace play {

/// An object in a pool, which knows whether it is in use.
class AbsRecycleItem {
 public:
  virtual ~AbsRecycleItem() = default;
  virtual bool IsUsing() const = 0;  // the object is in use
  virtual void Release() = 0;        // marks the object as free
  virtual void Retain() = 0;         // marks the object as in use
};

/// A pool of copies of one object. It makes `max` copies before it reuses any, even if some are free.
class AbsRecycle : public Component {
 public:
  COMPONENT(AbsRecycle, origGo, max)
  OptionalRef<Object> origGo;  // the object to copy; null: the pool's own object
  int max = 20;

  void Created() override;
  AbsRecycleItem* Retain();  // a copy, marked as in use; null if all are in use
  void WarmUp();             // makes four copies in each frame until there are `max`
  const std::vector<std::unique_ptr<AbsRecycleItem>>& recycleItems() const { return recycleItems_; }

 protected:
  virtual std::unique_ptr<AbsRecycleItem> NewRecycleItem(Object& copy) = 0;
  AbsRecycleItem& Instantiate();

 private:
  Routine WarmUpC();
  std::vector<std::unique_ptr<AbsRecycleItem>> recycleItems_;
};

}  // namespace play
