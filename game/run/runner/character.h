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

/// To which side a change of lane leads.
ENUMERATION(OnChangeTrackDirection, Left = 0, Right)
/// Obstacles that are passed in a certain way.
ENUMERATION(ObstacleType, JumpHighBarrier = 0, RollBarrier, JumpBarrier, None)

/// The runner, whom the player steers along three lanes. What moves him, and when, is decided by the movement states;
/// here is how he changes lane, jumps, rolls and falls, and what each thing means that he touches.
///
/// Lanes are 20 apart, 0 is the left one. x is sideways, z the distance run.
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

  Ref<CapsuleCollider> characterCollider;  // his body: what it touches counts
  OptionalRef<BoxCollider> waterCollider;  // his feet in the water
  OptionalRef<OnTriggerObject> coinMagnetCollider, coinMagnetLongCollider;
  Ref<CharacterModel> characterModel;
  OptionalRef<Particles> helmetCrashParticleSystem;
  OptionalRef<Object> bagCoinParent;  // where the coins of a bag burst out, and where they fly to
  std::vector<Ref<Object>> bagCoinMovePos;

  float characterAngle = 45;      // degrees that he leans into a change of one lane
  float ColliderTrackWidth = 17;  // of an obstacle, for telling its side from its front
  float gravity = 200;
  float jumpHeightNormal = 20, jumpHeightSuperShoes = 40;
  float verticalFallSpeedLimit = -1;                                          // falling faster than this he shows it
  float stumbleCornerTolerance = 15;                                          // length of an obstacle's front and back
  float stumbleDecayTime = 5;                                                 // seconds
  KeyCurve superSneakersJumpCurve{{0, 0, 0, 2, false}, {1, 1, 0, 0, false}};  // height up to the top: a parabola
  float superShoesJumpApexRatio = 0.5f;  // the share of the jump's length that the curve covers
  int initialTrackIndex = 1;
  float trainJumpSampleLength = 10, busJumpSampleLength = 10, carJumpSampleLength = 5;
  float verticalSpeed_jumpTolerance = -30;  // falling slower than this he can still jump

  static Character* Instance();
  void Initialize();  // by the run controller, when it is created
  void GoToStart();   // where runs begin
  void Restart();     // before each run

  // ---- where he is and how he moves
  float x = 0, z = 0;        // on the track
  int trackIndex = 1;        // his lane, until a change is complete
  int trackIndexTarget = 1;  // the one that he is heading for
  float verticalSpeed = 0;   // upwards
  float lastGroundedY = 0;
  Variable<bool> IsGrounded;
  bool isJumping = false, isFalling = false, isRolling = false;
  bool isJumpingHigher = false;  // his jumps are those of the super shoes
  bool isStairing() const;
  bool IsAboveGround() const;
  bool IsInTheAir() const;  // in a jump; no more in the frame in which he lands, where `isJumping` still holds
  bool InSuperShoesJump() const;
  bool IsRunningOnGround() const;
  float GetTrackX() const;  // of his lane, in the world
  CharacterController* characterController() const { return controller_.get(); }

  // ---- lanes and distance (character.cpp)
  void ChangeTrack(int movement, float duration);  // -1 to the left, 1 to the right; seconds for a whole lane
  void ForceChangeTrack(int movement, float duration, bool force);  // at once; with `force` nobody is told
  void StopChangingLane();                                          // he stays between two
  void StepAside(float newX);  // out of the middle of his lane, until the next change of lane; ends one under way
  void MoveForward();          // each frame
  void SetBackToCheckPoint(float zoomTime);
  void SetFrontToCheckPoint();

  // ---- up and down (character_jump.cpp)
  void Jump();
  void CheckInAirJump();  // each frame: jumps if that was asked for in the air
  void ForgetJump();      // and fall: a movement state takes him out of it
  void Roll();
  void EndRoll();            // at the end of the roll's clip
  void RollAgainIfAsked();   // after a roll that has run its time
  void Sleep(bool squeeze);  // stays small until it is taken back
  void ApplyGravity();       // each frame, before MoveForward
  void MoveWithGravity();    // only falls, in place of both
  bool inAirJump = false;    // asked for while falling
  float CalculateJumpVerticalSpeed() const { return CalculateJumpVerticalSpeed(jumpHeightNormal); }
  float CalculateJumpVerticalSpeed(float jumpHeight) const;
  float JumpLength(float speed, float jumpHeight) const;
  VariableBool squeezeCollider;  // who wants him small

  // ---- contacts (character_contacts.cpp)
  void NotifyPickup(IPickup* pickup);  // he has it; also for what a magnet has pulled to him
  void HandleStumble(StumbleType type, StumbleHorizontalHit horizontal, StumbleVerticalHit vertical,
                     const std::string& colliderName);
  void StopStumble();
  bool isStumbling = false;                     // the next stumble ends the run
  bool newIsInStumbling = false;                // its first half second
  bool stopColliding = false;                   // he passes through everything
  bool allowWater = false, touchWater = false;  // the city has water to fall into; he has
  bool forceToOneway() const { return forceToOneway_; }
  bool isInsideUnderpass() const { return underpass_.inside(); }
  bool isInsideLomtra() const { return lomtra_.inside(); }  // underground
  bool isInOneway() const { return oneway_.inside(); }
  bool isInspeedup() const { return speedup_.inside(); }
  float lomtraMaxY() const { return lomtraMaxY_; }
  float streetY() const { return isInsideLomtra() ? lomtraMinY_ : 0; }  // on which the pieces around him are laid
  void ForceLeaveLomtra() { lomtra_.Clear(); }
  void ResetOneway();

  // Walls to run along, while he is beside one
  Wall* CanWallWithSwipeDir(SwipeDir dir) const;
  void WallEndWithSwipeDir(SwipeDir dir);
  void ResetWalls();

  PickupParticles* CharacterPickupParticleSystem() const { return pickupParticles_.get(); }

  // ---- events
  Event<OnChangeTrackDirection> OnChangeTrack;
  Event<int> OnHandleWaterBoard;  // the new lane, also of forced changes
  Event<> OnJump, OnRoll;
  Event<Object&> OnLanding;
  Event<> OnJumpRoll;  // he lands rolling
  Event<> OnHangtime;  // he falls without having jumped
  Event<> OnJumpOverTrain, OnJumpOverBus, OnJumpOverCar;
  /// Before `isStumbling` is set: who listens can tell a second stumble from a first.
  Event<StumbleType, StumbleHorizontalHit, StumbleVerticalHit, const std::string&> OnStumble;
  Event<CriticalHitType> OnCriticalHit;
  Event<> OnHitByTrain, OnFallIntoWater;  // without a board …
  Event<> OnJumpIfHitByTrain;             // … and with one
  Event<ObstacleType> OnPassedObstacle;
  Event<> OnRollGuard;
  Event<float> OnTutorialMoveBackToCheckPoint;  // seconds that it takes
  Event<> OnTutorialStartFromCheckPoint;

  void Step() override;

 private:
  // character.cpp
  Routine ChangeLane(int movement, float duration, bool force);
  Routine MoveCharacterToPosition(float newX, float newZ, float time);
  void StandIn(int lane);
  void PutAt(const glm::vec3& place);
  void DelegateIsInGame(bool isInGame);
  void HandleRevive();
  void JumpFromWater();
  void Lean(float degrees);
  void TiltOnBoard();
  void ShowEffectsOf(int characterType);

  // character_jump.cpp
  struct JumpCurveData {
    float z_start, z_length, z_end, y_start;
  };
  struct Body {  // heights and middles
    glm::vec3 colliderCenter{0}, controllerCenter{0};
    float colliderHeight = 0, controllerHeight = 0, controllerRadius = 0;
  };
  void DelegateSqueeze(bool squeeze);
  void Squeeze(bool squeeze);
  bool Rises() const;
  float RiseOn(float newZ, float y);  // upwards in this frame
  void Land();
  void LookForVehicles();
  void ShowShadow() const;

  // character_contacts.cpp
  void OnCharacterColliderEnter(Collider& other);
  void OnCharacterColliderStay(Collider& other);
  void OnCharacterColliderExit(Collider& other);
  void OnWaterColliderStay(Collider& other);
  bool EnterZone(Collider& other);
  bool TakeOrTouch(Collider& other);
  void EnterTrigger(Collider& other);
  void RunInto(Collider& other);
  void HitSolid(Collider& other);
  glm::vec3 PlaceOfHit(const Bounds& body, const Bounds& obstacle) const;
  bool HasGotOver(const Bounds& body, const Bounds& obstacle) const;
  void ThrowBack(Collider& from, float duration);
  bool HasBumpedIntoRowOf(const Collider& other) const;
  void StartStumble();
  Routine StumbleDecay();
  void NotifyCriticalHit();
  bool HasCrashed() const;
  void HitByTrainSequence();
  void FallIntoWater(Collider& water);

  int trackMovement_ = 0, trackMovementNext_ = 0;  // the change under way and the one after it
  float trackIndexPosition_ = 1;                   // lanes, also between two
  float rotation_ = 0, tilt_ = 0;                  // how he leans to the side, and forward on a board; degrees
  float slope_ = 0;                                // of the ground below his last step, downwards; 0 in the air
  glm::vec3 from_{0}, way_{0};                     // of his last step forward, as if nothing stood in it
  float held_ = 0;                                 // seconds since when something stands in it

  bool isJumpingWithSuperShoes_ = false;
  std::optional<JumpCurveData> superShoesJump_;
  bool startedJumpFromGround_ = false;
  struct Vehicle {  // jumped over?
    bool seen = false;
    float sampleZ = 0;
  };
  Vehicle train_, bus_, car_;
  double rollAskedForAt_ = -1;  // while he still rolled
  bool inSleeping_ = false;
  Body body_;  // unsqueezed

  Zone underpass_, lomtra_, oneway_, speedup_;
  float lomtraMinY_ = 0, lomtraMaxY_ = 0;
  int onewayId_ = -1;
  bool forceToOneway_ = false;
  std::string lastHitTag_;
  ObstacleType lastObstacleTriggerType_ = ObstacleType::JumpHighBarrier;
  int lastObstacleTriggerTrackIndex_ = 0;
  Ref<Collider> bumpedInto_;  // in this change of lane, or on the way back from it
  int untilRipple_ = 0;
  std::array<Ref<Wall>, 2> walls_;  // on the left and on the right
  RoutineHandle stumbleDecay_;

  Ref<CharacterController> controller_;
  Ref<PickupParticles> pickupParticles_;
};

}  // namespace play
