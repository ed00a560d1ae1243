#pragma once

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace play {

/// Makes an object take part in its piece of track: it begins when the piece is laid and ends when it is taken up,
/// again and again.
class TrackObject : public Component {
 public:
  COMPONENT(TrackObject)
  Event<> OnActivate, OnDeactivate;
  void Activate() { OnActivate(); }
  void Deactivate() { OnDeactivate(); }
};

/// The base of whatever does something when the TrackObject beside it says so.
class BaseO : public Component {
 public:
  COMPONENT(BaseO)
  void Created() override;
  virtual void OnActivate() {}
  virtual void OnDeactivate() {}
};

}  // namespace play
