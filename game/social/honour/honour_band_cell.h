#pragma once

#include "game/social/honour/hornor_score.h"
#include "game/ui/widgets/lists/rank_cell.h"

namespace play {

class Label;
class RewardIcon;
class Sprite;

/// The title of a band in the honour ranking, with its medal and its reward (template ranks/BandTitle).
class HonourBandCell : public RankCell {
 public:
  COMPONENT(HonourBandCell, background, medal, bandName, reward, No_rank_lab)
  ACTIONS(HonourBandCell, onClickTitleIcon)
  Ref<Sprite> background, medal;
  Ref<Label> bandName;
  Ref<RewardIcon> reward;
  Ref<Object> No_rank_lab;  // shown instead of the reward in the lowest band, which has none

  void Refresh(const HornorScore::RankReward& band, int index);
  void onClickTitleIcon();

 private:
  int bandIndex_ = 0;
};

}  // namespace play
