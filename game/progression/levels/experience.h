#pragma once

namespace play {

/// A level and the experience points gathered in it. It can be the player's own, or what an animation shows on the way.
struct Experience {
  static constexpr int topLevel = 30;
  int level = 1;
  int points = 0;

  static Experience OfPlayer();
  int needed() const;  // points to get from this level to the next
  /// Pays for the next level with the points, and moves up to it. At the top level, the price is paid as often as
  /// possible, and the level stays. Returns false if there are too few points.
  bool TryLevelUp();
  /// Adds the points, and changes the level as the profile would. Negative points can lead back to lower levels.
  Experience Plus(int more) const;

  bool operator==(const Experience&) const = default;
};

}  // namespace play
