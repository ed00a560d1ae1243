#pragma once

#include "engine/core/event.h"
#include "game/track/powerups/i_character_attachment.h"

namespace play {

class Object;

/// The board: it takes one crash for the runner, and brings the abilities of its row in the table.
///
/// A broken board is no longer `IsActive`, but stays among the attachments until the street before him is clear, and
/// takes further crashes meanwhile. Then it cools down, which GameStats counts and ends with `HardReset`.
class Helmet : public ICharacterAttachment {
 public:
  static Helmet& Instance();
  float WaitForParticlesDelay = 0.5f;   // seconds from the crash to the clearing of the street
  float RemoveObstaclesDistance = 250;  // that is cleared, and …
  float slowMotionDistance = 90;        // … on which he is still safe; both grow with the speed

  void TakeFromStock();    // the player asks for one; nothing happens unless he has one and may ride it now
  void StartFromPickup();  // a free one, at once, and for no less than the present one would last
  void HardReset();        // ready for the next one, without a cool-down
  void HardResetInMineCar() { HardReset(); }

  bool TakesCrashes() const;  // also just after it has broken
  bool IsActive = false;      // he rides it
  bool isAllowed = true;      // in this run
  bool isInCooldown = false;
  bool useSpeed = false;  // it makes him faster at present

  Event<Object*> OnSwitchToHelmet;  // he stands on this model now
  Event<> OnStartHelmet, OnPauseHelmet, OnResumeHelmet, OnEndHelmet, OnHardReset;
  Event<> OnJumpFromWater;  // it broke on a fall into water
  Event<> OnRun;            // he runs on, without it

  Routine Begain() override;
  void Reset() override;
  void Pause() override;
  void Resume() override;
  bool ShouldPauseInFlypack() const override { return true; }

 private:
  struct Abilities {
    bool magnet = false, superShoes = false, sleep = false, speed = false;
    int multiplier = 0;
  };
  enum class Model { Awaited, There, Missing };

  void Prepare(bool fromPickup);
  void OnModel(int request, Object* model);
  void GiveUp(bool fromPickup);
  void End();
  void Expire();
  void Break();
  Routine ClearTheStreet();

  void GrantAbilities();
  void UseAbilities(bool on);  // those that need the track
  void DropAbilities();

  Abilities abilities_;
  Ref<Object> helm_;
  Model model_ = Model::Missing;
  int request_ = 0;          // for a model; the answer to an earlier one comes too late
  bool fromPickup_ = false;  // of the next start, as is …
  float atLeast_ = 0;        // … this, in seconds
};

}  // namespace play
