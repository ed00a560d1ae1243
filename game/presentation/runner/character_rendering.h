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

/// Shows what the runner does, by the clips of his figure, by what he rides, and by effects.
class CharacterRendering : public Component {
 public:
  COMPONENT(CharacterRendering, characterModel, defaultAnimations, jetpackAnimations, SuperShoesAnimations,
            pogostickClips, MineCarRunAnimations, WaterBoardAnimations, defaultGetOnHelmAnimations,
            jetpackParticleOffsetCurve, armsAndHead)
  Ref<CharacterModel> characterModel;
  AnimationClipLists defaultAnimations;  // on foot; the others say what differs from that
  JetpackClips jetpackAnimations;
  Clips SuperShoesAnimations, WaterBoardAnimations;  // how he runs
  PogostickClips pogostickClips;
  MineCarRunClips MineCarRunAnimations;
  AnimationPairs defaultGetOnHelmAnimations;            // onto boards that have no own
  KeyCurve jetpackParticleOffsetCurve{{0, 0}, {1, 0}};  // how far the take-off tilts and stretches the jet

  /// The parts that move when the runner cheers or brushes a hedge, on foot and on any ride. The trunk isn't one of
  /// them: it would turn sideways on a board, as the feet do, and bend down into a mattress.
  std::vector<Ref<Object>> armsAndHead;

  static CharacterRendering* Instance();
  void Initialize();  // by the runner, before others attach to his events
  ClipPlayer* characterAnimation() const { return characterAnimation_.get(); }
  Event<Object*> CharacterModelInitialized;  // before the first frame, with the place of the board
  RunnerAnimations animations;               // what plays for each action now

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
  void OnLevelup() { OnPickedChest(); }  // during a run
  void OnStartWallRun(SwipeDir dir);     // with a plain jump onto the wall
  void OverrideRollTransition();         // he runs on after the roll that plays
  void ActivateSnow(bool snows);
  void ActivateCelebratePs();
  void ActivateFallIntoWaterPs();
  void SetPYFallIntoWaterPs(float y);  // the splash
  void ShowLianYiPs(float y);          // a ripple ahead of him

  void Started() override;

 private:
  void Add(const Clips& clips);  // to his figure
  void KeepTo(const std::string& clip, const std::vector<Ref<Object>>& parts);
  void Write(std::initializer_list<std::pair<RunnerAction, const Clips*>> rows);
  void ToggleCustomHelmet(Object* helmet);
  void StandOnRaft();
  void KeepFeetOnDeck();
  void BackFromTheAir();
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
  void OnCrashTaken();  // by his board
  void Leap(float fade);
  void OnHangtime();
  void OnLanding(Object& runner);
  void OnJumpRoll();
  void OnRun();
  void OnRun2();
  void OnChangeTrack(OnChangeTrackDirection direction);
  void OnPickedChest();
  void OnSpeedupStart();
  void OnSpeedupStop();
  void SpringJumpOnHangtime();
  void OnMineCarStart();
  void OnMineCarSpeedUp();
  void OnMineBoundJumpStart();
  void WallWalkingOnJumpAheadStart(SwipeDir dir);
  void GoOntoWall(RunnerAction leap, SwipeDir dir);
  void OnLeaveWallRun(SwipeDir dir);
  void OnGetOnWaterBoard(int lane);
  void OnStumble(StumbleType type, StumbleHorizontalHit horizontal, StumbleVerticalHit vertical,
                 const std::string& colliderName);
  void OnHitByTrain();
  void OnFallIntoWater();
  void OnCatchPlayer(const std::string& clip, float catchUpTime, float waitTimeBeforeScreen);
  Routine ShowCaught(Ref<ClipState> clip, float catchUpTime);
  void OnRevive();
  void OnTutorialMoveBackToCheckPoint(float duration);
  void OnTutorialStartFromCheckPoint();
  void HandleOnTurboHeadstart();
  void OnFlyAheadStart();
  void FlypackOnFlyAheadUpdate(float ratio);
  void FlypackOnFlyAheadEnd();
  void OnHidTurboHeadstartButtons();

  // ---- playing. What he rides plays its own clip of the same name, or its default one.
  const std::string& Pick(RunnerAction action) const { return animations.Pick(action); }
  const std::string& Gait();                       // a way to run, at its own speed
  void Show(const std::string& clip, float fade);  // from its start
  void GoOn(const std::string& clip, float fade);  // from where it is, for what goes round
  void Then(const std::string& clip, float fade);  // when that has ended
  void Ride(const std::string& clip, float fade);
  void RideThen(const std::string& clip, float fade);
  ClipPlayer* Companion() const;
  const std::string& CompanionName(const std::string& clip) const;

  Ref<Character> character_;
  Ref<ClipPlayer> characterAnimation_;
  Ref<CharacterRenderingEffects> effects_;
  Ref<Object> currentHelmet_;  // the model of the board that he stands on
  Ref<ClipPlayer> helmetAnimation_, raftAnimation_;
  Ref<RaftRendering> raft_;  // as long as he is on it, its clips hold, and a board waits below the logs
  Ref<ClipState> caught_;
  std::string hangtime_, run_;            // picked last
  glm::vec3 jetAngles_{0}, jetScale_{1};  // before the take-off
  bool isRolling_ = false, isOnWaterBoard_ = false;
  bool runsAfterRoll_ = false;  // his gait has changed during the roll
};

}  // namespace play
