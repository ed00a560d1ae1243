#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "game/track/laying/track_object.h"

namespace play {

/// An arc of coins along the path of a jump. The faster the run, the longer the arc.
class CoinJumpCurve : public BaseO {
 public:
  COMPONENT(CoinJumpCurve, curveOffset, coinSpacing, beginRatio, endRatio, superSneakers)
  float curveOffset = 0;  // how far back the arc is shifted, as a fraction of the jump's length
  float coinSpacing = 15;
  float beginRatio = 0, endRatio = 1;  // the part of the jump that has coins
  bool superSneakers = false;          // whether it is a jump in super shoes

  glm::vec3 CalcJumpCurve(float ratio, float speed) const;
  static float NormalizedJumpCurve(float z) { return 4 * z * (1 - z); }  // height in a jump that is 1 long and 1 high
  static float InvertedSpeed(float z);  // that height, divided by the arc's length per unit of z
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
