#pragma once

#include <type_traits>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/object.h"

namespace play {

/// Notes which objects have been moved, for those who keep the places of thousands of things in lists of their own and
/// can't ask each of them in every frame: contacts and drawing.
class Moves {
 public:
  /// From now on this object is told of, whether it is moved by itself or with something above it.
  void Watch(Object& object);

  /// Calls visit(object) for the watched objects that may have moved since the last time, parents before children.
  /// One that gives false keeps it from what is below that object.
  template <class Visit> void Take(Visit visit) {
    for (const Ref<Object>& moved : moved_)
      if (Object* object = moved.get()) {
        object->watches_[user_].noted = false;
        Tell(*object, visit);
      }
    moved_.clear();
  }

 protected:
  explicit Moves(int user) : user_(user) {}

 private:
  friend class Object;
  static void Note(Object& object);  // for all who watch it
  static void WatchAbove(Object& object);
  template <class Visit> void Tell(Object& object, Visit& visit) {
    if (object.watches_[user_].watched == Object::Watched::Self) {
      if constexpr (std::is_same_v<std::invoke_result_t<Visit&, Object&>, bool>) {
        if (!visit(object)) return;
      } else {
        visit(object);
      }
    }
    for (Object* child : object.children_)
      if (child->watches_[user_].watched != Object::Watched::No) Tell(*child, visit);
  }
  int user_;
  std::vector<Ref<Object>> moved_;
};

struct ContactMoves : Moves {
  ContactMoves() : Moves(0) {}
};
struct DrawnMoves : Moves {
  DrawnMoves() : Moves(1) {}
};
inline Global<ContactMoves> moves;
inline Global<DrawnMoves> drawnMoves;

}  // namespace play
