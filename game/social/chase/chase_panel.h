#pragma once

#include <glm/vec3.hpp>

#include "engine/core/component.h"

namespace play {

class Label;
class Sprite;

/// A panel of "IngameUI" that counts down the points to a target. When the run has passed the target it holds at 0,
/// fades away and slides in again with the next one. Derived classes know the targets.
class ChasePanel : public Component {
 public:
  COMPONENT(ChasePanel, background, points, passed, below, drop, _resetPosition, _outPosition, slideSeconds,
            holdSeconds)
  Ref<Sprite> background;  // the panel; on show it stands at its parent's place
  Ref<Label> points;       // the gap
  Ref<Object> passed;      // the mark of a target that is passed
  Ref<Object> below;       // stands so much lower while there is a target:
  float drop = 0;
  glm::vec3 _resetPosition{0}, _outPosition{0};  // where it comes from, and where it leaves to
  float slideSeconds = 0.5f, holdSeconds = 0.8f;

  void Step() override;

 protected:
  void AnimateIn();  // with the present target; without one the panel stays away
  void ShowPanel(bool shown);
  bool isOffScreen() const { return currentAnimationState == AnimatingState::OffScreen; }
  int shownGap() const { return gap_; }

  virtual bool HasTarget() const { return false; }
  virtual int Gap() const { return 0; }  // to the target; below 0 once it is passed
  virtual void ShowTarget() {}           // before the panel slides in
  virtual void OnPassed() {}
  virtual void ChooseNextTarget() {}  // when the panel has faded

 private:
  enum class AnimatingState { OnScreen, OffScreen, AnimatingIn, AnimatingOut };
  void SlideIn();
  void CheckPassed();
  void SlideOut();
  void ShowGap();

  AnimatingState currentAnimationState = AnimatingState::OffScreen;
  float _current = 0;  // seconds of the present slide
  int gap_ = -1;       // on show
};

}  // namespace play
