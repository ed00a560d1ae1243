#pragma once

#include <glm/vec4.hpp>
#include <string>

#include "engine/core/component.h"
#include "game/progression/levels/experience.h"

namespace play {

class ExperienceBar;
class Label;
class Particles;

/// Shows the player's face, level and experience, and the score multiplier of the level (Prefabs/missions/LevelHead).
/// It changes nothing in the profile. Animations use real time, and each call stops the previous animation.
class LevelHead : public Component {
 public:
  COMPONENT(LevelHead, experience, multiplierNum, multiplierFormat, levelColor, scoreMultiplyPs, riseFrom, riseSeconds,
            restSeconds)
  Ref<ExperienceBar> experience;
  Ref<Label> multiplierNum;
  std::string multiplierFormat = "{0} / 30";  // the multiplier's text, with a placeholder for the level
  glm::vec4 levelColor{1};                    // the colour of the level in that text
  Ref<Particles> scoreMultiplyPs;             // plays at a new level
  // For UpLevelSlider: how full the old level's bar is at first (0..1), how many seconds each of the two bars takes,
  // and the pause between them
  float riseFrom = 0.5f, riseSeconds = 2, restSeconds = 0.9f;

  void Show(Experience shown);
  void CountUp(Experience before, int points);  // adds the points, then shows the player's real experience
  void UpLevelSlider();                         // from the previous level up to the player's real experience

 private:
  Routine Count(Experience before, int points);
  Routine AnimateLevelUp();
  void Advance(Experience shown);
  void ShowMultiplier(int level);

  int level_ = 0;  // the level that is shown
};

}  // namespace play
