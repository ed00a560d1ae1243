#pragma once

#include <array>
#include <memory>

#include "engine/content/assets.h"
#include "engine/core/event.h"
#include "game/data/prop_type.h"
#include "game/run/states/character_state.h"

namespace play {

class AirPickups;
class Particles;
struct ActiveProp;

/// The flight with a jetpack: a climb, a cruise above the roofs, and a fall onto a landing piece. After picking up a
/// jetpack, the runner flies along coins. A head start is a faster flight, and ends with a choice of three pickups.
class Flypack : public CharacterState {
 public:
  COMPONENT(Flypack, speedup, flyHeight, hitCeilingZPosition, ceilingBrickExpolsion, coinOffset, flyAheadDuration,
            flyAfterDuration, stopBeforeLandingChunkDistance, characterChangeTrackLength, HeadstartPickupPrefab)
  float speedup = 2;  // times the speed of the run
  float flyHeight = 95;
  float hitCeilingZPosition = 10;  // the height at which a climb from underground breaks the ceiling
  OptionalRef<Particles> ceilingBrickExpolsion;
  float coinOffset = 200;                     // distance from the end of the climb to the first coin
  float flyAheadDuration = 1.5f;              // seconds of the climb
  float flyAfterDuration = 0.2f;              // seconds until the camera is back in its usual framing
  float stopBeforeLandingChunkDistance = 50;  // where the flight ends; grows with the speed
  float characterChangeTrackLength = 60;
  Asset<Template> HeadstartPickupPrefab;  // has AirPickups with at least three pickups

  static Flypack* Instance();
  Routine Begin() override;
  void HandleSwipe(SwipeDir swipeDir) override { Steer(swipeDir, characterChangeTrackLength); }
  bool PauseActiveModifiers() const override { return true; }

  // Set by the run controller before it changes to this state
  bool headStart = false;  // this flight is a head start
  PropType powerType = PropType::flypack;

  bool isActive = false;
  bool activateHeadstart = false;  // for a second boost during a head start; always false
  void PlacePickups(float z);      // after a head start: three pickups in front of the landing piece at `z`
  void ResetPickups();

  Event<bool> OnStart;  // whether it is a head start
  Event<> OnStop;
  Event<> OnFlyAheadStart, OnFlyAheadEnd;  // the climb begins and ends …
  Event<float> OnFlyAheadUpdate;           // … and how far it has come, 0 to 1
  Event<> OnHidTurboHeadstartButtons;      // in every frame of the last fifth of the cruise
  Event<> OnDeactivateTurboHeadstart;      // never raised

  void Created() override;

 private:
  void Leave() override;
  void TakeOff();
  float LayFlight(float speed);  // returns the seconds of the cruise
  Routine Climb(float speed, bool underground);
  void BreakCeiling();
  Routine Cruise(float speed, float seconds);
  void Land();

  std::shared_ptr<ActiveProp> timer_;                // the timer of this flight
  std::array<Ref<AirPickups>, 3> headstartPickups_;  // one over each lane
};

}  // namespace play
