#pragma once

#include <array>
#include <glm/vec3.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/bounds.h"
#include "engine/core/component.h"
#include "engine/core/variable.h"
#include "engine/motion/key_curve.h"
#include "game/run/runner/critical_hit_type.h"
#include "game/run/runner/zone.h"
#include "game/run/swipe_dir.h"

namespace play {

class BoxCollider;
class CapsuleCollider;
class CharacterController;
class CharacterModel;
class IPickup;
class OnTriggerObject;
class Particles;
class PickupParticles;
class Wall;

/// The side to which the runner changes lane.
ENUMERATION(OnChangeTrackDirection, Left = 0, Right)
/// Obstacles that the runner has to jump over or roll under.
ENUMERATION(ObstacleType, JumpHighBarrier = 0, RollBarrier, JumpBarrier, None)

/// The runner, steered by the player along three lanes. This class changes lanes, jumps, rolls and falls, and decides
/// what happens when the runner touches something. The movement states (game/run/states/) decide when it moves.
///
/// The lanes are 20 apart; lane 0 is the left one. x points sideways, z along the street.
class Character : public Component {
 public:
  COMPONENT(Character, characterCollider, waterCollider, coinMagnetCollider, coinMagnetLongCollider, characterModel,
            helmetCrashParticleSystem, bagCoinParent, bagCoinMovePos, characterAngle, ColliderTrackWidth, gravity,
            jumpHeightNormal, jumpHeightSuperShoes, verticalFallSpeedLimit, stumbleCornerTolerance, stumbleDecayTime,
            superSneakersJumpCurve, superShoesJumpApexRatio, initialTrackIndex, trainJumpSampleLength,
            busJumpSampleLength, carJumpSampleLength, verticalSpeed_jumpTolerance)
  using CriticalHitType = play::CriticalHitType;
  using StumbleType = play::StumbleType;
  using StumbleHorizontalHit = play::StumbleHorizontalHit;
  using StumbleVerticalHit = play::StumbleVerticalHit;
  using ObstacleType = play::ObstacleType;
  using OnChangeTrackDirection = play::OnChangeTrackDirection;

  Ref<CapsuleCollider> characterCollider;  // the body; its contacts decide about pickups, stumbles and crashes
  OptionalRef<BoxCollider> waterCollider;  // the feet; they make ripples in water
  OptionalRef<OnTriggerObject> coinMagnetCollider, coinMagnetLongCollider;  // the reach of HandMagnet and LongMagnet
  Ref<CharacterModel> characterModel;
  OptionalRef<Particles> helmetCrashParticleSystem;  // the splinters of a board that has absorbed a crash
  OptionalRef<Object> bagCoinParent;                 // the coins of a coin bag burst out here …
  std::vector<Ref<Object>> bagCoinMovePos;           // … and spread to these positions before the runner gets them

  float characterAngle = 45;      // how far the figure turns while it changes lane, in degrees
  float ColliderTrackWidth = 17;  // an obstacle's left and right corners are a third of this wide
  float gravity = 200;
  float jumpHeightNormal = 20, jumpHeightSuperShoes = 40;
  float verticalFallSpeedLimit = -1;  // the runner counts as falling below this vertical speed
  float stumbleCornerTolerance = 15;  // how long an obstacle's front and back are; its side is between them
  float stumbleDecayTime = 5;         // seconds until a stumble is forgotten
  KeyCurve superSneakersJumpCurve{{0, 0, 0, 2, false}, {1, 1, 0, 0, false}};  // height on the way up: a parabola
  float superShoesJumpApexRatio = 0.5f;  // the way up is this fraction of the jump's length
  int initialTrackIndex = 1;
  float trainJumpSampleLength = 10, busJumpSampleLength = 10, carJumpSampleLength = 5;  // see Vehicle::sampleZ
  float verticalSpeed_jumpTolerance = -30;  // past an edge, the runner can still jump until falling this fast

  static Character* Instance();
  void Initialize();  // called once, by Game
  void GoToStart();   // to the position where runs begin
  void Restart();     // called before each run

  // ---- position and movement
  float x = 0, z = 0;        // on the track
  int trackIndex = 1;        // the lane; during a change, the lane that the runner is leaving
  int trackIndexTarget = 1;  // the lane that the runner is heading for
  float verticalSpeed = 0;   // positive is up
  float lastGroundedY = 0;   // the height at which the runner last stood
  Variable<bool> IsGrounded;
  bool isJumping = false, isFalling = false, isRolling = false;
  bool isJumpingHigher = false;  // with super shoes
  bool isStairing() const;       // on stairs
  bool IsAboveGround() const;    // at the height of a roof, or higher
  bool IsInTheAir() const;       // in a jump. In the frame of the landing this is already false, `isJumping` still true
  bool InSuperShoesJump() const;
  bool IsRunningOnGround() const;  // on the street itself, not on a roof
  float GetTrackX() const;         // the middle of the lane, in the world
  CharacterController* characterController() const { return controller_.get(); }

