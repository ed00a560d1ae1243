#pragma once

#include <algorithm>
#include <cstdint>
#include <glm/geometric.hpp>
#include <utility>
#include <vector>

#include "engine/core/global.h"
#include "engine/physics/cells.h"
#include "engine/physics/collider.h"
#include "engine/physics/shape.h"

namespace play {

/// What the world knows of a collider.
struct Body {
  Collider* collider = nullptr;
  Shape shape;
  Cells::Place place;    // while it is on
  glm::dvec3 before{0};  // where it was at the last contacts, if it has moved since
  bool moved = false;
  std::uint32_t seen = 0;  // by the latest look around that met it
};

/// Knows where all colliders are that are on, and finds who touches whom. What lies still costs nothing.
class ContactWorld : public Listener {
 public:
  ContactWorld();

  void Add(Collider& collider);
  void Remove(Collider& collider);
  /// Its measures, which have shifted its centre, or whether it senses.
  void Changed(Collider& collider, const glm::dvec3& shift);

  /// Calls visit(body) once for everything whose box reaches into this one, at its present place.
  template <class Visit> void Search(const glm::dvec3& low, const glm::dvec3& high, Visit visit) {
    Update();
    ++look_;
    cells_.Search(low, high, [&](Body& body) {
      if (std::exchange(body.seen, look_) != look_) visit(body);
    });
  }
  /// The same for what may lie on a straight way, from near to far; `visit` may shorten the way.
  template <class Visit>
  void SearchWay(const glm::dvec3& from, const glm::dvec3& direction, double& length, Visit visit) {
    Update();
    ++look_;
    if (cells_.empty()) return;
    const glm::dvec3 low(cells_.lowest()), high(cells_.highest()),
        farthest = glm::max(glm::abs(low - from), glm::abs(high - from));
    length = std::min(length, glm::length(farthest));  // there is nothing beyond
    for (double at = 0; at < length; at += 64) {
      const glm::dvec3 start = from + direction * at, end = from + direction * std::min(at + 64, length);
      cells_.Search(glm::min(start, end), glm::max(start, end), [&](Body& body) {
        if (std::exchange(body.seen, look_) != look_) visit(body);
      });
    }
  }

 private:
  /// Two colliders that touch. `one` senses; if both do it is the older one.
  struct Touch {
    Ref<Collider> one, other;
    std::uint32_t oneOn = 0, otherOn = 0;  // how often each had been switched on by then
    bool IsOf(const Touch& same) const { return one == same.one && other == same.other; }
  };
  enum class Kind { Began, Stayed, Ended };
  struct Contact {
    Kind kind;
    std::int64_t moment;  // of the frame, in millionths
    Touch touch;
    bool operator<(const Contact& later) const;
  };

  void Sense(Body& body, bool senses);
  void Move(Body& body);
  void Keep(Body& body);  // in its cells
  void Update();          // brings the cells up to what has been moved

  void FindContacts();  // the frame's phase
  static bool Remembered(const Touch& touch);
  static bool Stands(const Touch& touch);
  void LookAround(Body& one);
  void Compare(Body& one, Body& other, const Touch* before);
  void Note(Kind kind, double moment, const Touch& touch) {
    contacts_.push_back({kind, std::llround(moment * 1e6), touch});
  }
  void Tell(const Contact& contact);
  void Tell(const Contact& contact, Object& whose, Collider& other);

  Cells cells_;
  std::vector<Body*> sensing_;  // by creation
  std::vector<Body*> moved_;    // since the last contacts
  std::vector<Touch> touches_;
  std::vector<Contact> contacts_;  // of this frame
  std::vector<Component*> told_;
  std::uint32_t look_ = 0;
  double ticks_ = 0;              // of ContactStayed, since the game began
  std::vector<double> newTicks_;  // moments of this frame
};

extern constinit Global<ContactWorld> contactWorld;

}  // namespace play
