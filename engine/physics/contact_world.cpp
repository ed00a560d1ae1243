#include "engine/physics/contact_world.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/vector_relational.hpp>
#include <tuple>

#include "engine/content/settings.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/core/moved_objects.h"

namespace play {

constinit Global<ContactWorld> contactWorld;

namespace {

constexpr double minOverlap = 0.001;  // colliders that overlap less than this don't touch
constexpr double maxSweep = 100;      // in a frame; anything that has moved farther was teleported, so it isn't swept
constexpr double tick = 0.02;         // seconds of game time from one ContactStayed to the next

/// The space that a collider has moved through since contacts were last found.
struct Sweep {
  glm::dvec3 displacement{0}, low, high;
  explicit Sweep(const ColliderProxy& proxy) {
    if (proxy.moved) displacement = proxy.shape.center - proxy.previousCenter;
    if (glm::dot(displacement, displacement) > maxSweep * maxSweep) displacement = glm::dvec3(0);
    const glm::dvec3 reach = proxy.shape.Extent(), end = proxy.shape.center, start = end - displacement;
    low = glm::min(start, end) - reach;
    high = glm::max(start, end) + reach;
  }
  bool Overlaps(const Sweep& other) const {
    return glm::all(glm::lessThan(low, other.high)) && glm::all(glm::lessThan(other.low, high));
  }
};

}  // namespace

ContactWorld::ContactWorld() {
  frame->physics.Add(this, &ContactWorld::FindContacts);
  ticks_ = std::floor(clock.gameTime / tick);
  constexpr std::size_t crowded = 256;  // more than a magnet touches in a full street, so no frame allocates memory
  pairs_.reserve(crowded);
  contacts_.reserve(crowded);
}

// ---- Where the colliders are

void ContactWorld::Add(Collider& collider) {
  if (!collider.proxy_) collider.proxy_ = std::make_unique<ColliderProxy>();
  ColliderProxy& proxy = *collider.proxy_;
  proxy.collider = &collider;
  proxy.shape = collider.WorldShape();
  UpdateCells(proxy);
  ++collider.enableCount_;
  movedColliders->Watch(collider.object());
  SetFindsContacts(proxy, collider.findsContacts_);
}

void ContactWorld::Remove(Collider& collider) {
  ColliderProxy& proxy = *collider.proxy_;
  grid_.Remove(proxy);
  if (proxy.moved) std::erase(moved_, &proxy);
  proxy.moved = false;
  SetFindsContacts(proxy, false);
}

void ContactWorld::OnChanged(Collider& collider, const glm::dvec3& shift) {
  OnMoved(*collider.proxy_);
  collider.proxy_->previousCenter += shift;  // its shape was edited, so this shift isn't swept
  SetFindsContacts(*collider.proxy_, collider.findsContacts_);
}

void ContactWorld::SetFindsContacts(ColliderProxy& proxy, bool findsContacts) {
  const auto older = [](const ColliderProxy* one, const ColliderProxy* other) {
    return one->collider->creationOrder() < other->collider->creationOrder();
  };
  const auto position = std::lower_bound(contactFinders_.begin(), contactFinders_.end(), &proxy, older);
  const bool listed = position != contactFinders_.end() && *position == &proxy;
  if (findsContacts && !listed) contactFinders_.insert(position, &proxy);
  if (!findsContacts && listed) contactFinders_.erase(position);
}

void ContactWorld::OnMoved(ColliderProxy& proxy) {
  if (!proxy.moved) {
    proxy.moved = true;
    proxy.previousCenter = proxy.shape.center;
    moved_.push_back(&proxy);
  }
  proxy.shape = proxy.collider->WorldShape();
  UpdateCells(proxy);
}

void ContactWorld::UpdateCells(ColliderProxy& proxy) {
  const glm::dvec3 reach = proxy.shape.Extent();
  grid_.Put(proxy, proxy.shape.center - reach, proxy.shape.center + reach);
}

void ContactWorld::Update() {
  movedColliders->VisitMoved([this](Object& object) {
    for (Component* component : object.components())
      if (auto* collider = dynamic_cast<Collider*>(component); collider && collider->Running())
        OnMoved(*collider->proxy_);
  });
}

// ---- Which colliders touch

void ContactWorld::FindContacts() {
  if (clock.frameTime <= 0) return;
  Update();
  std::erase_if(pairs_, [](const ContactPair& pair) { return !IsTracked(pair); });
  contacts_.clear();
  const double ticks = std::floor(clock.gameTime / tick + 1e-6);
  newTicks_.clear();
  while (ticks_ < ticks)
    newTicks_.push_back(std::clamp(1 - (clock.gameTime - ++ticks_ * tick) / clock.frameTime, 0.0, 1.0));
  for (ColliderProxy* one : contactFinders_) FindContactsOf(*one);
  for (ColliderProxy* proxy : moved_) proxy->moved = false;
  moved_.clear();

  std::sort(contacts_.begin(), contacts_.end());
  for (const Contact& contact : contacts_) Notify(contact);
}

/// First all contacts that begin, then those that stay, then those that end. Each kind is sorted by moment, and then by
/// the age of the colliders.
bool ContactWorld::Contact::operator<(const Contact& later) const {
  const auto order = [](const Contact& contact) {
    return std::tuple(contact.kind, contact.moment, contact.pair.one->creationOrder(),
                      contact.pair.other->creationOrder());
  };
  return order(*this) < order(later);
}

/// If a collider doesn't find contacts, its pairs are dropped when it is disabled. A collider that finds contacts keeps
/// its pairs. When it is enabled again, it gets ContactEnded for those that are over, and ContactBegan for the others.
bool ContactWorld::IsTracked(const ContactPair& pair) {
  const auto isTracked = [](const Ref<Collider>& collider, std::uint32_t enableCount) {
    return collider && (collider->findsContacts_ || (collider->Running() && collider->enableCount_ == enableCount));
  };
  return isTracked(pair.one, pair.oneEnableCount) && isTracked(pair.other, pair.otherEnableCount) &&
         pair.one->findsContacts_;
}

void ContactWorld::FindContactsOf(ColliderProxy& one) {
  one.lastSearch = ++searchNumber_;
  for (const ContactPair& pair : pairs_)
    if (pair.one == one.collider && pair.other->Running()) {
      pair.other->proxy_->lastSearch = searchNumber_;
      TestPair(one, *pair.other->proxy_, &pair);
    }

  const Sweep sweep(one);
  const auto test = [&](ColliderProxy& other) {
    if (other.lastSearch == searchNumber_) return;
    other.lastSearch = searchNumber_;
    const bool olderFindsContacts =
        other.collider->findsContacts_ && other.collider->creationOrder() < one.collider->creationOrder();
    if (!olderFindsContacts) TestPair(one, other, nullptr);
  };
  grid_.Search(sweep.low, sweep.high, test);
  for (ColliderProxy* other : moved_)  // a fast collider may have passed right through
    if (sweep.Overlaps(Sweep(*other))) test(*other);
}

/// Finds out when in this frame the two touch. `lastPair`: their pair, if they already touched in the last frame.
void ContactWorld::TestPair(ColliderProxy& one, ColliderProxy& other, const ContactPair* lastPair) {
  const Collider &first = *one.collider, &second = *other.collider;
  const ContactPair pair{*one.collider, *other.collider, first.enableCount_, second.enableCount_};
  const bool canTouch = (first.trigger || second.trigger) && !one.shape.empty && !other.shape.empty &&
                        LayersCollide(first.object().layer, second.object().layer);
  const bool touches = canTouch && GapBetween(one.shape, other.shape).distance < -minOverlap;

  if (lastPair &&
      (lastPair->oneEnableCount != first.enableCount_ || lastPair->otherEnableCount != second.enableCount_)) {
    if (!touches) return AddContact(Kind::Ended, 0, pair);  // they parted while one of them was disabled
    lastPair = nullptr;
  }
  if (!canTouch && !lastPair) return;

  const glm::dvec3 displacement = Sweep(one).displacement - Sweep(other).displacement;
  double from = 0, to = 1;
  if (!lastPair) {
    const Shape start = one.shape.MovedTo(one.shape.center - displacement);
    if (GapBetween(start, other.shape).distance >= -minOverlap) {
      const std::optional<SweepHit> hit = SweepTest(start, displacement, other.shape, -minOverlap);
      if (!hit) return;
      from = hit->fraction;
    }
    AddContact(Kind::Began, from, pair);
  }
  if (!touches) {
    const std::optional<SweepHit> reverse =
        canTouch ? SweepTest(one.shape, -displacement, other.shape, -minOverlap) : std::nullopt;
    to = reverse ? 1 - reverse->fraction : from;
    AddContact(Kind::Ended, to, pair);
  }
  for (const double moment : newTicks_)
    if (moment >= from && moment <= to) AddContact(Kind::Stayed, moment, pair);
}

// ---- Calling ContactBegan, ContactStayed and ContactEnded

void ContactWorld::Notify(const Contact& contact) {
  const ContactPair& pair = contact.pair;
  if (!BothStayedEnabled(pair)) return;
  if (contact.kind != Kind::Stayed)
    std::erase_if(pairs_, [&](const ContactPair& other) { return other.HasSameColliders(pair); });
  if (contact.kind == Kind::Began) pairs_.push_back(pair);
  Notify(contact, pair.one->object(), *pair.other);
  if (BothStayedEnabled(pair)) Notify(contact, pair.other->object(), *pair.one);
}

/// Whether both colliders have stayed enabled since the touch was found. An earlier callback may have changed that.
bool ContactWorld::BothStayedEnabled(const ContactPair& pair) {
  return pair.one && pair.other && pair.one->Running() && pair.other->Running() &&
         pair.one->enableCount_ == pair.oneEnableCount && pair.other->enableCount_ == pair.otherEnableCount;
}

void ContactWorld::Notify(const Contact& contact, Object& object, Collider& other) {
  static constexpr struct {
    void (Component::*function)(Collider&);
    const char* name;
  } callbacks[] = {{&Component::ContactBegan, "ContactBegan"},
                   {&Component::ContactStayed, "ContactStayed"},
                   {&Component::ContactEnded, "ContactEnded"}};
  const auto& callback = callbacks[static_cast<int>(contact.kind)];
  notified_.assign(object.components().begin(), object.components().end());  // a callback may add or destroy components
  for (Component* component : notified_) {
    if (!component->life().Alive() || !(component->GetComponentType().overriddenCallbacks & CallbackBit::Contacts))
      continue;
    try {
      (component->*callback.function)(other);
    } catch (...) {
      LogCurrentException(component, callback.name);
    }
    if (!BothStayedEnabled(contact.pair)) return;
  }
}

}  // namespace play
