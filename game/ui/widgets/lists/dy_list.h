#pragma once

#include <vector>

#include "engine/core/component.h"
#include "game/ui/widgets/lists/i_child.h"

namespace play {

class Badge;
class Widget;

/// A column of buttons that closes up where one is missing. Those that find no room wait in a tray, which a button at
/// the column's foot opens.
class DyList : public Component {
 public:
  COMPONENT(DyList, goes, room, pitch, moreBtn, moreTip, tray)
  ACTIONS(DyList, ToggleTray)
  std::vector<OptionalRef<IChild>> goes;  // the most important first
  int room = 2;                           // places in the column
  glm::vec2 pitch{152, 140};              // from one place to the next, in the column and the tray
  Ref<Object> moreBtn;
  Ref<Badge> moreTip;  // something in the tray has news
  Ref<Widget> tray;    // it grows from its top right corner, below a finger that points at the first place

  void ToggleTray();

  void Disabled() override;
  void LateStep() override;  // when the buttons have come and gone

 private:
  glm::vec2 PlaceInTray(int index) const;
  void FitTray(int count);
};

}  // namespace play
