#pragma once

#include <glm/vec4.hpp>
#include <string>

#include "engine/core/component.h"
#include "game/progression/levels/experience.h"

namespace play {

class ExperienceBar;
class Label;
class Particles;

/// The player's face, level, experience and the multiplier that the level gives: Prefabs/missions/LevelHead. It only
/// shows, by real time, and each operation ends the previous one.
class LevelHead : public Component {
 public:
  COMPONENT(LevelHead, experience, multiplierNum, figure, figureColor, scoreMultiplyPs, riseFrom, riseSeconds,
            restSeconds)
  Ref<ExperienceBar> experience;
  Ref<Label> multiplierNum;
  std::string figure = "{0} / 30";  // its text, with a slot for the level
  glm::vec4 figureColor{1};         // of that slot
  Ref<Particles> scoreMultiplyPs;   // plays at a new level
  // UpLevelSlider: the share at which the old bar begins, the time of each of the two bars, and the time between them
  float riseFrom = 0.5f, riseSeconds = 2, restSeconds = 0.9f;

  void Show(Experience shown);
  void CountUp(Experience before, int points);  // and then shows what the player has
  void UpLevelSlider();                         // from the level before the player's up to what he has

 private:
  Routine Count(Experience before, int points);
  Routine Rise();
  void Advance(Experience shown);
  void ShowMultiplier(int level);

  int level_ = 0;  // on show
};

}  // namespace play