  // ---- lanes and distance (character.cpp)
  /// `movement`: -1 is left, 1 right, 0 back to the middle of the lane. `duration`: seconds for a whole lane.
  void ChangeTrack(int movement, float duration);  // a second change to the same side waits for the first
  void ForceChangeTrack(int movement, float duration, bool force);  // replaces any change; `force`: no OnChangeTrack
  void StopChangingLane();                                          // leaves the runner between two lanes
  void StepAside(float newX);                // off the lane's middle until the next lane change; stops a current one
  void MoveForward();                        // called every frame
  void SetBackToCheckPoint(float zoomTime);  // slides the runner back to the last checkpoint, in `zoomTime` seconds
  void SetFrontToCheckPoint();               // puts the runner at the next checkpoint

  // ---- up and down (character_jump.cpp)
  void Jump();
  /// Lets a jump with super shoes end like a normal jump, within this distance.
  void LowerJump(float distance);
  void CheckInAirJump();  // called every frame: after the landing, makes the jump that was asked for in the air
  void ResetJump();       // ends a jump or fall, because a movement state takes over
  void Roll();
  void EndRoll();            // called when the roll's clip ends
  void RollAgainIfAsked();   // called after a whole roll: a swipe in its last frame starts another
  void Sleep(bool squeeze);  // true keeps the colliders small until false: for boards on which the runner stays low
  void ApplyGravity();       // called every frame, before MoveForward
  void MoveWithGravity();    // replaces ApplyGravity and MoveForward after a crash: only falls
  bool inAirJump = false;    // a jump was asked for while falling
  float CalculateJumpVerticalSpeed() const { return CalculateJumpVerticalSpeed(jumpHeightNormal); }
  float CalculateJumpVerticalSpeed(float jumpHeight) const;
  float JumpLength(float speed, float jumpHeight) const;
  VariableBool squeezeCollider;  // makes the colliders small while anything holds it

  // ---- contacts (character_contacts.cpp)
  void NotifyPickup(IPickup* pickup);  // the runner gets it, by touching it or through a magnet
  void HandleStumble(StumbleType type, StumbleHorizontalHit horizontal, StumbleVerticalHit vertical,
                     const std::string& colliderName);
  void StopStumble();
  bool isStumbling = false;                     // another stumble now ends the run
  bool newIsInStumbling = false;                // the first half second of a stumble
  bool stopColliding = false;                   // the runner passes through everything
  bool allowWater = false, touchWater = false;  // the city has water to fall into; the runner has fallen into it
  bool forceToOneway() const { return forceToOneway_; }  // pushed into a one-way passage: no swipe changes lane
  bool isInsideUnderpass() const { return underpass_.inside(); }        // too low for a jump
  bool isInsideLomtra() const { return lomtra_.inside(); }              // underground
  bool isInOneway() const { return oneway_.inside(); }                  // in a passage that is one lane wide
  bool isInspeedup() const { return speedup_.inside(); }                // on a speed strip
  float lomtraMaxY() const { return lomtraMaxY_; }                      // the maximum height of the camera underground
  float streetY() const { return isInsideLomtra() ? lomtraMinY_ : 0; }  // the height of the street here
  void ForceLeaveLomtra() { lomtra_.Clear(); }
  void ResetOneway();

  // Walls that the runner can run along
  Wall* CanWallWithSwipeDir(SwipeDir dir) const;  // the wall right next to the runner on this side, or null
  void WallEndWithSwipeDir(SwipeDir dir);         // forgets the wall on this side; for Left, forgets both
  void ResetWalls();

  PickupParticles* CharacterPickupParticleSystem() const { return pickupParticles_.get(); }

  // ---- events
  Event<OnChangeTrackDirection> OnChangeTrack;
  Event<int> OnHandleWaterBoard;  // the new lane; forced changes raise it, too
  Event<> OnJump, OnRoll;
  Event<Object&> OnLanding;
  Event<> OnJumpRoll;  // lands while rolling
  Event<> OnHangtime;  // begins to fall, after a jump or off an edge
  Event<> OnJumpOverTrain, OnJumpOverBus, OnJumpOverCar;
  /// Raised before `isStumbling` is set, so that listeners can tell a second stumble from a first one.
  Event<StumbleType, StumbleHorizontalHit, StumbleVerticalHit, const std::string&> OnStumble;
  Event<CriticalHitType> OnCriticalHit;
  Event<> OnHitByTrain, OnFallIntoWater;  // without a board …
  Event<> OnJumpIfHitByTrain;             // … and either of them with one
  Event<ObstacleType> OnPassedObstacle;
  Event<> OnRollGuard;                          // past an obstacle to roll under: now the chaser rolls
  Event<float> OnTutorialMoveBackToCheckPoint;  // how many seconds it takes
  Event<> OnTutorialStartFromCheckPoint;

