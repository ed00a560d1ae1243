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

/// How the speed of a run increases.
struct SpeedInfo {
  RECORD(SpeedInfo, min, max, rampUpDuration)
  float min = 110;  // units a second
  float max = 220;
  float rampUpDuration = 200;  // seconds
  float At(float seconds) const {
    return seconds < rampUpDuration ? min + (max - min) * seconds / rampUpDuration : max;
  }
};

/// The run controller. It leads from the menu through the intro into the run, and after a crash back to the menu. In
/// every frame it steps the movement state of the runner, the running power-ups and everything else that belongs to a
/// run, in a fixed order.
class Game : public Component {
 public:
  COMPONENT(Game, speed, superSpeed, swipe, menuFieldOfView, backToCheckpointDelayTime, backToCheckpointZoomTime,
            followZ, PointsManagers, topMenu, endless, crazy, teamwork)
  SpeedInfo speed;
  float superSpeed = 250;  // the speed of a fast board
  SwipeInfo swipe;
  float menuFieldOfView = 43;  // on a phone: horizontal, in degrees; see StageFieldOfView
  // After a crash in the tutorial: seconds until the runner slides back to the last checkpoint, and seconds of sliding
  float backToCheckpointDelayTime = 0.7f, backToCheckpointZoomTime = 1;
  OptionalRef<FollowZ> followZ;
  std::vector<OptionalRef<PointsManager>> PointsManagers;  // lead the figures on the menu's stage
  OptionalRef<TopMenuAnimations> topMenu;
  OptionalRef<Object> endless, crazy, teamwork;  // the menu's stages: in the cities and in the two modes

  static Game* Instance();                            // null if no loaded scene has one
  static CharacterController* Charactercontroller();  // the runner's

  // ---- phases
  void StartGame();                           // starts a run, opens its screen and resets the price of revives
  void StartNewRun(bool duel, bool tryRole);  // only starts the run; both parameters are always false
  void GameStart();                           // called when the intro is over and running begins
  void StartTopMenu();
  void TriggerPause(bool pauseGame);
  bool isPaused() const { return paused_; }

  Variable<bool> IsInGame, IsInTopMenu;
  bool IsIntroEnd() const { return introEnd_; }
  bool isDead = false;     // the runner has crashed; false again after a revive
  bool awakeDone = false;  // Created is done

  // ---- the movement state
  void ChangeState(CharacterState* state);  // null for the menu
  CharacterState* characterState() const { return state_.get(); }
  bool IsInRunningMode() const;  // on foot or in the mine car
  bool IsInFlypackMode() const;
  bool IsInSpringJumpMode() const;
  bool IsInBoundJumpMode() const;
  bool IsOffTheTrack() const;  // with a jetpack, on a pogo stick, or launched by a launch pad
  bool HasSuperShoes() const;

  // These functions change the movement state. Those named Pickup… also count the pickup, except PickupTransition,
  // which is for portals.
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
  float currentSpeed() const;                                         // units a second
  void SetCurrentSpeed(float newSpeed) { currentSpeed_ = newSpeed; }  // called by the movement states
  float currentLevelSpeed = 30;                                       // what `speed` gives at this point of the run
  float NormalizedGameSpeed() const { return currentSpeed() / speed.min; }
  float DefaultSpeedForAnimation() const { return 1; }
  void ChangeCurrentSpeed(float timeOffset);  // makes the run as fast as it would be this many seconds later
  // Seconds since the intro began, and since running began. The time of revive offers and of the tutorial doesn't
  // count.
  float GetDuration() const;
  float GetStartGameDuration() const;
  static constexpr float distancePerMeter = 8;
  // `currentHelmLevelSpeed` is the speed that a fast board gives now, or 0. When this speed begins to rise or fall,
  // Helmet sets `initHelmLevelSpeed`, the speed from which it changes, and `internalHelmStartTime`, the game time.
  float initHelmLevelSpeed = 0, currentHelmLevelSpeed = 0;
  double internalHelmStartTime = 0;

  // ---- for the movement states
  void HandleControls() { input_.Read(*this); }  // passes swipes and double taps to the movement state
  void ResetTaps() { input_.ResetTaps(); }       // for a touch on a button: it isn't part of a double tap
  void LayTrackChunks();
  void UpdateMeters();
  void ResetEnemy();  // hides the chaser until the runner stumbles

