#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/core/global.h"
#include "game/social/honour/hornor_rank_info.h"
#include "game/social/lists/list_pull.h"

namespace play {

class HonourTable;

/// The friends tab of "HornorRankPopup". It asks the server for the friends' rows, but what it lays out, whatever the
/// reply, is the player among the made-up rivals of the chase.
class HornorFriendsScrollView : public Component {
 public:
  COMPONENT(HornorFriendsScrollView, list, No_oline)
  Ref<HonourTable> list;
  Ref<Object> No_oline;  // in its place while the season isn't known

  /// The friends from a reply until the next layout, then the rows on show. HornorScore takes names and pictures from
  /// it.
  static inline Global<std::vector<HornorRankInfo>> toprun;

  void Show();
  void Hide() { isShow_ = false; }
  void Step() override;  // the season may become known while the tab is open
  void PullFriendsListListener(ReplyStatus status, const Json& data);

 private:
  void Pull();
  void EndPull(PullListResult result, bool someoneWasAsked);
  void FillTable();

  ListPull pull_;
  bool isShow_ = false;
  bool hasFriends_ = false;  // a reply of this process has brought some
};

}  // namespace play
