#pragma once

#include <vector>

#include "engine/motion/key_curve.h"
#include "game/track/laying/track_object.h"

namespace play {

/// Coins along the way from a launch pad.
class BoundJumpCoins : public BaseO {
 public:
  COMPONENT(BoundJumpCoins, deltaX, rows, startRowPosition, endRowPosition, randomPickupPosition, coinX, jumpHeight,
            jumpDistance)
  float deltaX = 0;                               // how far they swing aside
  int rows = 18;                                  // over the whole jump
  int startRowPosition = 3, endRowPosition = 10;  // those with coins
  int randomPickupPosition = 0;                   // one left free for a pickup
  KeyCurve coinX;                                 // the swing, from 0 to 1
  float jumpHeight = 70, jumpDistance = 400;

  void ToggleCoinVisibility(bool active);  // those that are off can't be collected
  void RemoveCoins();

  void Created() override;
  void Started() override;
  void OnActivate() override;
  void OnDeactivate() override;

 private:
  std::vector<Ref<TrackObject>> coins_;
};

class BoundJumpCoinManager : public Component {
 public:
  COMPONENT(BoundJumpCoinManager)
  static BoundJumpCoinManager* Instance();
  void Add(BoundJumpCoins& line) { placed_.emplace_back(line); }
  void Remove(BoundJumpCoins& line);
  void Reset() { placed_.clear(); }
  void ClearTopLevelLines();  // a flight has its own coins

 private:
  std::vector<Ref<BoundJumpCoins>> placed_;
};

}  // namespace play
