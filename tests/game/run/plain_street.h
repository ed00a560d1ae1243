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
class PlainStreet : public PlayerStage, public Listener {
 public:
  explicit PlainStreet(float speed = 110, double framesPerSecond = 60);

  void StartRun();  // anew, with an empty story

  /// A thing of content/models/things, or another model by its folder and name, with its colliders. `z` is where its
  /// front is, `lane` -1 to 1.
  Object& Put(std::string_view thing, int lane, float z, float y = 0);

  void Frame() { Stage::Frame(1 / framesPerSecond); }
  void RunTo(float z);  // until he is there, or the run has ended
  void RunFor(double seconds);
  void Swipe(SwipeDir direction) const;  // the state gets it now

  Game& game() const { return *Game::Instance(); }
  Character& runner() const { return *Character::Instance(); }
  float y() const { return runner().object().position().y; }

  const double framesPerSecond;
  /// What has happened to him: "Center Middle, Barrier!" is a stumble and a crash.
  std::string story;

 private:
  void OnStumble(StumbleType, StumbleHorizontalHit, StumbleVerticalHit, const std::string&);
  void OnCriticalHit(CriticalHitType);
  void Tell(std::string_view what);
};

}  // namespace play
