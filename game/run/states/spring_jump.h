#pragma once

#include <string>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/event.h"
#include "engine/motion/key_curve.h"
#include "game/data/prop_type.h"
#include "game/run/states/character_state.h"

namespace play {

class AirPickups;
class IPickup;

/// One long bounce on a pogo stick, through rows of coins and up to a mystery box. A swipe down ends it early.
class SpringJump : public CharacterState {
 public:
  /// A pickup that the box can have, by the name of its object. It is chosen as often as pickups of `type` appear on
  /// the track.
  struct PickupWeight {
    RECORD(PickupWeight, pickupName, type)
    std::string pickupName;
    PropType type = PropType::_notset;
  };
  COMPONENT(SpringJump, jumpHeight, jumpCurve, jumpDistance, characterChangeTrackLength, fadeInPosition,
            hangtimePosition, rows, startRowPosition, endRowPosition, mysteryBoxPrefab, weightList)
  float jumpHeight = 95;
  KeyCurve jumpCurve{{0, 0}, {1, 1}};  // the height over the distance; 1 is `jumpHeight` and `jumpDistance`
  float jumpDistance = 800;
  float characterChangeTrackLength = 60;
  float fadeInPosition = 0.1f, hangtimePosition = 0.5f;  // fractions of `jumpDistance`
  int rows = 5;                                          // places for rows of coins along the bounce …
  int startRowPosition = 1, endRowPosition = 1;          // … of which only those between these two are used
  Asset<Template> mysteryBoxPrefab;                      // has AirPickups
  std::vector<PickupWeight> weightList;

  static SpringJump* Instance();
  Routine Begin() override;
  void HandleSwipe(SwipeDir swipeDir) override;
  bool PauseActiveModifiers() const override { return true; }

  bool isActive = false;
  bool willShowPickup = true;  // set by the run controller for each bounce
  Event<> OnStart, OnHangtime, OnStop;

  void Created() override;

 private:
  void Leave() override;
  void EndSpring();
  void PlacePickups(float startZ);
  IPickup* ChoosePickup() const;
  Routine RemovePickupsOncePast(float endZ);
  void RemovePickups();

  Ref<AirPickups> box_;
  RoutineHandle cleanUp_;
};

}  // namespace play
