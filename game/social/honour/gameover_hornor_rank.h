#pragma once

#include "engine/core/component.h"

namespace play {

class HonourTable;

/// The honour ranking on the result of a run, scrolled to the player's row. It shows the list that HornorScore has, and
/// requests none itself.
class GameoverHornorRank : public Component {
 public:
  COMPONENT(GameoverHornorRank, list, NonetTip)
  Ref<HonourTable> list;
  Ref<Object> NonetTip;  // shown until the list has arrived

  void Show();  // the rows appear 0.1 s later
  void ResetSrollPanel();
  void onClickHornorTipClose();

 private:
  void FillTable();
  static void ReportOvertaken();
};

}  // namespace play
