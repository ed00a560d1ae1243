#pragma once

#include <map>
#include <string>

#include "engine/core/listener.h"

namespace play {

class Sitting;

/// All that a player can call his own and that nothing takes back: none of it ever becomes less, also over a restart.
class Belongings : public Listener {
 public:
  explicit Belongings(Sitting& sitting);

 private:
  void Look();

  Sitting& sitting_;
  std::map<std::string, int> owned_;
};

}  // namespace play
