#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

class PointsManager;

/// A step of a sequence. The position of its object is the place where the step happens.
class Point : public Component {
 public:
  COMPONENT(Point, group, move)
  /// Says which step follows. 0: the next one. Odd: the next one of the same group. Even: the steps of this group
  /// repeat in a loop. −1: PointsManager::BreakLoop continues at this step.
  int group = 0;
  bool move = false;  // the actor walks to the place; false: the actor is there from the start

  virtual void OnInit(PointsManager&) {}  // called before the first step, and when a figure was made
  virtual void OnStart(PointsManager&) {}
  virtual bool OnUpdate(PointsManager& manager) = 0;  // returns whether the actor moves
  virtual void OnEnd(PointsManager&) {}
  virtual void OnImility(PointsManager&) {}   // for a skipped step: applies its result at once
  virtual void OnWholeEnd(PointsManager&) {}  // called when the sequence is over
};

/// The steps of a sequence: its children, in their order.
class PointList : public Component {
 public:
  COMPONENT(PointList)
  int Count() const { return static_cast<int>(wayPoints_.size()); }
  Point* Item(int index) const;                      // null outside the list
  int CurrentId() const { return currentPointId_; }  // -1: none
  Point* CurrentPoint() const { return Item(currentPointId_); }

  void Play() { currentPointId_ = 0; }
  int CalcNext() const;  // the index of the step after the current one, or -1
  int Next() { return currentPointId_ = CalcNext(); }
  int OnBreak();  // goes to the next step of group −1, and returns its index
  /// Skips all steps up to the next Wait, and returns the index of the step after that. If there is none, returns -1
  /// and stays at the current step.
  int WaitNext(PointsManager& manager);

  void Created() override;

 private:
  std::vector<Ref<Point>> wayPoints_;
  int currentPointId_ = -1;
};

}  // namespace play
