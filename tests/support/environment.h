#pragma once

#include <cstdlib>

namespace play {

/// The number in an environment variable, or `defaultValue` if the variable isn't set. Developers use these variables
/// to make tests play longer.
inline double EnvironmentNumber(const char* name, double defaultValue) {
  const char* value = std::getenv(name);
  return value ? std::atof(value) : defaultValue;
}

}  // namespace play
