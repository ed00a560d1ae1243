#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/core/event.h"

namespace play {

/// A value that raises OnChange when it changes:  grounded.OnChange.Add(this, &Shadow::Show);  grounded.Set(true);
template <class T> class Variable {
 public:
  explicit Variable(T value = {}) : value_(std::move(value)) {}

  const T& operator()() const { return value_; }
  void Set(T value) {
    const bool differs = !(value == value_);
    value_ = std::move(value);
    if (differs) FireOnChange();
  }

  Event<T> OnChange;
  void FireOnChange() { OnChange(value_); }  // raises OnChange without a change

 private:
  T value_;
};

/// True while it has at least one holder.
class VariableBool {
 public:
  bool operator()() const { return !holders_.empty(); }
  void Add(const void* holder) {  // adding the same holder again changes nothing
    if (std::ranges::find(holders_, holder) == holders_.end()) Change([&] { holders_.push_back(holder); });
  }
  void Remove(const void* holder) {
    Change([&] { std::erase(holders_, holder); });
  }
  void Clear() {
    Change([&] { holders_.clear(); });
  }

  Event<bool> OnChange;
  void FireOnChange() { OnChange((*this)()); }

 private:
  template <class Act> void Change(Act act) {
    const bool before = (*this)();
    act();
    if ((*this)() != before) FireOnChange();
  }
  std::vector<const void*> holders_;
};

}  // namespace play
