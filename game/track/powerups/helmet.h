#pragma once

#include "engine/core/event.h"
#include "game/track/powerups/i_character_attachment.h"

namespace play {

class Object;

/// The board. It absorbs one crash for the runner, and has the abilities that the table of boards lists for it.
///
/// After a crash, the board is no longer `IsActive`. It still absorbs further crashes until the street ahead is
/// clear, and stays in CharacterAttachmentCollection until then. GameStats counts the cool-down, and ends it with
/// `HardReset`.
class Helmet : public ICharacterAttachment {
 public:
  static Helmet& Instance();
  float WaitForParticlesDelay = 0.15f;  // seconds from the crash to the clearing of the street
  float RemoveObstaclesDistance = 250;  // how much of the street is cleared, and …
  float slowMotionDistance = 90;        // … how far the runner is still safe after that; both grow with the speed

  void StartFromStock();   // uses one of the player's own boards, if there is one and it may be used now
  void StartFromPickup();  // a free board, at once; it lasts at least as long as the current one would have
  void HardReset();        // allows the next board at once, without a cool-down
  void HardResetInMineCar() { HardReset(); }

  bool AbsorbsCrashes() const;  // still true shortly after the board has broken
  bool IsActive = false;        // the runner is on the board
  bool isAllowed = true;        // false while the tutorial allows no board
  bool isInCooldown = false;
  bool useSpeed = false;  // the board makes the runner faster now

  Event<Object*> OnSwitchToHelmet;  // the runner stands on this model now
  Event<> OnStartHelmet, OnPauseHelmet, OnResumeHelmet, OnEndHelmet, OnHardReset;
  Event<> OnJumpFromWater;  // the board broke because the runner fell into water
  Event<> OnRun;            // the runner continues without the board

  Routine Begain() override;
  void Reset() override;
  void Pause() override;
  void Resume() override;
  bool ShouldPauseInFlypack() const override { return true; }

 private:
  struct Abilities {
    bool magnet = false, superShoes = false, speed = false;
    bool sleep = false;  // the runner stays low: see Character::Sleep
    int multiplier = 0;
  };
  enum class ModelState { Loading, Loaded, Missing };

  void StartRide(bool fromPickup);
  void OnModelLoaded(int request, Object* model);
  void GiveUp(bool fromPickup);
  void End();
  void Expire();
  void Break();
  Routine ClearTheStreet();

  void GrantAbilities();
  void UseAbilities(bool on);  // only the abilities that need the track
  void DropAbilities();

  Abilities abilities_;
  Ref<Object> board_;
  ModelState modelState_ = ModelState::Missing;
  int request_ = 0;          // the number of the last request for a model; answers to earlier requests are ignored
  bool fromPickup_ = false;  // the next board comes from a pickup, and …
  float minSeconds_ = 0;     // … lasts at least this many seconds
};

}  // namespace play
