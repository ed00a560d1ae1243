#pragma once

#include <string>

#include "engine/content/any_of.h"

namespace play {

/// When a keepsake is the player's. None can be won yet.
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

/// Something to remember a city by.
struct Keepsake {
  std::string sakeName, iconName, city;
  AnyOf<ICondition> condition;
  std::string tip;
  RECORD(Keepsake, sakeName, iconName, city, condition, tip)

  bool IfMeet() const { return condition->IfMeet(); }
};

}  // namespace play
