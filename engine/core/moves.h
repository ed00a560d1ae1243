#pragma once

#include <vector>

#include "engine/core/global.h"
#include "engine/core/object.h"

namespace play {

/// Notes which objects have been moved, for contacts: they keep the places of thousands of things in a tree of their
/// own and can't ask each of them in every frame.
class Moves {
 public:
  /// From now on this object is told of, whether it is moved by itself or with something above it.
  void Watch(Object& object);

  /// Calls visit(object) for the watched objects that may have moved since the last time.
  template <class Visit> void Take(Visit visit) {
    for (const Ref<Object>& moved : moved_)
      if (Object* object = moved.get()) {
        object->noted_ = false;
        Tell(*object, visit);
      }
    moved_.clear();
  }

 private:
  friend class Object;
  static void WatchAbove(Object& object);
  void Note(Object& object) {
    object.noted_ = true;
    moved_.push_back(&object);
  }
  template <class Visit> static void Tell(Object& object, Visit& visit) {
    if (object.watched_ == Object::Watched::Self) visit(object);
    for (Object* child : object.children_)
      if (child->watched_ != Object::Watched::No) Tell(*child, visit);
  }
  std::vector<Ref<Object>> moved_;
};

inline Global<Moves> moves;

}  // namespace play
