#pragma once

#include "game/social/honour/hornor_score.h"
#include "game/ui/widgets/lists/rank_cell.h"

namespace play {

class Label;
class RewardIcon;
class Sprite;

/// The title of a band in the honour list, with its medal and its reward: ranks/BandTitle.
class HonourBandCell : public RankCell {
 public:
  COMPONENT(HonourBandCell, background, medal, bandName, reward, No_rank_lab)
  ACTIONS(HonourBandCell, onClickTitleIcon)
  Ref<Sprite> background, medal;
  Ref<Label> bandName;
  Ref<RewardIcon> reward;
  Ref<Object> No_rank_lab;  // in place of the reward, below the lowest medal

  void Refresh(const HornorScore::RankReward& band, int index);
  void onClickTitleIcon();

 private:
  int levelint = 0;  // the band's index
};

}  // namespace play
