#pragma once

#include "engine/device/preferences.h"

namespace play {

/// A number that lives in the preferences and not in the save file.
class Remembered {
 public:
  explicit constexpr Remembered(const char* key, int missing = 0) : key_(key), missing_(missing) {}
  int operator()() const { return preferences->ReadInt(key_, missing_); }
  void Set(int value) const { preferences->Write(key_, value); }

 private:
  const char* key_;
  int missing_;
};

}  // namespace play
