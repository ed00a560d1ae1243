#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "game/track/laying/track_object.h"

namespace play {

/// Coins along the way of a jump, which is the longer the faster the run is.
class CoinJumpCurve : public BaseO {
 public:
  COMPONENT(CoinJumpCurve, curveOffset, coinSpacing, beginRatio, endRatio, superSneakers)
  float curveOffset = 0;  // by this share of the jump it begins before its object
  float coinSpacing = 15;
  float beginRatio = 0, endRatio = 1;  // the part of the jump that has coins
  bool superSneakers = false;          // a jump in super shoes

  glm::vec3 CalcJumpCurve(float ratio, float speed) const;
  static float NormalizedJumpCurve(float z) { return 4 * z * (1 - z); }  // of a jump that is 1 long and 1 high
  static float InvertedSpeed(float z);  // that height, divided by the way along the arc for each unit of its length
  float JumpHeight() const;
  void PositionCoins(float forSpeed);

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;

 private:
  float Length(float speed) const;
  std::vector<Ref<TrackObject>> coins_;
};

}  // namespace play
