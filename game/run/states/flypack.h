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

/// The flight with a jetpack: a climb, a cruise above the roofs, and the fall onto a landing piece. One that was picked
/// up leads along coins; a head start is faster and ends at a choice of three pickups.
class Flypack : public CharacterState {
 public:
  COMPONENT(Flypack, speedup, flyHeight, hitCeilingZPosition, ceilingBrickExpolsion, coinOffset, flyAheadDuration,
            flyAfterDuration, stopBeforeLandingChunkDistance, characterChangeTrackLength, HeadstartPickupPrefab)
  float speedup = 2;  // times the speed of the run
  float flyHeight = 95;
  float hitCeilingZPosition = 10;  // the height at which a climb from the underground breaks through
  OptionalRef<Particles> ceilingBrickExpolsion;
  float coinOffset = 200;                     // from the end of the climb to the first coin
  float flyAheadDuration = 1.5f;              // seconds of the climb
  float flyAfterDuration = 0.2f;              // seconds in which the camera returns to its usual framing
  float stopBeforeLandingChunkDistance = 50;  // at the speed with which a run begins
  float characterChangeTrackLength = 60;
  Asset<Template> HeadstartPickupPrefab;  // has AirPickups with at least three

  static Flypack* Instance();
  Routine Begin() override;
  void HandleSwipe(SwipeDir swipeDir) override { Steer(swipeDir, characterChangeTrackLength); }
  bool PauseActiveModifiers() const override { return true; }

  // Set by the run controller before it changes to this state
  bool headStart = false;  // bought, not picked up
  PropType powerType = PropType::flypack;

  bool isActive = false;
  bool activateHeadstart = false;  // a turbo is on; it ends shortly before the landing
  void PlacePickups(float z);      // those of a head start, before the landing piece that begins there
  void ResetPickups();

  Event<bool> OnStart;  // whether it is a head start
  Event<> OnStop;
  Event<> OnFlyAheadStart, OnFlyAheadEnd;  // the climb …
  Event<float> OnFlyAheadUpdate;           // … and how far it is, 0 to 1
  Event<> OnHidTurboHeadstartButtons, OnDeactivateTurboHeadstart;

  void Created() override;

 private:
  void Leave() override;
  void TakeOff();
  float LayFlight(float speed);  // returns the seconds of the cruise
  Routine Climb(float speed, bool underground);
  void BreakCeiling();
  Routine Cruise(float speed, float seconds);
  void Land();

  std::shared_ptr<ActiveProp> powerup_;              // its timer
  std::array<Ref<AirPickups>, 3> headstartPickups_;  // one over each lane
};

}  // namespace play
