#pragma once

#include "engine/core/global.h"
#include "engine/core/object.h"

namespace play {

/// The only component of its class, on an object of the same name that is made on first use and outlives every scene.
template <class T> T& Lasting() {
  static Global<Ref<T>> one;
  if (!*one) *one = MakeObject(TypeName<T>()).template Add<T>();
  return **one;
}

}  // namespace play
