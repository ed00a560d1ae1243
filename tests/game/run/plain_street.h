#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/object.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "tests/game/profile/player.h"

namespace play {

/// An empty street, for putting things into the runner's way. A run is under way.
class PlainStreet : public PlayerStage, public RefTarget {
 public:
  explicit PlainStreet(float speed = 110, double framesPerSecond = 60);

  void StartRun();  // starts another run, with an empty `hits`

  /// Puts the colliders of a model into the way: of a thing in content/models/things, or of another model by its folder
  /// and name. `z` is the position of its front, `lane` is -1 to 1.
  Object& Put(std::string_view thing, int lane, float z, float y = 0);

  void Frame() { Stage::Frame(1 / framesPerSecond); }
  void RunTo(float z);  // until the runner is there, or has crashed
  void RunFor(double seconds);
  void Swipe(SwipeDir direction) const;  // the movement state gets the swipe at once

  Game& game() const { return *Game::Instance(); }
  Character& runner() const { return *Character::Instance(); }
  float y() const { return runner().object().position().y; }

  const double framesPerSecond;
  /// The runner's stumbles and crashes in this run: "Center Middle, Barrier!" is one of each.
  std::string hits;

 private:
  void OnStumble(StumbleType, StumbleHorizontalHit, StumbleVerticalHit, const std::string&);
  void OnCriticalHit(CriticalHitType);
  void AddHit(std::string_view what);
};

}  // namespace play
