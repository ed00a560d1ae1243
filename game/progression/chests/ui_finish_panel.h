#pragma once

#include <vector>

#include "engine/core/component.h"
#include "game/progression/chests/chest_prizes.h"

namespace play {

class CheckRewardVideo;
class CoinBoxSizer;
class UIChestReward;

/// The end of "Box_Open": all prizes side by side, and for some chests all of them once more for a video.
class UIFinishPanel : public Component {
 public:
  COMPONENT(UIFinishPanel, prize, doubleBtn, pitch, oneRow, twoRows)
  ACTIONS(UIFinishPanel, OnDoubleClick)
  std::vector<Ref<UIChestReward>> prize;
  Ref<CheckRewardVideo> doubleBtn;
  glm::vec2 pitch{200, 280};        // from card to card
  glm::vec2 oneRow{0}, twoRows{0};  // the middle of the cards

  void Show(ChestPrizes prizes, CoinBoxSizer& coinBox);
  void Hide() { object().SetActive(false); }
  bool leavesRoomForChest() const { return prizes_.entries.size() <= 3; }

  void OnDoubleClick();

 private:
  void reward();

  ChestPrizes prizes_;
  Ref<CoinBoxSizer> coinBox_;
};

}  // namespace play
