#pragma once

#include "engine/core/component.h"
#include "engine/core/object.h"

namespace play {

/// An element of a DyList.
class IChild : public Component {
 public:
  COMPONENT(IChild)
  virtual bool Active() const { return object().ActiveInScene(); }  // takes its space
  virtual bool Insists() const { return false; }                    // on the first place: a finger points at it
  virtual Object& Trans() const { return object(); }                // what the list moves
};

}  // namespace play
