#pragma once

#include <glm/vec4.hpp>

#include "game/social/ranks/top_run.h"
#include "game/ui/widgets/lists/rank_cell.h"
#include "game/ui/widgets/lists/scroll_view_recycle.h"

namespace play {

class Label;
class Portrait;
class Sprite;

/// A row of the week's list of the world, of VIPs or of friends: ranks/TopRunRow.
class TopRunCell : public RankCell {
 public:
  COMPONENT(TopRunCell, fillSpr, rankSpr, rankLbl, head, playerNamelbl, scroeLbl, vipTip, playerLevelLbl, countrySpr,
            vip, facebook)
  Ref<Sprite> fillSpr;  // its background: of the first three, of the player, or of any other
  Ref<Sprite> rankSpr;  // the medal of the first three, in place of rankLbl
  Ref<Label> rankLbl;
  Ref<Portrait> head;
  Ref<Label> playerNamelbl, scroeLbl;
  Ref<Object> vipTip;
  OptionalRef<Label> playerLevelLbl;
  OptionalRef<Sprite> countrySpr;
  bool vip = false;       // always shows the mark
  bool facebook = false;  // shows the name that a friend has there

  void RefreshUI(const std::any& row) override;  // a TopRun

 private:
  void ShowUser(const TopRunInfo& info, bool isOwn);
};

/// A header with cups for the first, second or third of a list, by a row whose rank is -1, -2 or -3: ranks/CupTitle.
class TopRunTipCell : public RankCell {
 public:
  COMPONENT(TopRunTipCell, title, cupIcons, goldColor, silveryColor, copperColor)
  Ref<Label> title;
  std::vector<Ref<Sprite>> cupIcons;
  glm::vec4 goldColor{1}, silveryColor{1}, copperColor{1};

  void RefreshUI(const std::any& row) override;  // a TopRun
};

/// A recycled list of such cells, for rows below a band of others at the top.
class RankCellScrollView : public ScrollViewRecycle<RankCell, TopRun> {
 public:
  COMPONENT(RankCellScrollView)

 protected:
  void RefreshUI(int cellIndex, const TopRun& topRun) override {
    monos_.at(static_cast<std::size_t>(cellIndex))->RefreshUI(topRun);
  }
};

}  // namespace play
