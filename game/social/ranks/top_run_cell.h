#pragma once

#include <glm/vec4.hpp>

#include "game/social/ranks/top_run.h"
#include "game/ui/widgets/lists/rank_cell.h"
#include "game/ui/widgets/lists/scroll_view_recycle.h"

namespace play {

class Label;
class Portrait;
class Sprite;

/// A row in the week's list of the world, of VIPs or of friends (template ranks/TopRunRow).
class TopRunCell : public RankCell {
 public:
  COMPONENT(TopRunCell, fillSpr, rankSpr, rankLbl, head, playerNamelbl, scroeLbl, vipTip, playerLevelLbl, countrySpr,
            vip, facebook)
  Ref<Sprite> fillSpr;  // the background, which differs for the first three and for the player
  Ref<Sprite> rankSpr;  // the medal of the first three, instead of rankLbl
  Ref<Label> rankLbl;
  Ref<Portrait> head;
  Ref<Label> playerNamelbl, scroeLbl;
  Ref<Object> vipTip;
  OptionalRef<Label> playerLevelLbl;
  OptionalRef<Sprite> countrySpr;
  bool vip = false;       // always shows the VIP mark
  bool facebook = false;  // shows friends with their Facebook names

  void RefreshUI(const std::any& row) override;  // a TopRun

 private:
  void ShowUser(const TopRunInfo& info, bool isOwn);
};

/// The header of the first, second or third place, with cups (template ranks/CupTitle). It is shown for a row whose
/// rank is -1, -2 or -3.
class TopRunTipCell : public RankCell {
 public:
  COMPONENT(TopRunTipCell, title, cupIcons, goldColor, silveryColor, copperColor)
  Ref<Label> title;
  std::vector<Ref<Sprite>> cupIcons;
  glm::vec4 goldColor{1}, silveryColor{1}, copperColor{1};

  void RefreshUI(const std::any& row) override;  // a TopRun
};

/// A list of such rows that reuses a few cells. Its first rows may have another height than the others.
class RankCellScrollView : public ScrollViewRecycle<RankCell, TopRun> {
 public:
  COMPONENT(RankCellScrollView)

 protected:
  void RefreshUI(int cellIndex, const TopRun& topRun) override {
    cells_.at(static_cast<std::size_t>(cellIndex))->RefreshUI(topRun);
  }
};

}  // namespace play
