#pragma once

#include "engine/core/global.h"
#include "engine/core/object.h"

namespace play {

/// The only component of its class: sought in the loaded scenes at the first use, and again when it is gone.
/// Null when there is none.
template <class T> T* TheOne() {
  static Global<Ref<T>> one;
  if (!*one) *one = FindOne<T>();
  return one->get();
}

}  // namespace play
