#pragma once

#include "engine/core/global.h"
#include "engine/core/object.h"

namespace play {

/// Returns the only component of class T. The first call creates it, on an object that has the name of the class and
/// outlives every scene.
template <class T> T& PersistentInstance() {
  static Global<Ref<T>> instance;
  if (!*instance) *instance = MakeObject(TypeName<T>()).template Add<T>();
  return **instance;
}

}  // namespace play
