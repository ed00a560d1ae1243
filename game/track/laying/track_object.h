#pragma once

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace play {

/// An object on a piece of track. Raises OnActivate when the piece is laid, and OnDeactivate when it is removed.
class TrackObject : public Component {
 public:
  COMPONENT(TrackObject)
  Event<> OnActivate, OnDeactivate;
  void Activate() { OnActivate(); }
  void Deactivate() { OnDeactivate(); }
};

/// Base class of components that react to the events of the TrackObject on their own object.
class BaseO : public Component {
 public:
  COMPONENT(BaseO)
  void Created() override;
  virtual void OnActivate() {}
  virtual void OnDeactivate() {}
};

}  // namespace play
