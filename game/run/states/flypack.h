#pragma once

#include "engine/core/event.h"
#include "game/data/prop_type.h"
#include "game/run/states/character_state.h"

namespace play {

/// Flies with a jetpack along coins in the air. Until that is built, nothing starts it.
class Flypack : public CharacterState {
 public:
  COMPONENT(Flypack)
  static Flypack* Instance();
  bool PauseActiveModifiers() const override { return true; }

  bool headStart = false;  // bought before the run, not picked up
  PropType powerType = PropType::flypack;
  bool activateHeadstart = false;
  float characterChangeTrackLength = 60;
  Event<bool> OnStart;  // whether it is a head start
  Event<> OnStop;
  Event<> OnFlyAheadStart, OnFlyAheadEnd;  // his take-off …
  Event<float> OnFlyAheadUpdate;           // … and how far it is, 0 to 1
  Event<> OnHidTurboHeadstartButtons, OnDeactivateTurboHeadstart;
  void PlacePickups(float /*z*/) {}  // on the piece on which he lands
};

}  // namespace play
