/*
 * Each LateStep hands out the places anew: active buttons with priority come first, then the other
 * active ones, each group in the order of `goes`. The first `room` of them go into the column and
 * the rest into the tray. The tray's size, its opening button and the badge follow from the same
 * pass. ToggleTray only flips the tray's active state, and the next LateStep moves the buttons in
 * or out.
 */
#include "game/ui/widgets/lists/dy_list.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/widgets/widget.h"
#include "game/ui/kit/badge.h"

namespace play {

DEFINE(IChild)
DEFINE(DyList)

namespace {

constexpr int trayColumns = 3;
constexpr float trayMargin = 16;
// Buttons in the closed tray are moved here. They stay active, because each decides itself whether it is available.
constexpr glm::vec2 outOfSight{4000, 0};

void MoveTo(Object& button, glm::vec2 position) {
  if (glm::vec2(button.localPosition()) != position) button.SetLocalPosition({position, 0});
}

}  // namespace

void DyList::ToggleTray() { tray->object().SetActive(!tray->object().active()); }
void DyList::Disabled() { tray->object().SetActive(false); }

void DyList::LateStep() {
  int inColumn = 0, inTray = 0;
  bool hasNews = false;
  const auto arrange = [&](Object& button) {
    if (inColumn < room) return MoveTo(button, {0, -pitch.y * static_cast<float>(inColumn++)});
    MoveTo(button, tray->object().active() ? PositionInTray(inTray) : outOfSight);
    hasNews |= Badge::IsLitOn(button);
    ++inTray;
  };
  for (const bool priority : {true, false})
    for (const OptionalRef<IChild>& each : goes)
      if (each && each->Active() && each->HasPriority() == priority) arrange(each->Trans());
  FitTray(inTray);
  moreBtn->SetActive(inTray > 0);
  moreTip->Show(hasNews && !tray->object().active());
}

glm::vec2 DyList::PositionInTray(int index) const {
  // Index 4 is column 1 of row 1: with the default pitch, its position is 244 units left of
  // topRight and 226 below.
  const glm::vec2 cell(index % trayColumns, index / trayColumns);
  const glm::vec2 topRight = tray->object().localPosition();
  return topRight - trayMargin - pitch * (cell + 0.5f);
}

void DyList::FitTray(int count) {
  if (count == 0) return tray->object().SetActive(false);
  // The number of rows is rounded up: 4 buttons need 3 columns and 2 rows, so 488 by 312 units by
  // default.
  const glm::vec2 cells(std::min(count, trayColumns), (count + trayColumns - 1) / trayColumns);
  const glm::ivec2 size(cells * pitch + 2 * trayMargin);
  tray->SetWidth(size.x);
  tray->SetHeight(size.y);
}

}  // namespace play
