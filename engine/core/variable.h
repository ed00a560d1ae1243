#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/core/event.h"

namespace play {

/// A value that tells of each change:  grounded.OnChange.Add(this, &Shadow::Show);  grounded.Set(true);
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
  void FireOnChange() { OnChange(value_); }  // tells the value again

 private:
  T value_;
};

/// True while anyone holds it.
class VariableBool {
 public:
  bool operator()() const { return !holders_.empty(); }
  void Add(const void* holder) {  // once, however often it is added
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
