#pragma once

#include <vector>

#include "engine/core/component.h"
#include "game/progression/chests/chest_prizes.h"

namespace play {

class CheckRewardVideo;
class CoinBoxSizer;
class UIChestReward;

/// The last part of "Box_Open". It shows all prizes side by side. For some chests, a video doubles them.
class UIFinishPanel : public Component {
 public:
  COMPONENT(UIFinishPanel, prize, doubleBtn, pitch, oneRow, twoRows)
  ACTIONS(UIFinishPanel, OnDoubleClick)
  std::vector<Ref<UIChestReward>> prize;
  Ref<CheckRewardVideo> doubleBtn;
  glm::vec2 pitch{200, 280};        // the distance from card to card
  glm::vec2 oneRow{0}, twoRows{0};  // the middle of all cards, if they are in one row or in two

  void Show(ChestPrizes prizes, CoinBoxSizer& coinBox);
  void Hide() { object().SetActive(false); }
  bool leavesRoomForChest() const { return prizes_.entries.size() <= 3; }

  void OnDoubleClick();

 private:
  void DoublePrizes();

  ChestPrizes prizes_;
  Ref<CoinBoxSizer> coinBox_;
};

}  // namespace play
