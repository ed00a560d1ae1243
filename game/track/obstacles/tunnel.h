#pragma once

#include "engine/core/component.h"
#include "engine/core/enumeration.h"

namespace play {

ENUMERATION(TunnelType, Tunnel = 0, Upstair, Downstair, None, CitytoSewer, SewertoCity)

/// The space inside a tunnel or on stairs. It tells the movement state when the runner is in this space, and changes
/// the brightness of the sky.
class Tunnel : public Component {
 public:
  COMPONENT(Tunnel, type, start, end, fadeInOut)
  TunnelType type = TunnelType::Tunnel;
  OptionalRef<Object> start, end;  // null: the tunnel is level, and as long as its collider
  OptionalRef<Object> fadeInOut;   // where the sky stops changing on the way down, and begins to on the way up

  float GetYFromZ(float z) const;  // the height at this distance from the start
  float GetDeltaY(float deltaZ) const { return slope_ * deltaZ; }
  float GetEndY() const;

  void Created() override;
  void ContactBegan(Collider& other) override;
  void ContactStayed(Collider& other) override;
  void ContactEnded(Collider& other) override;

 private:
  Routine FadeSky(float from, float to, float startZ, float distance);
  void StartFade(bool wayDown, float from, float to);
  void EndFade() { StopRoutines(); }
  float length_ = 0, slope_ = 1;  // slope: height per unit of length
  bool inside_ = false;
};

}  // namespace play
