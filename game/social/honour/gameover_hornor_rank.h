#pragma once

#include "engine/core/component.h"

namespace play {

class HonourTable;

/// The season's list on the result of a run, around the player's row. It shows what HornorScore holds and asks for
/// nothing itself.
class GameoverHornorRank : public Component {
 public:
  COMPONENT(GameoverHornorRank, list, NonetTip)
  Ref<HonourTable> list;
  Ref<Object> NonetTip;

  void Show();  // the rows follow 0.1 s later
  void ResetSrollPanel();
  void onClickHornorTipClose();

 private:
  void FillTable();
  static void ReportOvertaken();
};

}  // namespace play
