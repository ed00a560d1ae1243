/*
 * Restacks the active entries at every step.
 */
#include "game/screens/menu/main/dy_list.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(IChild)
DEFINE(DyList)

void DyList::Step() {
  float offset = 0;
  for (std::size_t i = 0; i < goes.size(); ++i) {
    if (!goes[i] || !goes[i]->Active()) continue;
    Object& child = goes[i]->Trans();
    const glm::vec3 place = child.localPosition();
    if (place.y != offset) child.SetLocalPosition({place.x, offset, place.z});
    // Heights 100 and 80 put three active entries at 0, -100 and -180. A missing height counts as
    // 0.
    offset -= i < localPoses.size() ? localPoses[i] : 0;
  }
}

}  // namespace play
