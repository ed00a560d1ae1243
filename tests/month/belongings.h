#pragma once

#include <map>
#include <string>

#include "engine/core/listener.h"

namespace play {

class Sitting;

/// Everything that a player owns for good: none of it may ever become less, not even over a restart.
class Belongings : public Listener {
 public:
  explicit Belongings(Sitting& sitting);

 private:
  void Look();

  Sitting& sitting_;
  std::map<std::string, int> owned_;
};

}  // namespace play
