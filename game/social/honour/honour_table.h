#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <vector>

#include "game/social/honour/hornor_score.h"
#include "game/social/lists/rank_table.h"

namespace play {

class Label;
class TipBubble;
class ScoringReward;

constexpr int lastHonourLevel = 6;   // with a medal and colours of its own; further levels share them
std::string HonourMedal(int level);  // its sprite

/// Puts rows that are sorted best first under the titles of their bands, and gives each its `hornorlevel`. The leader
/// stands under the champion's title whatever the score.
std::vector<RankTable::Line> LinesUnderBands(std::vector<HornorRankInfo>& rows,
                                             const std::vector<HornorScore::RankReward>& bands);

/// Shows rows of the honour ranking, with the tips that their medals and band titles open: ranks/HonourTable.
class HonourTable : public Component {
 public:
  COMPONENT(HonourTable, table, BgColors, LineColors, honourTip, HornorTipLab, bandTip, HornorTitleLab, TitlePointLab,
            bandReward)
  Ref<RankTable> table;
  std::vector<glm::vec4> BgColors, LineColors;  // by honour level, from 1
  Ref<TipBubble> honourTip;
  Ref<Label> HornorTipLab;
  Ref<TipBubble> bandTip;
  Ref<Label> HornorTitleLab, TitlePointLab;
  Ref<ScoringReward> bandReward;

  void ShowSeason(bool fromTheTop = true);             // the list of HornorScore, in its present order
  void ShowFriends(std::vector<HornorRankInfo> rows);  // without bands

  void onClickHornorTipShow(const glm::vec3& position, bool isMe, int lasthornorLevel);
  void onClickHornorTitleShow(const glm::vec3& position, int band);
  void onClickHornorTipClose();
  void Disabled() override;

 private:
  void Fill(RankCell& cell, RankTable::Line line);

  // Copies, because a reply may change the originals while the list is scrolled
  std::vector<HornorRankInfo> rows_;
  std::vector<HornorScore::RankReward> bands_;
};

}  // namespace play
