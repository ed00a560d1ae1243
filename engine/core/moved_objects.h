#pragma once

#include <type_traits>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/object.h"

namespace play {

/// Remembers which objects have moved. Contacts and drawing keep the positions of thousands of objects in lists of
/// their own, and can't check every object in every frame.
class MovedObjects {
 public:
  /// From now on, VisitMoved reports this object whenever the object itself or one of its parents has moved.
  void Watch(Object& object);

  /// Calls visit(object) for each watched object that may have moved since the last call. After a moved object come the
  /// objects below it, unless visit returns false. An object that was moved both by itself and with a parent is visited
  /// twice.
  template <class Visit> void VisitMoved(Visit visit) {
    for (const Ref<Object>& moved : moved_)
      if (Object* object = moved.get()) {
        object->watches_[index_].noted = false;
        VisitWatched(*object, visit);
      }
    moved_.clear();
  }

 protected:
  explicit MovedObjects(int index) : index_(index) {}

 private:
  friend class Object;
  static void Note(Object& object);  // adds the moved object to every list that watches it
  static void WatchAbove(Object& object);
  template <class Visit> void VisitWatched(Object& object, Visit& visit) {
    if (object.watches_[index_].watched == Object::Watched::Self) {
      if constexpr (std::is_same_v<std::invoke_result_t<Visit&, Object&>, bool>) {
        if (!visit(object)) return;
      } else {
        visit(object);
      }
    }
    for (Object* child : object.children_)
      if (child->watches_[index_].watched != Object::Watched::No) VisitWatched(*child, visit);
  }
  int index_;  // in Object::watches_
  std::vector<Ref<Object>> moved_;
};

struct MovedColliders : MovedObjects {
  MovedColliders() : MovedObjects(0) {}
};
struct MovedRenderers : MovedObjects {
  MovedRenderers() : MovedObjects(1) {}
};
inline Global<MovedColliders> movedColliders;
inline Global<MovedRenderers> movedRenderers;

}  // namespace play
