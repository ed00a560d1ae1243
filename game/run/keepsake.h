#pragma once

#include <string>

#include "engine/content/polymorphic.h"

namespace play {

/// What the player has to do for a keepsake. No condition can be met yet.
struct ICondition {
  virtual ~ICondition() = default;
  virtual bool IfMeet() const = 0;
};
struct RunLength : ICondition {
  int target = 0;
  RECORD(RunLength, target)
  bool IfMeet() const override { return false; }
};
struct ScoreMultiplier : ICondition {
  int target = 0;
  RECORD(ScoreMultiplier, target)
  bool IfMeet() const override { return false; }
};

/// A souvenir of a city.
struct Keepsake {
  std::string sakeName, iconName, city;
  Polymorphic<ICondition> condition;
  std::string tip;
  RECORD(Keepsake, sakeName, iconName, city, condition, tip)

  bool IfMeet() const { return condition->IfMeet(); }
};

}  // namespace play
