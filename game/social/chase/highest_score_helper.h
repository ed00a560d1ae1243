#pragma once

#include <glm/vec3.hpp>
#include <optional>
#include <string>

#include "engine/core/component.h"
#include "game/social/ranks/top_run.h"

namespace play {

class Label;
class Portrait;
class Widget;

/// The rival panel of "IngameUI": who is to be passed next, and by how many points. When the run has passed the rival
/// it holds at 0, fades away and comes back with the next one. It starts by itself with each run.
class HighestScoreHelper : public Component {
 public:
  COMPONENT(HighestScoreHelper, background, points, scoreType, head, passed, eventobj, eventDrop, _outPosition,
            _resetPosition)
  Ref<Widget> background;        // the panel; on show it stands at its parent's place
  Ref<Label> points, scoreType;  // the gap, and the rival's name; that label reads no markup
  Ref<Portrait> head;
  Ref<Object> passed;    // the mark of a rival who is passed
  Ref<Object> eventobj;  // stands so much lower while there is a rival:
  float eventDrop = 0;
  glm::vec3 _outPosition{0}, _resetPosition{0};  // where it leaves to, and where it comes from

  static HighestScoreHelper* Instance();  // null before the first run

  /// Whom the player is about to pass, also while the panel still shows the last one.
  struct Target {
    std::string playerName;
    int gap = 0;
  };
  std::optional<Target> NextToPass() const;

  void NewGame();

  void Created() override;
  void Step() override;

 private:
  enum class AnimatingState { OnScreen, OffScreen, AnimatingIn, AnimatingOut };
  static void ResetStatistics();
  void AnimateIn();
  void SlideIn();
  void SlideOut();
  void CheckPassed();
  void ShowGap(int gap);
  void ShowPanel(bool shown);

  AnimatingState currentAnimationState = AnimatingState::OffScreen;
  float _current = 0;  // seconds of the present slide
  const TopRun* _topRun = nullptr;
  int gap_ = 0;  // on show
};

}  // namespace play
