/*
 * Follows the TrackObject on the same object: its activation enables this component and resets the
 * positions of the object and its first child, and its deactivation disables the component.
 */
#include "game/track/coins/moving_coin.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "game/track/laying/track_object.h"

namespace play {

DEFINE(MovingCoin)

void MovingCoin::Created() {
  initialPosition_ = object().localPosition();
  // Returns before the callbacks are added, so OnActivate won't run without a coin.
  if (object().children().empty()) return LogError("No coin child", this);
  coin_ = object().children().front();
  TrackObject& trackObject = *Get<TrackObject>();
  trackObject.OnActivate.Add(this, &MovingCoin::OnActivate);
  trackObject.OnDeactivate.Add(this, &MovingCoin::OnDeactivate);
  SetEnabled(false);
}

void MovingCoin::OnActivate() {
  SetEnabled(true);
  object().SetLocalPosition(initialPosition_);
  coin_->SetLocalPosition(glm::vec3(0));
}

}  // namespace play
