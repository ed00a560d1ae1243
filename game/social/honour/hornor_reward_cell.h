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

/// A player's row in the honour list, its friends list, the result of a run or the scoring challenge: ranks/HonourRow.
class HornorRewardCell : public RankCell {
 public:
  COMPONENT(HornorRewardCell, Index, head, playerName, score, VIPtip, HornorSpr, level, CountrySpr, BoxSpr, Bg, Bg_End,
            Line, nameColor, vipColor)
  ACTIONS(HornorRewardCell, onClickHornorIcon, onClickBoxIcon)
  Ref<Label> Index;
  Ref<Portrait> head;
  Ref<Label> playerName, score;
  Ref<Object> VIPtip;
  Ref<Sprite> HornorSpr;  // the medal: of last season, or of a place in the challenge
  OptionalRef<Label> level;
  OptionalRef<Sprite> CountrySpr;
  OptionalRef<Sprite> BoxSpr;            // what a place in the challenge wins
  OptionalRef<Sprite> Bg, Bg_End, Line;  // in the band's colours; Bg_End is for its last row
  glm::vec4 nameColor{1}, vipColor{1};

  void Refresh(HornorRankInfo& info);  // mends its country, and gives the own row the Facebook profile
  void RefreshIndex(int index);        // the place, from 1
  void RefreshBand(const glm::vec4& background, const glm::vec4& line, bool isEnd);
  void RefreshScoringChallengeCell(HornorRankInfo& info, int index);

  bool IsMe = false;
  int LastSeasonHornor = -1;  // the level of the medal
  int TheCellIndex = -1;      // the place on show

  void onClickHornorIcon();
  void onClickBoxIcon() { boxTapped(*this); }
  Event<HornorRewardCell&> boxTapped;  // for the challenge's list, which opens its tip at BoxSpr

 private:
  void ShowPlayer(HornorRankInfo& info);
};

}  // namespace play
