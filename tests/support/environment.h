#pragma once

#include <cstdlib>

namespace play {

/// The number in an environment variable, or `usual` if the variable isn't set. Developers use these variables to make
/// tests play longer.
inline double EnvironmentNumber(const char* name, double usual) {
  const char* value = std::getenv(name);
  return value ? std::atof(value) : usual;
}

}  // namespace play
