#pragma once

#include <string_view>

#include "game/profile/remembered.h"

namespace play {

/// An int in the preferences that starts at its minimum. Setting it to less does nothing.
class RememberedFrom {
 public:
  explicit constexpr RememberedFrom(std::string_view key, int least = 0) : value_(key, least), least_(least) {}

  int operator()() const { return value_(); }
  bool IsSet() const { return value_.IsSet(); }
  void Set(int value) const {
    if (value >= least_) value_.Set(value);
  }
  void Add(int amount) const { Set(value_() + amount); }

 private:
  Remembered<int> value_;
  int least_;
};

}  // namespace play
