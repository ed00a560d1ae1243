#pragma once

#include <map>
#include <string>

#include "engine/core/ref_target.h"

namespace play {

class GameSession;

/// Everything that a player owns for good: none of it may ever become less, not even over a restart.
class Belongings : public RefTarget {
 public:
  explicit Belongings(GameSession& session);

 private:
  void CheckFrame();

  GameSession& session_;
  std::map<std::string, int> owned_;
};

}  // namespace play
