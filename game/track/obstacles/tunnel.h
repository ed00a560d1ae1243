#pragma once

#include "engine/core/component.h"
#include "engine/core/enumeration.h"

namespace play {

ENUMERATION(TunnelType, Tunnel = 0, Upstair, Downstair, None, CitytoSewer, SewertoCity)

/// The space of a tunnel or of stairs: it tells the runner's movement where he is, and dims the sky.
class Tunnel : public Component {
 public:
  COMPONENT(Tunnel, type, start, end, fadeInOut)
  TunnelType type = TunnelType::Tunnel;
  OptionalRef<Object> start, end;  // without them it is level and as long as its collider
  OptionalRef<Object> fadeInOut;   // up to here, or from here on, the sky changes

  float GetYFromZ(float z) const;  // height at this distance from its start
  float GetDeltaY(float deltaZ) const { return slope_ * deltaZ; }
  float GetEndY() const;

  void Created() override;
  void ContactBegan(Collider& other) override;
  void ContactStayed(Collider& other) override;
  void ContactEnded(Collider& other) override;

 private:
  Routine FadeSky(float from, float to, float startZ, float distance);
  void FadeOn(bool wayDown, float from, float to);
  void EndFade() { StopRoutines(); }
  float length_ = 0, slope_ = 1;  // of its height
  bool inside_ = false;
};

}  // namespace play
