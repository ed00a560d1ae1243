#pragma once

#include <glm/vec3.hpp>
#include <optional>

#include "engine/core/component.h"
#include "game/modes/tiers/tier_chase.h"

namespace play {

class Label;
class Sprite;

/// The challenge panel of "IngameUI": the points that are missing to the next tier of the run's TierChase. When a tier
/// falls it holds at 0, fades away and comes back with the next one. It starts by itself with each run.
class HighestScoreHelper_Daily : public Component {
 public:
  COMPONENT(HighestScoreHelper_Daily, bg, points, headsprite, passed, below, drop, _outPosition, _resetPosition)
  Ref<Sprite> bg;  // the panel; on show it stands at its parent's place
  Ref<Label> points;
  Ref<Sprite> headsprite;
  Ref<Object> passed;  // the mark of a tier that has fallen
  Ref<Object> below;   // stands so much lower while there is a tier:
  float drop = 0;
  glm::vec3 _outPosition{0}, _resetPosition{0};  // where it leaves to, and where it comes from

  static HighestScoreHelper_Daily* Instance();  // null before the first run

  /// The points to the next tier above the score, also while the panel still shows the last one.
  std::optional<int> GapToNext() const;
  LanguageKey title() const { return chase_.title; }

  void Created() override;
  void Step() override;

 private:
  enum class AnimatingState { OnScreen, OffScreen, AnimatingIn, AnimatingOut };
  void OnIntroRun();
  void NewGame();
  void AnimateIn();
  void SlideIn();
  void SlideOut();
  void CheckPassed();
  void NextnewTopRun_Daily();
  void ShowGap(int gap);
  void ShowPanel(bool shown);
  bool HasTarget() const { return target_ < chase_.targets.size(); }
  int Gap() const;

  TierChase chase_;
  std::size_t target_ = 0;
  AnimatingState currentAnimationState = AnimatingState::OffScreen;
  float _current = 0;  // seconds of the present slide
  int gap_ = -1;       // on show
};

}  // namespace play
