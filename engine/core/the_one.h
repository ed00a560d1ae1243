#pragma once

#include "engine/core/global.h"
#include "engine/core/object.h"

namespace play {

/// The one active T, or null. Stops after the first scene that has one: to search all cities, too, would take a cheap
/// phone about 30 ms.
template <class T> T* FindOneActive() {
  for (const Scene* scene : Scene::Loaded()) {
    std::vector<T*> found;
    for (const Object* root : scene->roots())
      for (T* each : root->GetAllBelow<T>()) found.push_back(each);
    if (found.size() > 1) WarnOfSeveral(TypeName<T>());
    if (!found.empty()) return found.front();
  }
  return nullptr;
}

/// The only component of class T in the loaded scenes, or null if there is none. Once found, it is remembered until it
/// is destroyed.
template <class T> T* TheOne() {
  static Global<Ref<T>> one;
  if (!*one) *one = FindOneActive<T>();
  if (!*one) *one = FindOne<T>();  // it may be inactive; warns if there is none
  return one->get();
}

/// Like TheOne, but without a warning if there is none.
template <class T> T* TheOneIfAny() {
  static Global<Ref<T>> one;
  if (!*one) *one = FindOneActive<T>();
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
