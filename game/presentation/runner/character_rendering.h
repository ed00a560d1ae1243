#pragma once

#include <string>

#include "engine/core/component.h"
#include "engine/motion/key_curve.h"
#include "game/presentation/runner/riding_rendering.h"
#include "game/presentation/runner/runner_animations.h"
#include "game/run/runner/character.h"

namespace play {

class CharacterRenderingEffects;
class ClipPlayer;
class ClipState;

/// Shows what the runner does: plays the clips of the runner's figure and of the board or raft, and starts the effects.
class CharacterRendering : public Component {
 public:
  COMPONENT(CharacterRendering, characterModel, defaultAnimations, jetpackAnimations, SuperShoesAnimations,
            pogostickClips, MineCarRunAnimations, WaterBoardAnimations, defaultGetOnHelmAnimations,
            jetpackParticleOffsetCurve, armsAndHead)
  Ref<CharacterModel> characterModel;
  AnimationClipLists defaultAnimations;  // on foot; the other lists replace some of these
  JetpackClips jetpackAnimations;
  Clips SuperShoesAnimations, WaterBoardAnimations;  // for running in super shoes, and on a water board
  PogostickClips pogostickClips;
  MineCarRunClips MineCarRunAnimations;
  AnimationPairs defaultGetOnHelmAnimations;            // for boards that have no clips for getting on
  KeyCurve jetpackParticleOffsetCurve{{0, 0}, {1, 0}};  // how far the take-off tilts and stretches the flames

  /// The parts that move when the runner cheers or brushes a hedge, whether on foot or on a board. The trunk isn't one
  /// of them: on a board it would turn sideways, like the feet, and on the mattress it would bend down into the board.
  std::vector<Ref<Object>> armsAndHead;

  static CharacterRendering* Instance();
  void Initialize();  // called by Character, before others listen to its events
  ClipPlayer* characterAnimation() const { return characterAnimation_.get(); }
  Event<Object*> CharacterModelInitialized;  // raised before the first frame, with the board's parent
  RunnerAnimations animations;               // which clips show each action now

  // ---- ways of moving (character_rendering.cpp)
  void OnSwitchToRunning();
  void OnSwitchToFlypack(bool isHeadStart);
  void OnSwitchToPogostickJump();
  void OnSwitchToLaunch();
  void OnSwitchToSuperShoes();
  void OnSwitchToWaterBoard();
  void OnSwitchMineCarRun();
  void OnSwitchToHelmet(Object* helmet);
  void OnSwitchToRaft(Object* raft);

  // ---- called from outside
  void OnLevelup() { OnPickedChest(); }  // a new level in a run: the runner cheers
  void OnStartWallRun(SwipeDir dir);     // gets onto the wall with a plain jump
  void OverrideRollTransition();         // the runner will run after the roll that is playing
  void ActivateSnow(bool snows);
  void ActivateCelebratePs();
  void ActivateFallIntoWaterPs();
  void SetPYFallIntoWaterPs(float y);  // the height of the splash
  void ShowLianYiPs(float y);          // a ripple ahead of the runner

  void Started() override;

 private:
  void Add(const Clips& clips);  // to the runner's figure
  void MaskClip(const std::string& clip, const std::vector<Ref<Object>>& parts);
  void SetClips(std::initializer_list<std::pair<RunnerAction, const Clips*>> rows);
  void SetHelmet(Object* helmet);
  void UseRaftClips();
  void KeepFeetOnDeck();
  void RestoreGroundClips();
  void FlypackOnStop();
  void OnEndRaft();
  void OnMineCarStop();
  void OnGetOffWaterBoard(int lane);
  void SuperShoesOnStop();
  void OnRoll();
  Routine PlayRoll();
  void EndRollAnim();

  // character_reactions.cpp
  void Subscribe();
  void OnStageMenuSequence();
  void OnIntroRun();
  void OnGameStart();
  void IsInGame_OnChange(bool isInGame);
  void OnJump();
  void OnCrashAbsorbed();  // by the board
  void Leap(float fade);
  void OnHangtime();
  void OnLanding(Object& runner);
  void OnJumpRoll();
  void RunIfGrounded();
  void StartRunning();
  void OnChangeTrack(OnChangeTrackDirection direction);
  void OnPickedChest();
  void OnSpeedupStart();
  void OnSpeedupStop();
  void SpringJumpOnHangtime();
  void OnMineCarStart();
  void OnMineCarSpeedUp();
  void OnMineBoundJumpStart();
  void WallWalkingOnJumpAheadStart(SwipeDir dir);
  void PlayWallRun(RunnerAction startAction, SwipeDir dir);
  void OnLeaveWallRun(SwipeDir dir);
  void OnGetOnWaterBoard(int lane);
  void OnStumble(StumbleType type, StumbleHorizontalHit horizontal, StumbleVerticalHit vertical,
                 const std::string& colliderName);
  void OnHitByTrain();
  void OnFallIntoWater();
  void OnCatchPlayer(const std::string& clip, float catchUpTime, float waitTimeBeforeScreen);
  Routine PlayCaughtClip(Ref<ClipState> clip, float catchUpTime);
  void OnRevive();
  void OnTutorialMoveBackToCheckPoint(float duration);
  void OnTutorialStartFromCheckPoint();
  void HandleOnTurboHeadstart();
  void OnFlyAheadStart();
  void FlypackOnFlyAheadUpdate(float ratio);
  void FlypackOnFlyAheadEnd();
  void OnHidTurboHeadstartButtons();

  // ---- playing clips. The board or raft plays its own clip of the same name, or else its default clip.
  const std::string& Pick(RunnerAction action) const { return animations.Pick(action); }
  const std::string& PickRunClip();                        // picks a clip for running, and sets its speed
  void PlayClip(const std::string& clip, float fade);      // plays the clip from its start
  void ContinueClip(const std::string& clip, float fade);  // for loops
  void QueueClip(const std::string& clip, float fade);
  void QueueRun(const std::string& clip, bool rightFoot, float fade);  // begins with the right or the left foot
  void PlayOnMount(const std::string& clip, float fade);
  void QueueOnMount(const std::string& clip, float fade);
  ClipPlayer* MountAnimation() const;
  const std::string& MountClip(const std::string& clip) const;

  Ref<Character> character_;
  Ref<ClipPlayer> characterAnimation_;
  Ref<CharacterRenderingEffects> effects_;
  Ref<Object> currentHelmet_;  // the model of the runner's board
  Ref<ClipPlayer> helmetAnimation_, raftAnimation_;
  /// Null unless the runner is on a raft. Then the board is hidden, and the raft's clips are used.
  Ref<RaftRendering> raft_;
  Ref<ClipState> caughtClip_;
  std::string hangtimeClip_, runClip_;    // the clips that were picked last
  glm::vec3 jetAngles_{0}, jetScale_{1};  // of the flames, before the take-off
  bool isRolling_ = false, isOnWaterBoard_ = false;
  bool runsAfterRoll_ = false;  // after the roll, the runner has to start running again
};

}  // namespace play
