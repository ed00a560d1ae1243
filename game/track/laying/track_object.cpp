/*
 * Subscribes a component to both events of the TrackObject beside it; if there is none, it logs an
 * error and subscribes to nothing.
 */
#include "game/track/laying/track_object.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"

namespace play {

DEFINE(TrackObject)
DEFINE(BaseO)

void BaseO::Created() {
  TrackObject* trackObject = Get<TrackObject>();
  if (!trackObject) return LogError("it needs a TrackObject beside it", this);
  trackObject->OnActivate.Add(this, &BaseO::OnActivate);
  trackObject->OnDeactivate.Add(this, &BaseO::OnDeactivate);
}

}  // namespace play
