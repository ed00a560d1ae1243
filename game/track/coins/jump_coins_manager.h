#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/ref_target.h"

namespace play {

class TrackObject;

/// Places the rows of coins along a spring jump.
class JumpCoinsManager {
 public:
  JumpCoinsManager() { coins_.reserve(128); }
  static JumpCoinsManager& Instance();
  void placeRow(float z, float height);      // a coin over each lane
  void MoveCoin(const glm::vec3& position);  // places one coin there
  void ReleaseCoins();

 private:
  std::vector<Ref<TrackObject>> coins_;
};

}  // namespace play
