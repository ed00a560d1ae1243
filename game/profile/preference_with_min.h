#pragma once

#include <string_view>

#include "game/profile/preference.h"

namespace play {

/// An int in the preferences that starts at its minimum. Setting it to less does nothing.
class PreferenceWithMin {
 public:
  explicit constexpr PreferenceWithMin(std::string_view key, int min = 0) : value_(key, min), min_(min) {}

  int operator()() const { return value_(); }
  bool IsSet() const { return value_.IsSet(); }
  void Set(int value) const {
    if (value >= min_) value_.Set(value);
  }
  void Add(int amount) const { Set(value_() + amount); }

 private:
  Preference<int> value_;
  int min_;
};

}  // namespace play
