#include "game/track/laying/track_object.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"

namespace play {

DEFINE(TrackObject)
DEFINE(BaseO)

void BaseO::Created() {
  TrackObject* beside = Get<TrackObject>();
  if (!beside) return LogError("it needs a TrackObject beside it", this);
  beside->OnActivate.Add(this, &BaseO::OnActivate);
  beside->OnDeactivate.Add(this, &BaseO::OnDeactivate);
}

}  // namespace play
