#pragma once

#include "engine/core/component.h"
#include "game/social/lists/list_pull.h"

namespace play {

class HonourTable;
class TimeLeft;

/// The season's tab of "HornorRankPopup". It requests the list if the known one is old, and scrolls to the player's
/// row.
class HornorScrollView : public Component {
 public:
  COMPONENT(HornorScrollView, list, NonetTip, hornorTimeLeft)
  Ref<HonourTable> list;
  Ref<Object> NonetTip;  // shown if the list was requested and hasn't arrived
  Ref<TimeLeft> hornorTimeLeft;

  void Show();
  void Hide();

 private:
  void Pull();
  void FillTable();

  ListPull pull_;
  bool hasPulled_ = false;
  bool hasArrived_ = false;  // the list that was requested last has arrived
  bool isShown_ = false;
  bool hasScrolled_ = false;  // to the player's row, since the popup opened
};

}  // namespace play
