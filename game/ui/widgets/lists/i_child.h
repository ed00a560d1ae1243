#pragma once

#include "engine/core/component.h"
#include "engine/core/object.h"

namespace play {

/// A button in a DyList.
class IChild : public Component {
 public:
  COMPONENT(IChild)
  virtual bool Active() const { return object().ActiveInScene(); }  // it needs a slot
  virtual bool HasPriority() const { return false; }                // it must come first: a finger may point at it
  virtual Object& Trans() const { return object(); }                // the object that the list moves
};

}  // namespace play
