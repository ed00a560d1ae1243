#pragma once

#include "engine/core/global.h"
#include "engine/core/object.h"

namespace play {

/// The only component of class T in the loaded scenes, or null if there is none. Once found, it is remembered until it
/// is destroyed.
template <class T> T* TheOne() {
  static Global<Ref<T>> one;
  if (!*one) *one = FindOne<T>();
  return one->get();
}

}  // namespace play
