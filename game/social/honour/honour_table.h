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

constexpr int lastHonourLevel = 6;   // the last level with a medal and colours of its own; further levels share them
std::string HonourMedal(int level);  // the sprite of the level's medal

/// Arranges rows, which must be sorted best first, under the titles of their bands, and sets each row's `hornorlevel`.
/// The first row is under the champion's title whatever its score, unless nobody has run yet.
std::vector<RankTable::Line> LinesUnderBands(std::vector<HornorRankInfo>& rows,
                                             const std::vector<HornorScore::RankReward>& bands);

/// Shows rows of the honour ranking (template ranks/HonourTable). A tap on a medal or on a band's reward opens a tip.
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

  void ShowSeason(bool fromTheTop = true);             // shows the list of HornorScore, in its current order
  void ShowFriends(std::vector<HornorRankInfo> rows);  // shows these rows without bands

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
