#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

class PointsManager;

/// A step of a sequence. Its object stands at the place that it is about.
class Point : public Component {
 public:
  COMPONENT(Point, group, move)
  /// 0: the next step follows. Odd: the next one of the same group, past all others. Even: those of the group go round
  /// for ever. −1: here it goes on when the loops are broken off.
  int group = 0;
  bool move = false;  // he walks; else he stands at the place from the start

  virtual void OnInit(PointsManager&) {}  // before the first step, and when a figure has been made
  virtual void OnStart(PointsManager&) {}
  virtual bool OnUpdate(PointsManager& manager) = 0;  // true: the way of this frame counts
  virtual void OnEnd(PointsManager&) {}
  virtual void OnImility(PointsManager&) {}   // skipped: what it would have left behind
  virtual void OnWholeEnd(PointsManager&) {}  // the sequence is over
};

/// The steps of a sequence: its children, in their order.
class PointList : public Component {
 public:
  COMPONENT(PointList)
  int Count() const { return static_cast<int>(wayPoints_.size()); }
  Point* Item(int index) const;                      // none outside the list
  int CurrentId() const { return currentPointId_; }  // -1: none
  Point* CurrentPoint() const { return Item(currentPointId_); }

  void Play() { currentPointId_ = 0; }
  int CalcNext() const;  // what follows the current step
  int Next() { return currentPointId_ = CalcNext(); }
  int OnBreak();  // what stands after the loops
  /// Skips all up to the next Wait; -1 and no other step if there is none, or nothing behind it.
  int WaitNext(PointsManager& manager);

  void Created() override;

 private:
  std::vector<Ref<Point>> wayPoints_;
  int currentPointId_ = -1;
};

}  // namespace play
