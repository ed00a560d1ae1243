#pragma once

#include <vector>

#include "game/track/laying/track_object.h"

namespace play {

/// A straight line of coins, which begins at this object.
class CoinLine : public BaseO {
 public:
  COMPONENT(CoinLine, length, coinSpacing, topLevelHight)
  float length = 100, coinSpacing = 15;
  float topLevelHight = 70;  // a line above this height stays hidden until something launches the runner up there

  void ToggleCoinVisibility(bool visible);  // hidden coins can still be collected
  void RemoveCoins();

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;

 private:
  bool IsHigh() const;
  std::vector<Ref<TrackObject>> activeCoins_;
};

/// Knows the coin lines that are high above the street.
class CoinLineManager : public Component {
 public:
  COMPONENT(CoinLineManager)
  static CoinLineManager* Instance();
  void AddLine(CoinLine& line) { topLevelPlaced_.emplace_back(line); }
  void RemoveLine(CoinLine& line);
  void Reset() { topLevelPlaced_.clear(); }
  void ClearTopLevelLines();  // before a jetpack flight, which has its own coins
  void ToggleLines(bool visible);

  void Created() override { topLevelPlaced_.reserve(64); }

 private:
  std::vector<Ref<CoinLine>> topLevelPlaced_;
};

}  // namespace play
