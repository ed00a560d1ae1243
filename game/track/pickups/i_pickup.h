#pragma once

#include "engine/draw/renderer.h"
#include "engine/physics/collider.h"
#include "game/presentation/effects/glow.h"
#include "game/track/laying/track_object.h"

namespace play {

class PickupParticles;

/// Something that the runner collects by touching it. Once collected it stays away until its piece is laid again.
class IPickup : public BaseO {
 public:
  COMPONENT(IPickup, pickupCollider, meshRenderer, glow)
  OptionalRef<Collider> pickupCollider;  // that he touches
  OptionalRef<Renderer> meshRenderer;    // its body
  OptionalRef<Glow> glow;

  void OnActivate() override;
  void OnDeactivate() override;
  virtual void SetVisible(bool visible);
  virtual void Activate();  // switches its object on, too, for whoever shows it without a piece
  virtual void Deactivate();
  /// The runner has it. Each kind does what it is for and then this, which makes it disappear.
  virtual void NotifyPickup(PickupParticles* particles);

  bool canPickup() const { return canPickup_; }

 protected:
  void SetCanPickup(bool can) { canPickup_ = can; }

 private:
  void Arm(bool armed);
  bool canPickup_ = false;
};

}  // namespace play
