#pragma once

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace play {

/// Reports when a camera begins to see the renderer on its object, and when no camera sees it any more.
class VisibleObject : public Component {
 public:
  COMPONENT(VisibleObject)
  Event<bool> OnVisibleChange;
  void Created() override;

 private:
  void Notify(bool visible) { OnVisibleChange(visible); }
};

}  // namespace play
