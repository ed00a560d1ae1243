#pragma once

#include <array>
#include <vector>

#include "engine/core/component.h"

namespace play {

/// Chooses what is on a piece of track each time it is laid.
class Randomizer : public Component {
 public:
  COMPONENT(Randomizer)
  void InitializeRandomizer();  // nothing below it is on until it is chosen
  /// Appends the objects that stay and are looked into next, and switches the others off.
  virtual void PerformRandomizer(std::vector<Object*>& objectsToVisit) = 0;
};

/// One of its children.
class RandomizerOne : public Randomizer {
 public:
  COMPONENT(RandomizerOne)
  void PerformRandomizer(std::vector<Object*>& objectsToVisit) override;
};

/// One of those it names.
class RandomizerTarget : public Randomizer {
 public:
  COMPONENT(RandomizerTarget, Targets)
  std::vector<Ref<Object>> Targets;
  void PerformRandomizer(std::vector<Object*>& objectsToVisit) override;
};

/// The same one everywhere along a stretch of the track, then another: it gives stretches a face of their own. It takes
/// six children, or some stretches show none.
class RandomizerHold : public Randomizer {
 public:
  COMPONENT(RandomizerHold, children)
  std::vector<Ref<Object>> children;
  void PerformRandomizer(std::vector<Object*>& objectsToVisit) override;

  static void Initialize();                // at the start of each run and city
  static constexpr float distance = 3000;  // length of a stretch
  static constexpr std::array randomIndices{0, 1, 2, 3, 0, 4, 5, 1, 0, 2, 4, 1, 3, 2, 0, 5, 1, 0, 3, 1, 3};
};

/// Moves its object into one of the lanes each time it is laid.
class SelectorOffset : public Component {
 public:
  struct RandomOffsets {
    RECORD(RandomOffsets, left, mid, right)
    bool left = true, mid = true, right = true;
  };
  COMPONENT(SelectorOffset, randomOffsets)
  RandomOffsets randomOffsets;
  void ChooseRandomOffset();
};

}  // namespace play