  void Step() override;

 private:
  // character.cpp
  Routine ChangeLane(int movement, float duration, bool force);
  Routine MoveCharacterToPosition(float newX, float newZ, float time);
  void SnapToLane(int lane);
  void Teleport(const glm::vec3& position);
  void OnIsInGameChanged(bool isInGame);
  void HandleRevive();
  void JumpFromWater();
  void TurnFigure(float degrees);
  void TiltOnBoard();
  void ShowEffectsOf(int characterType);

  // character_jump.cpp
  struct JumpCurveData {
    float z_start, z_length, z_end, y_start;
  };
  struct ColliderSizes {  // of both colliders
    glm::vec3 colliderCenter{0}, controllerCenter{0};
    float colliderHeight = 0, controllerHeight = 0, controllerRadius = 0;
  };
  void OnSqueezeChanged(bool squeeze);
  void Squeeze(bool squeeze);
  bool IsRising() const;
  float VerticalMove(float newZ, float y);  // how far the runner moves up in this frame
  void Land();
  void LookForVehicles();
  void UpdateShadow() const;

  // character_contacts.cpp
  void OnCharacterColliderEnter(Collider& other);
  void OnCharacterColliderStay(Collider& other);
  void OnCharacterColliderExit(Collider& other);
  void OnWaterColliderStay(Collider& other);
  bool EnterZone(Collider& other);
  bool PickUpOrTouch(Collider& other);
  void EnterTrigger(Collider& other);
  void RunInto(Collider& other);
  void HitSolid(Collider& other);
  glm::vec3 HitPosition(const Bounds& body, const Bounds& obstacle) const;
  bool HasCleared(const Bounds& body, const Bounds& obstacle) const;
  void BounceBack(Collider& from, float duration);
  bool HasBumpedIntoRowOf(const Collider& other) const;
  void StartStumble();
  Routine StumbleDecay();
  void NotifyCriticalHit();
  bool HasCrashed() const;
  void HitByTrainSequence();
  void FallIntoWater(Collider& water);

  int trackMovement_ = 0, trackMovementNext_ = 0;  // the current change of lane, and the one that waits for it
  float trackIndexPosition_ = 1;                   // the lane, as a fraction between two lanes
  float rotation_ = 0, tilt_ = 0;                  // the figure's turn to the side, and tilt on a board; degrees
  float slope_ = 0;            // the ground's slope in the last frame, in degrees down; 0 in the air
  glm::vec3 moveStart_{0};     // where the last frame's move began
  glm::vec3 intendedMove_{0};  // how far it would have led unhindered
  float blockedTime_ = 0;      // for how many seconds something has stopped the runner

  bool isJumpingWithSuperShoes_ = false;
  std::optional<JumpCurveData> superShoesJump_;
  bool startedJumpFromGround_ = false;
  struct Vehicle {
    bool wasBelow = false;  // the current jump has passed over such a vehicle
    float sampleZ = 0;      // no ray is cast before the runner is past this z; only the train's counts
  };
  Vehicle train_, bus_, car_;
  double rollAskedForAt_ = -1;  // the game time of the last swipe down during a roll
  bool staysLow_ = false;       // see Sleep
  ColliderSizes fullSizes_;

  Zone underpass_, lomtra_, oneway_, speedup_;
  float lomtraMinY_ = 0, lomtraMaxY_ = 0;
  int onewayLane_ = -1;  // the lane of the last one-way passage
  bool forceToOneway_ = false;
  std::string lastHitTag_;
  ObstacleType lastObstacleTriggerType_ = ObstacleType::JumpHighBarrier;
  int lastObstacleTriggerTrackIndex_ = 0;
  Ref<Collider> bumpedInto_;  // during this change of lane, or on the way back from it
  int contactsUntilRipple_ = 0;
  std::array<Ref<Wall>, 2> walls_;  // the last wall touched on each side: left, right
  RoutineHandle stumbleDecay_;

  Ref<CharacterController> controller_;
  Ref<PickupParticles> pickupParticles_;
};

}  // namespace play
