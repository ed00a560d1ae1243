#pragma once

#include <cstdlib>

namespace play {

/// A number from the environment, for longer runs by hand.
inline double FromOutside(const char* name, double usual) {
  const char* value = std::getenv(name);
  return value ? std::atof(value) : usual;
}

}  // namespace play