  // ---- crash and revive (crash.cpp)
  void WillDie();  // decides what a crash costs: the board, the way from the last checkpoint, or the run
  void Revive1();  // continues the run after a crash
  /// Ends the run: the player has declined a revive. Start it on another component, because Game often stops all of
  /// its own routines.
  Routine SkipRevive();
  void setTrackFadeShow();  // shows the rafts that keep a rescued runner out of the water
  CriticalHitType HitType() const { return hit_; }
  bool GoingBackToCheckpoint() const { return goingBackToCheckpoint_; }

  /// A full-screen advertisement is open. The result of the run waits until it closes.
  bool closePopupOnAdEvent = false;

  // ---- the end of a run (run_reports.cpp)
  void NormalPlayerRunDuration(bool isleavingOK) const;  // counts and reports the run; true: left from the pause
  void NewPlayerRunDuration() const;                     // reports how long a new player's first run was

  // ---- the special modes, which lend the player a runner (special_modes.cpp)
  void StoreOwnCharacter();        // before a mode lends another one
  void StartIntro(bool inCities);  // shows the menu's stage for the cities (true) or for the special mode
  void dd();                       // enters a special mode, after its world has loaded
  void cc();                       // returns to the cities, after they have loaded
  void cc2();                      // leaves a special mode for the other one: returns the player's own runner
  void LendCharacter();            // selects the runner that the special mode lends
  /// Selects the player's own runner. In a special mode, the lent runner stays until the player returns to the cities.
  static void ChooseCharacter(CharacterType type, int outfit);
  static CharacterType ChosenCharacter();

  // ---- cities
  void SetCurrentCityType(float type);
  float curCityType = 0, preCityType = 0;  // the numbers of the current city and the one before
  float cityOnceShowCount = 0;             // how many pieces with `changeCityOnce` this city has had

  // ---- what belongs to a run
  CharacterAttachmentCollection& attachment() const;  // the running power-ups

  // ---- kept for the screens
  bool isReadyForSlideinPowerups = false;          // the run's screen may offer boosts
  bool canshowScoreBooster = true;                 // whether the boosts may include a score booster …
  bool canshowHead2000 = true;                     // … and a head start
  bool InDailyChallenge = false;                   // runs count for the daily challenges
  bool InLevelUpPop = false;                       // the level-up popup is open
  bool newHightNext = false;                       // the player has closed the page with a new best score
  bool wasButtonClicked = false;                   // set by the buttons for pause and boosts; nothing reads it
  bool canshowTaskTip = false;                     // the missions will be shown before the run begins
  std::string playType;                            // "endless" or "tutorial"
  static inline Global<glm::vec3> PopClickBtnPos;  // the world position of the button that last opened a popup

  // ---- events
  Event<> OnStageMenuSequence;         // the menu's stage is being set up
  Event<> OnIntroRun;                  // everything is ready for a new run; the camera begins to move
  Event<> OnGameStarted, OnGameEnded;  // running begins; the runner has crashed
  Event<bool> OnPauseChange;
  Event<> OnTurboHeadstartInput;  // a head start begins
  Event<float> OnSpeedChanged;    // never raised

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
  void UpdateBoardSpeed();
  bool BoardGivesNoSpeed() const;  // the runner is on a board, but it doesn't make the run faster now
  void HandleBackKey();

  // crash.cpp
  void OnStumble(StumbleType, StumbleHorizontalHit, StumbleVerticalHit, const std::string&);
  void OnCriticalHit(CriticalHitType type);
  Routine StumbleDeathSequence();
  Routine BackToCheckPointSequence();
  void AbsorbCrash();
  void EndRun();
  void LiftRunner();

  // special_modes.cpp
  void RestoreAfterSpecialMode();
  void EnterWorld();

  RunInput input_;
  Ref<CharacterState> state_;
  Routine stateRoutine_;  // stepped every frame
  float currentSpeed_ = 0;
  // The game times at which the speed began to rise, the intro began, and running began
  double internalStartTime_ = 0, startTime_ = 0, startGameTime_ = 0;
  int reportedSeconds_ = 0;  // how many seconds of the run the missions know of
  bool paused_ = false, introEnd_ = false;
  bool firstStart_ = false;                       // LaunchPan is still due
  CriticalHitType hit_ = CriticalHitType::Train;  // of the last crash
  bool hitHandled_ = false;                       // OnCriticalHit has been called since the last stumble
  bool goingBackToCheckpoint_ = false;

  Ref<Character> character_;
  Ref<CharacterCamera> camera_;
  Ref<TrackController> track_;
  Ref<Boss> boss_;
};

}  // namespace play
