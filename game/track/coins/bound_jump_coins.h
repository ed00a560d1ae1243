#pragma once

#include <vector>

#include "engine/motion/key_curve.h"
#include "game/track/laying/track_object.h"

namespace play {

/// Coins along the path of a jump from a launch pad.
class BoundJumpCoins : public BaseO {
 public:
  COMPONENT(BoundJumpCoins, deltaX, rows, startRowPosition, endRowPosition, randomPickupPosition, coinX, jumpHeight,
            jumpDistance)
  float deltaX = 0;                               // how far the path swings to the side
  int rows = 18;                                  // rows in the whole jump
  int startRowPosition = 3, endRowPosition = 10;  // the first and last row with a coin
  int randomPickupPosition = 0;                   // the row that is left free for a pickup
  KeyCurve coinX;                                 // the swing during the jump; 1 is `deltaX`
  float jumpHeight = 70, jumpDistance = 400;

  void ToggleCoinVisibility(bool active);  // coins that are off can't be collected
  void RemoveCoins();

  void Created() override;
  void Started() override;
  void OnActivate() override;
  void OnDeactivate() override;

 private:
  std::vector<Ref<TrackObject>> coins_;
};

/// Knows the BoundJumpCoins that are on the track.
class BoundJumpCoinManager : public Component {
 public:
  COMPONENT(BoundJumpCoinManager)
  static BoundJumpCoinManager* Instance();
  void Add(BoundJumpCoins& line) { placed_.emplace_back(line); }
  void Remove(BoundJumpCoins& line);
  void Reset() { placed_.clear(); }
  void ClearTopLevelLines();  // before a jetpack flight, which has its own coins

 private:
  std::vector<Ref<BoundJumpCoins>> placed_;
};

}  // namespace play
