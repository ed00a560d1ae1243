#pragma once

#include <glm/vec3.hpp>

#include "engine/core/component.h"

namespace play {

class Label;
class Sprite;

/// A panel of "IngameUI" that counts down the points to a target. When the run passes the target, the panel stays at 0
/// for a moment, fades out, and slides in again with the next target. Derived classes choose the targets.
class ScoreTargetPanel : public Component {
 public:
  COMPONENT(ScoreTargetPanel, background, points, passed, below, drop, _resetPosition, _outPosition, slideSeconds,
            holdSeconds)
  Ref<Sprite> background;  // the panel itself; while it rests, it is at its parent's position
  Ref<Label> points;       // the number of points to the target
  Ref<Object> passed;      // a mark that appears when the target is passed
  Ref<Object> below;       // everything below the panel; moves down by `drop` while there is a target
  float drop = 0;
  glm::vec3 _resetPosition{0}, _outPosition{0};  // where the panel slides in from, and where it leaves to
  float slideSeconds = 0.5f, holdSeconds = 0.8f;

  void Step() override;

 protected:
  void AnimateIn();  // slides in with the current target; without a target, the panel stays hidden
  void ShowPanel(bool shown);
  bool isOffScreen() const { return state_ == State::OffScreen; }
  int shownGap() const { return gap_; }

  virtual bool HasTarget() const { return false; }
  virtual int Gap() const { return 0; }  // the points to the target; negative once it is passed
  virtual void ShowTarget() {}           // called before the panel slides in
  virtual void OnPassed() {}
  virtual void ChooseNextTarget() {}  // called when the panel has faded out

 private:
  enum class State { OnScreen, OffScreen, AnimatingIn, AnimatingOut };
  void SlideIn();
  void CheckPassed();
  void SlideOut();
  void ShowGap();

  State state_ = State::OffScreen;
  float elapsed_ = 0;  // seconds since the current slide began
  int gap_ = -1;       // the number that `points` shows
};

}  // namespace play
