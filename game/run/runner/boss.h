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
#include "game/run/runner/path_history.h"

namespace play {

class ClipPlayer;
class Game;
class SoundSource;

/// The chaser's clips for each of its moves. When a list has several clips, one is chosen at random.
struct DefaultAnimations {
  RECORD(DefaultAnimations, introGuard, runGuard, jumpGuard, dodgeLeftGuard, dodgeRigthGuard, rollGuard, catchupGuard)
  std::vector<Asset<Clip>> introGuard, runGuard, jumpGuard, dodgeLeftGuard, dodgeRigthGuard, rollGuard, catchupGuard;
};

/// How the chaser catches a runner who has crashed in a certain way.
struct CatchAnimationSet {
  RECORD(CatchAnimationSet, death, avatar, guard, catchAvatarAnimationPlayOffset, waitTimeBeforeScreen)
  Asset<Clip> death;                         // this set is for crashes that play this clip
  Asset<Clip> avatar, guard;                 // the clips that the runner and the chaser play then
  float catchAvatarAnimationPlayOffset = 0;  // when `avatar` fades in, in 25ths of a second
  float waitTimeBeforeScreen = 3;            // seconds; nothing uses it
};

/// The chaser. It closes in when the runner stumbles, and falls back when the stumble is over. It follows the runner's
/// trail, and jumps where the runner jumped. The chaser is only for show: it never decides whether the run ends.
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
  std::vector<Ref<Object>> enemies;  // the chaser and its companions

  static Boss* Instance();
  void Initialize();  // called once, by Game
  void Restart(bool closeToCharacter);
  void PlayIntro();  // the chase begins when the chaser has left the menu's stage
  void Run();

  void CatchUp() { CatchUp(catchUpDuration); }
  void CatchUp(float duration);
  // Lets the chaser fall back until it is out of sight.
  void ResetCatchUp() { ResetCatchUp(resetCatchUpDuration); }
  void ResetCatchUp(float duration);
  void CatchPlayer(ClipPlayer& characterAnimation);
  void FallIntoWater();

  bool isShowing() const { return isShowing_; }
  void ShowEnemies(bool visible);
  void ResetModelRootPosition();
  void MuteProximityLoop();
  float distanceToCharacter() const { return distance_; }

  /// The name of the clip that the runner has to play, the seconds until it fades in, and `waitTimeBeforeScreen`.
  Event<const std::string&, float, float> OnCatchPlayer;

  void Enabled() override;
  void Disabled() override;
  void LateStep() override;

 private:
  PathHistory::Sample CurrentSample() const;
  float FollowDistance() const { return distance_ + extraDistance_.value + lagDistance_.value; }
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
  const std::string& PickClip(const std::vector<Asset<Clip>>& clips) const;

  static constexpr float sideDistance = 8;  // how far to the side; a train in the next lane leaves 12

  bool isShowing_ = false, isClose_ = false, hasCaughtRunner_ = false, soundPaused_ = true;
  float distance_ = 0;
  PathHistory path_;               // the runner's trail
  float side_ = -1;                // the chaser runs to the left (-1) or right (1) of the trail
  SmoothDampFloat x_;              // how far to the left or right of the trail
  SmoothDampFloat extraDistance_;  // is added to `distance_` where the chaser would hide the runner
  SmoothDampFloat lagDistance_;    // is also added, after places where the chaser couldn't follow
  float y_ = 0, verticalSpeed_ = 0;
  std::vector<glm::vec3> initialPositions_;   // the first local positions of `enemies`
  std::vector<Ref<Object>> renderedObjects_;  // the objects that ShowEnemies switches on and off
  Ref<Game> game_;
  Ref<Character> character_;
  Ref<SoundSource> sound_;
};

}  // namespace play
