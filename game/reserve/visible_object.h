#pragma once

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace play {

/// Tells when the renderer beside it is seen by a camera, and when by none any more.
class VisibleObject : public Component {
 public:
  COMPONENT(VisibleObject)
  Event<bool> OnVisibleChange;
  void Created() override;

 private:
  void Tell(bool visible) { OnVisibleChange(visible); }
};

}  // namespace play
