#pragma once

#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/motion/clip.h"
#include "game/run/camera/smooth_damp_float.h"
#include "game/run/runner/character.h"
#include "game/run/runner/footprints.h"

namespace play {

class ClipPlayer;
class Game;
class SoundSource;

/// The chaser's clips, one of each list at random.
struct DefaultAnimations {
  RECORD(DefaultAnimations, introGuard, runGuard, jumpGuard, dodgeLeftGuard, dodgeRigthGuard, rollGuard, catchupGuard)
  std::vector<Asset<Clip>> introGuard, runGuard, jumpGuard, dodgeLeftGuard, dodgeRigthGuard, rollGuard, catchupGuard;
};

/// How he catches a runner who lies there in a certain way.
struct CatchAnimationSet {
  RECORD(CatchAnimationSet, death, avatar, guard, catchAvatarAnimationPlayOffset, waitTimeBeforeScreen)
  Asset<Clip> death;                         // of the runner, to which this is the answer
  Asset<Clip> avatar, guard;                 // what both do
  float catchAvatarAnimationPlayOffset = 0;  // in 25ths of a second
  float waitTimeBeforeScreen = 3;            // seconds
};

/// The chaser. He closes in when the runner stumbles, falls back when that is over, and follows on his trail, so that
/// he jumps where the runner did. He is only to be seen and heard: he never decides whether the run ends.
class Boss : public Component {
 public:
  COMPONENT(Boss, defaultAnimations, distanceToCharacterMin, distanceToCharacterMax, catchUpDuration,
            resetCatchUpDuration, lastGroundedSmoothTime, xSmoothTime, gravity, guardAnimation, caughtSets,
            debugCatchAnimationToPlay, enemies)
  DefaultAnimations defaultAnimations;
  float distanceToCharacterMin = 10, distanceToCharacterMax = 50;
  float catchUpDuration = 0.7f, resetCatchUpDuration = 1.5f;
  float lastGroundedSmoothTime = 0.3f, xSmoothTime = 0.1f;
  float gravity = 200;
  Ref<ClipPlayer> guardAnimation;
  std::vector<CatchAnimationSet> caughtSets;
  int debugCatchAnimationToPlay = -1;
  std::vector<Ref<Object>> enemies;  // he and his companions

  static Boss* Instance();
  void Initialize();  // by the run controller, when it is created
  void Restart(bool closeToCharacter);
  void PlayIntro();  // he starts when he has left the menu's stage
  void Run();

  void CatchUp() { CatchUp(catchUpDuration); }
  void CatchUp(float duration);
  void ResetCatchUp() { ResetCatchUp(resetCatchUpDuration); }
  void ResetCatchUp(float duration);
  void CatchPlayer(ClipPlayer& characterAnimation);
  void FallIntoWater();

  bool isShowing() const { return isShowing_; }
  void ShowEnemies(bool visible);
  void ResetModelRootPosition();
  void MuteProximityLoop();
  float distanceToCharacter() const { return distance_; }

  /// The runner's clip, the seconds until he is caught, and those until the result is shown.
  Event<const std::string&, float, float> OnCatchPlayer;

  void Enabled() override;
  void Disabled() override;
  void LateStep() override;

 private:
  Footprints::Place Footprint() const;
  float Behind() const { return distance_ + back_.value + leftBehind_.value; }
  Routine ChangeDistance(float to, float duration);
  Routine FallBack(float duration);
  Routine MoveEnemies(float duration, glm::vec3 offset);
  Routine MakeRoom(float duration);
  Routine Drown();
  void HandleOnPauseChange(bool pause);
  void OnJump();
  void OnRoll();
  void OnChangeTrack(OnChangeTrackDirection direction);
  Routine JumpAfter(float seconds);
  const std::string& OneOf(const std::vector<Asset<Clip>>& clips) const;

  static constexpr float besideRunner = 8;  // two trains leave 12

  bool isShowing_ = false, close_ = false, caught_ = false, paused_ = true;
  double shownAt_ = 0;  // game time at which he came into view
  float distance_ = 0;
  Footprints footprints_;       // of the runner
  float side_ = -1;             // on which he keeps beside it
  SmoothDampFloat x_;           // how far
  SmoothDampFloat back_;        // how much farther he is behind than `distance_`, so that the runner stays in sight
  SmoothDampFloat leftBehind_;  // and how much because he couldn't follow
  float y_ = 0, verticalSpeed_ = 0;
  std::vector<glm::vec3> homes_;      // of the enemies
  std::vector<Ref<Object>> visible_;  // what is shown and hidden
  Ref<Game> game_;
  Ref<Character> character_;
  Ref<SoundSource> sound_;
};

}  // namespace play
