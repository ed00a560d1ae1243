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

/// Like TheOne, but without a warning if there is none.
template <class T> T* TheOneIfAny() {
  static Global<Ref<T>> one;
  if (!*one && !FindAll<T>().empty()) *one = FindOne<T>();
  return one->get();
}

/// Returns the only component of class T. The first call creates it, on an object that has the name of the class and
/// outlives every scene.
template <class T> T& PersistentInstance() {
  static Global<Ref<T>> instance;
  if (!*instance) *instance = MakeObject(TypeName<T>()).template Add<T>();
  return **instance;
}

}  // namespace play
