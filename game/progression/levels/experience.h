#pragma once

namespace play {

/// A level and the points gathered in it, in the profile, or shown while that is ahead or behind.
struct Experience {
  static constexpr int topLevel = 30;
  int level = 1;
  int points = 0;

  static Experience OfPlayer();
  int needed() const;  // to leave the level
  /// Pays for the next level. The last one takes all that its price divides, at once. False with too few points.
  bool Rise();
  /// Carried over levels as the profile does it; negative points lead back to where the player came from.
  Experience Plus(int more) const;

  bool operator==(const Experience&) const = default;
};

}  // namespace play
