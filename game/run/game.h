#pragma once

#include <array>
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/global.h"
#include "engine/core/variable.h"
#include "game/run/run_input.h"
#include "game/run/runner/critical_hit_type.h"
#include "game/run/swipe_dir.h"

namespace play {

class Boss;
class Character;
class CharacterAttachmentCollection;
class CharacterCamera;
class CharacterController;
class CharacterState;
class Die;
class FollowZ;
class PointsManager;
class TopMenuAnimations;
class TrackController;
class Wall;
enum class CharacterType : int;

/// How fast a run gets faster.
struct SpeedInfo {
  RECORD(SpeedInfo, min, max, rampUpDuration)
  float min = 110;  // units a second
  float max = 220;
  float rampUpDuration = 200;  // seconds
  float At(float seconds) const {
    return seconds < rampUpDuration ? min + (max - min) * seconds / rampUpDuration : max;
  }
};

/// The run controller: menu, intro, run, crash and back to the menu. In each frame it steps everything that belongs to
/// a run, in a fixed order, first of all the movement state in which the runner is.
class Game : public Component {
 public:
  COMPONENT(Game, speed, superSpeed, swipe, menuFieldOfView, backToCheckpointDelayTime, backToCheckpointZoomTime,
            followZ, PointsManagers, topMenu, endless, crazy, teamwork)
  SpeedInfo speed;
  float superSpeed = 250;  // that a fast board reaches
  SwipeInfo swipe;
  float menuFieldOfView = 43;  // of the stage, from side to side of a screen as wide as high
  float backToCheckpointDelayTime = 0.7f, backToCheckpointZoomTime = 1;
  OptionalRef<FollowZ> followZ;
  std::vector<OptionalRef<PointsManager>> PointsManagers;  // stepped here, in this order
  OptionalRef<TopMenuAnimations> topMenu;
  OptionalRef<Object> endless, crazy, teamwork;  // the scenery of the run and of the two special modes

  static Game* Instance();                            // null where no scene has one
  static CharacterController* Charactercontroller();  // the runner's

  // ---- phases
  void StartGame();  // a run, with its screen and a fresh revive offer
  void StartNewRun(bool duel, bool tryRole);
  void GameStart();  // the running intro has ended
  void StartTopMenu();
  void TriggerPause(bool pauseGame);
  bool isPaused() const { return paused_; }

  Variable<bool> IsInGame, IsInTopMenu;
  bool IsIntroEnd() const { return introEnd_; }
  bool isDead = false;     // the run has ended in a crash
  bool awakeDone = false;  // all that belongs to a run has been set up

  // ---- the movement state
  void ChangeState(CharacterState* state);  // none in the menu
  CharacterState* characterState() const { return state_.get(); }
  bool IsInRunningMode() const;  // on foot or in the mine car
  bool IsInFlypackMode() const;
  bool IsInSpringJumpMode() const;
  bool IsInBoundJumpMode() const;
  bool IsOffTheTrack() const;  // in one of these three
  bool HasSuperShoes() const;

  // Those that pick something up count it.
  void StartFlypack();
  void PickupFlypack();
  void Megaheadstart();
  void StartSpringJump(bool willShowPickup);
  void PickupPogostick(bool willShowPickup);
  void StartBoundJump(float jumpHeight, float jumpDistance, float totalDistance, const glm::vec3& position);
  void PickupBound(float jumpHeight, float jumpDistance, float totalDistance, float startY);
  void StartMineBoundJump(float jumpHeight, float jumpDistance, float totalDistance, const glm::vec3& position,
                          bool isOutCtl, float curSpeed, Object* endPos);
  void PickupMineBound(float jumpHeight, float jumpDistance, float totalDistance, float startY, bool isOutCtl,
                       float curSpeed, Object* endPos);
  void PickupTransition();
  void StartSpeedUp();
  void OnStartWall(SwipeDir dir, Wall& wall);

  // ---- speed and clocks
  float currentSpeed() const;                                   // forward, units a second
  void SetCurrentSpeed(float speed) { currentSpeed_ = speed; }  // by the movement state, each frame
  float currentLevelSpeed = 30;                                 // of the ramp
  float NormalizedGameSpeed() const { return currentSpeed() / speed.min; }
  float DefaultSpeedForAnimation() const { return 1; }
  void ChangeCurrentSpeed(float timeOffset);  // the ramp jumps ahead by so many seconds
  float GetDuration() const;                  // since the intro of the run began
  float GetStartGameDuration() const;         // since running began
  static constexpr float distancePerMeter = 8;
  // A fast board sets the first and the last when its boost begins and ends.
  float initHelmLevelSpeed = 0, currentHelmLevelSpeed = 0;
  double internalHelmStartTime = 0;

