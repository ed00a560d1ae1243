#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/core/global.h"
#include "game/social/honour/hornor_rank_info.h"
#include "game/social/lists/list_pull.h"

namespace play {

class HonourTable;

/// The friends tab of "HornorRankPopup". It requests the friends' rows from the server. But whatever the reply, it
/// shows the player among the made-up rivals of HighestScoreSystem.
class HornorFriendsScrollView : public Component {
 public:
  COMPONENT(HornorFriendsScrollView, list, No_oline)
  Ref<HonourTable> list;
  Ref<Object> No_oline;  // shown instead of `list` while the season isn't known

  /// The friends from the last reply, until the tab fills its list; from then on, the rows that it shows. HornorScore
  /// copies the friends' names and pictures from here.
  static inline Global<std::vector<HornorRankInfo>> toprun;

  void Show();
  void Hide() { isShown_ = false; }
  void Step() override;  // the season may become known while the tab is open
  void PullFriendsListListener(ReplyStatus status, const Json& data);

 private:
  void Pull();
  void EndPull(PullListResult result, bool hasRequested);
  void FillTable();

  ListPull pull_;
  bool isShown_ = false;
  bool hasFriends_ = false;  // a reply has brought friends since the start
};

}  // namespace play
