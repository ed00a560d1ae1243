#pragma once

#include <algorithm>
#include <cstdint>
#include <glm/geometric.hpp>
#include <utility>
#include <vector>

#include "engine/core/global.h"
#include "engine/physics/collider.h"
#include "engine/physics/shape.h"
#include "engine/physics/spatial_grid.h"

namespace play {

/// What ContactWorld and its SpatialGrid know about a collider.
struct ColliderProxy {
  Collider* collider = nullptr;
  Shape shape;
  SpatialGrid::Location gridLocation;  // while it is enabled
  glm::dvec3 previousCenter{0};        // if it has moved: its centre when contacts were last found
  bool moved = false;                  // since contacts were last found
  std::uint32_t lastSearch = 0;        // the number of the last search that found it
};

/// Knows where all enabled colliders are, and finds out which ones touch. Colliders that stay still cost nothing.
class ContactWorld : public RefTarget {
 public:
  ContactWorld();

  void Add(Collider& collider);
  void Remove(Collider& collider);
  /// Call this when a collider's size, centre or `findsContacts` has changed. `shift`: how far this change
  /// has moved its centre.
  void OnChanged(Collider& collider, const glm::dvec3& shift);

  /// Calls visit(proxy) once for every collider whose box overlaps this one. Takes all moves up to now into account.
  template <class Visit> void Search(const glm::dvec3& low, const glm::dvec3& high, Visit visit) {
    Update();
    ++searchNumber_;
    grid_.Search(low, high, [&](ColliderProxy& proxy) {
      if (std::exchange(proxy.lastSearch, searchNumber_) != searchNumber_) visit(proxy);
    });
  }
  /// Calls visit(proxy) once for every collider that may be on a straight line, roughly from near to far. `visit` may
  /// shorten the line.
  template <class Visit>
  void SearchLine(const glm::dvec3& from, const glm::dvec3& direction, double& length, Visit visit) {
    Update();
    ++searchNumber_;
    if (!grid_.everUsed()) return;
    const glm::dvec3 low(grid_.lowest()), high(grid_.highest()),
        farthest = glm::max(glm::abs(low - from), glm::abs(high - from));
    length = std::min(length, glm::length(farthest));  // there is nothing beyond
    for (double at = 0; at < length; at += 64) {
      const glm::dvec3 start = from + direction * at, end = from + direction * std::min(at + 64, length);
      grid_.Search(glm::min(start, end), glm::max(start, end), [&](ColliderProxy& proxy) {
        if (std::exchange(proxy.lastSearch, searchNumber_) != searchNumber_) visit(proxy);
      });
    }
  }

 private:
  /// Two colliders that touch. `one` finds contacts; if both do, it is the older one.
  struct ContactPair {
    Ref<Collider> one, other;
    std::uint32_t oneEnableCount = 0, otherEnableCount = 0;  // the `enableCount_` of each when the touch was found
    bool HasSameColliders(const ContactPair& pair) const { return one == pair.one && other == pair.other; }
  };
  enum class Kind { Began, Stayed, Ended };
  struct Contact {
    Kind kind;
    std::int64_t moment;  // in the frame, from 0 to 1,000,000
    ContactPair pair;
    bool operator<(const Contact& later) const;
  };

  void SetFindsContacts(ColliderProxy& proxy, bool findsContacts);
  void OnMoved(ColliderProxy& proxy);
  void UpdateCells(ColliderProxy& proxy);  // puts the proxy into the cells that its box overlaps
  void Update();                           // updates the cells after moves

  void FindContacts();  // called in the physics phase of the frame
  static bool IsTracked(const ContactPair& pair);
  static bool BothStayedEnabled(const ContactPair& pair);
  void FindContactsOf(ColliderProxy& one);
  void TestPair(ColliderProxy& one, ColliderProxy& other, const ContactPair* lastPair);
  void AddContact(Kind kind, double moment, const ContactPair& pair) {
    contacts_.push_back({kind, std::llround(moment * 1e6), pair});
  }
  void Notify(const Contact& contact);
  void Notify(const Contact& contact, Object& object, Collider& other);

  SpatialGrid grid_;
  std::vector<ColliderProxy*> contactFinders_;  // sorted by creation
  std::vector<ColliderProxy*> moved_;           // since contacts were last found
  std::vector<ContactPair> pairs_;
  std::vector<Contact> contacts_;  // of this frame
  std::vector<Component*> notified_;
  std::uint32_t searchNumber_ = 0;
  double ticks_ = 0;              // ticks of ContactStayed since the game began
  std::vector<double> newTicks_;  // the moments of this frame's ticks, from 0 to 1
};

extern constinit Global<ContactWorld> contactWorld;

}  // namespace play
