#pragma once

#include <vector>

#include "engine/core/component.h"
#include "game/ui/widgets/lists/i_child.h"

namespace play {

class Badge;
class Widget;

/// A column of buttons without gaps: when a button is inactive, the ones below it move up. Buttons for which there is
/// no room go into a tray, which a button at the lower end of the column opens.
class DyList : public Component {
 public:
  COMPONENT(DyList, goes, room, pitch, moreBtn, moreTip, tray)
  ACTIONS(DyList, ToggleTray)
  std::vector<OptionalRef<IChild>> goes;  // the buttons; the first active ones get a slot in the column
  int room = 2;                           // slots in the column
  glm::vec2 pitch{152, 140};              // from one slot to the next, in the column and the tray
  Ref<Object> moreBtn;
  Ref<Badge> moreTip;  // lit while a button in the closed tray has news
  Ref<Widget> tray;    // grows to the left and down, from a corner below the finger that may point at the first button

  void ToggleTray();

  void Disabled() override;
  void LateStep() override;  // late in the frame, after buttons have appeared or disappeared

 private:
  glm::vec2 PositionInTray(int index) const;
  void FitTray(int count);
};

}  // namespace play
