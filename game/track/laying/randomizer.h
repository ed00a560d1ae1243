#pragma once

#include <array>
#include <vector>

#include "engine/core/component.h"

namespace play {

/// Chooses what is on a piece of track each time it is laid.
class Randomizer : public Component {
 public:
  COMPONENT(Randomizer)
  void InitializeRandomizer();  // switches off all children, until they are chosen
  /// Switches off the objects that aren't chosen. Appends the chosen ones to the list of objects to visit.
  virtual void PerformRandomizer(std::vector<Object*>& objectsToVisit) = 0;
};

/// Chooses one of its children.
class RandomizerOne : public Randomizer {
 public:
  COMPONENT(RandomizerOne)
  void PerformRandomizer(std::vector<Object*>& objectsToVisit) override;
};

/// Chooses one of its `Targets`.
class RandomizerTarget : public Randomizer {
 public:
  COMPONENT(RandomizerTarget, Targets)
  std::vector<Ref<Object>> Targets;
  void PerformRandomizer(std::vector<Object*>& objectsToVisit) override;
};

/// Chooses the same child everywhere along a stretch of the track, and another child on the next stretch, so that each
/// stretch has its own look. It needs six children, or some stretches show none.
class RandomizerHold : public Randomizer {
 public:
  COMPONENT(RandomizerHold, children)
  std::vector<Ref<Object>> children;
  void PerformRandomizer(std::vector<Object*>& objectsToVisit) override;

  static void Initialize();                // called at the start of each run and city
  static constexpr float distance = 3000;  // length of a stretch
  static constexpr std::array randomIndices{0, 1, 2, 3, 0, 4, 5, 1, 0, 2, 4, 1, 3, 2, 0, 5, 1, 0, 3, 1, 3};
};

/// Moves its object into a random lane each time its piece of track is laid.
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
