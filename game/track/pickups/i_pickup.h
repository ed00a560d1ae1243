#pragma once

#include "engine/draw/renderer.h"
#include "engine/physics/collider.h"
#include "game/presentation/effects/glow.h"
#include "game/track/laying/track_object.h"

namespace play {

class PickupParticles;

/// Something that the runner collects by touching it. Then it is gone until its piece of track is laid again.
class IPickup : public BaseO {
 public:
  COMPONENT(IPickup, pickupCollider, meshRenderer, glow)
  OptionalRef<Collider> pickupCollider;  // the runner collects it by touching this
  OptionalRef<Renderer> meshRenderer;    // the pickup itself
  OptionalRef<Glow> glow;

  void OnActivate() override;
  void OnDeactivate() override;
  virtual void SetVisible(bool visible);
  virtual void Activate();  // for a pickup that isn't on a piece of track: also switches on its object
  virtual void Deactivate();
  /// Called when the runner collects it. Each kind applies its own effect, then calls this, which makes it disappear.
  virtual void NotifyPickup(PickupParticles* particles);

  bool canPickup() const { return canPickup_; }

 protected:
  void SetCanPickup(bool can) { canPickup_ = can; }

 private:
  void SetAvailable(bool available);
  bool canPickup_ = false;
};

}  // namespace play