  // ---- for the movement states, each frame
  void HandleControls() { input_.Read(*this); }  // gives swipes and double taps to the state
  void ForgetTaps() { input_.ForgetTaps(); }     // the touch was meant for a button, and is no half of a double tap
  void LayTrackChunks();
  void UpdateMeters();
  void ResetEnemy();  // the chaser falls back out of sight

  // ---- crash and revive (crash.cpp)
  void WillDie();  // the state has taken a critical hit
  void Revive1();
  Routine SkipRevive();     // on an object of the caller: Game's own routines are stopped meanwhile
  void setTrackFadeShow();  // what had been faded out of the runner's way is shown again
  CriticalHitType HitType() const { return hit_; }
  bool GoingBackToCheckpoint() const { return goingBackToCheckpoint_; }

  /// A full-screen advertisement is up; the result of the run waits for its end.
  bool closePopupOnAdEvent = false;

  // ---- the end of a run (run_reports.cpp)
  void NormalPlayerRunDuration(bool isleavingOK) const;  // counts and reports it; true: it was left from the pause
  void NewPlayerRunDuration() const;                     // how long a new player's first one was

  // ---- the special modes, which lend the player a character (special_modes.cpp)
  void NoteOwnCharacter();        // in the cities, before a mode is entered
  void StartIntro(bool endless);  // shows the stage of the cities, or that of the mode
  void dd();                      // enters the mode, whose world is loaded
  void cc();                      // leaves it, for the cities, which are loaded
  void cc2();                     // gives the own character back on the way to the other mode
  void LendCharacter();
  /// The player's own choice. Whoever runs in a mode stays, and gives way to it on the way home.
  static void ChooseCharacter(CharacterType type, int outfit);
  static CharacterType ChosenCharacter();

  // ---- cities
  void SetCurrentCityType(float type);
  float curCityType = 0, preCityType = 0;
  float cityOnceShowCount = 0;  // pieces laid that come once in a city

  // ---- what belongs to a run
  CharacterAttachmentCollection& attachment() const;  // the power-ups that are running

  // ---- kept for the screens
  bool isReadyForSlideinPowerups = false;  // the run's screen may offer power-ups
  bool canshowScoreBooster = true, canshowHead2000 = true;
  bool InDailyChallenge = false, InLevelUpPop = false, newHightNext = false;
  bool wasButtonClicked = false;                   // the pause was asked for by its button
  bool canshowTaskTip = false;                     // the missions are shown before the run begins
  std::string playType;                            // "endless" or "tutorial"
  static inline Global<glm::vec3> PopClickBtnPos;  // in the world: the button that last opened a popup

  // ---- events
  Event<> OnStageMenuSequence;         // the menu's stage is set up
  Event<> OnIntroRun;                  // everything is ready for a new run; the camera begins to move
  Event<> OnGameStarted, OnGameEnded;  // running begins; it has ended in a crash
  Event<bool> OnPauseChange;
  Event<> OnTurboHeadstartInput;
  Event<float> OnSpeedChanged;  // never raised

  void Created() override;
  void Started() override;
  void Step() override;
  void Disabled() override;

 private:
  friend class Die;

  void EnterPhase(Routine phase);
  Routine TopMenu();
  Routine LaunchPan();
  Routine Intro();
  void StageMenuSequence();
  void PrepareRun();

  void UpdateClocks();
  void ReportSeconds();
  void UpdateBoost();
  bool RidesSlowBoard() const;  // also a fast one off the track
  void HandleBackKey();

  // crash.cpp
  void OnStumble(StumbleType, StumbleHorizontalHit, StumbleVerticalHit, const std::string&);
  void OnCriticalHit(CriticalHitType type);
  Routine StumbleDeathSequence();
  Routine BackToCheckPointSequence();
  void SaveByBoard();
  void EndRun();
  void RepairHeight();

  // special_modes.cpp
  void RestoreAfterSpecialMode();
  void EnterWorld();

  RunInput input_;
  Ref<CharacterState> state_;
  Routine thread_;  // the state's work, a section each frame
  float currentSpeed_ = 0;
  double internalStartTime_ = 0, startTime_ = 0, startGameTime_ = 0;
  int lastRunSecond_ = 0;
  bool paused_ = false, introEnd_ = false;
  bool firstStart_ = false;                       // the launch pan is due
  CriticalHitType hit_ = CriticalHitType::Train;  // the last one
  bool handlesHit_ = false;
  bool goingBackToCheckpoint_ = false;

  Ref<Character> character_;
  Ref<CharacterCamera> camera_;
  Ref<TrackController> track_;
  Ref<Boss> boss_;
};

}  // namespace play
