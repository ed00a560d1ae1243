#pragma once

#include <glm/vec4.hpp>
#include <string>

#include "engine/core/event.h"
#include "game/social/honour/hornor_rank_info.h"
#include "game/ui/widgets/lists/rank_cell.h"

namespace play {

class Label;
class Portrait;
class Sprite;

/// A player's row in the honour ranking, its friends tab, the result of a run or the scoring challenge (template
/// ranks/HonourRow).
class HornorRewardCell : public RankCell {
 public:
  COMPONENT(HornorRewardCell, Index, head, playerName, score, VIPtip, HornorSpr, level, CountrySpr, BoxSpr, Bg, Bg_End,
            Line, nameColor, vipColor)
  ACTIONS(HornorRewardCell, onClickHornorIcon, onClickBoxIcon)
  Ref<Label> Index;
  Ref<Portrait> head;
  Ref<Label> playerName, score;
  Ref<Object> VIPtip;
  Ref<Sprite> HornorSpr;  // the medal of last season, or of the rank in the challenge
  OptionalRef<Label> level;
  OptionalRef<Sprite> CountrySpr;
  OptionalRef<Sprite> BoxSpr;            // the box that this rank in the challenge wins
  OptionalRef<Sprite> Bg, Bg_End, Line;  // in the band's colours; Bg_End replaces Bg in the band's last row
  glm::vec4 nameColor{1}, vipColor{1};

  /// Also corrects the country in `info`, and adds the Facebook profile to the player's own row.
  void Refresh(HornorRankInfo& info);
  void RefreshIndex(int index);  // `index`: the rank, from 1
  void RefreshBand(const glm::vec4& background, const glm::vec4& line, bool isLastInBand);
  void RefreshScoringChallengeCell(HornorRankInfo& info, int index);

  bool IsMe = false;
  int LastSeasonHornor = -1;  // the honour level that the medal shows; -1: no medal
  int TheCellIndex = -1;      // the rank that the row shows

  void onClickHornorIcon();
  void onClickBoxIcon() { boxTapped(*this); }
  Event<HornorRewardCell&> boxTapped;  // for the challenge's list, which opens a tip at BoxSpr

 private:
  void ShowPlayer(HornorRankInfo& info);
};

}  // namespace play
