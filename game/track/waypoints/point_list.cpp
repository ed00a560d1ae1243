/*
 * Collects the steps of a sequence from the child objects and keeps the index of the current one.
 * The group numbers decide which index follows; −1 means that no step is current, and CurrentPoint
 * is null then.
 */
#include "game/track/waypoints/point_list.h"

#include "engine/core/fields.h"
#include "game/track/waypoints/points.h"

namespace play {

DEFINE(Point)
DEFINE(PointList)

namespace {

constexpr int afterTheLoops = -1;  // the group of the steps where BreakLoop continues

}  // namespace

void PointList::Created() {
  for (const Object* child : object().children())
    if (Point* point = child->Get<Point>()) wayPoints_.emplace_back(point);
}

Point* PointList::Item(int index) const {
  return index >= 0 && index < Count() ? wayPoints_[static_cast<std::size_t>(index)].get() : nullptr;
}

int PointList::CalcNext() const {
  const Point* current = CurrentPoint();
  if (!current) return -1;
  const int group = current->group;
  if (group == 0) return currentPointId_ + 1 < Count() ? currentPointId_ + 1 : -1;
  const bool isLoop = group % 2 == 0;
  // Starts after the current step and wraps around, so the last try is the step itself. With the
  // groups 0, 2, 2, 0 and current step 2, it tries 3, then 4 % 4 = 0, then 1, which has group 2.
  for (int step = 1; step <= Count(); ++step) {
    const int next = currentPointId_ + step;
    if (next >= Count() && !isLoop) return -1;
    if (Item(next % Count())->group == group) return next % Count();
  }
  return -1;
}

int PointList::OnBreak() {
  if (currentPointId_ < 0) return -1;
  while (CurrentPoint() && CurrentPoint()->group != afterTheLoops) ++currentPointId_;
  if (!CurrentPoint()) currentPointId_ = -1;
  return currentPointId_;
}

int PointList::WaitNext(PointsManager& manager) {
  // Begins with the current step, so its result is applied too.
  for (int index = currentPointId_; Item(index); ++index) {
    if (!dynamic_cast<points::Wait*>(Item(index))) Item(index)->OnImility(manager);
    else return index + 1 < Count() ? currentPointId_ = index + 1 : -1;
  }
  return -1;
}

}  // namespace play
