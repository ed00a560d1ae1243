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
#include "engine/core/moves.h"

namespace play {

constinit Global<ContactWorld> contactWorld;

namespace {

constexpr double skin = 0.001;      // colliders that overlap less than this don't touch
constexpr double longestWay = 100;  // in a frame; anything that has moved farther was put there
constexpr double tick = 0.02;       // seconds of game time from one ContactStayed to the next

/// The space that a body has moved through since contacts were last found.
struct Sweep {
  glm::dvec3 way{0}, low, high;
  explicit Sweep(const Body& body) {
    if (body.moved) way = body.shape.center - body.before;
    if (glm::dot(way, way) > longestWay * longestWay) way = glm::dvec3(0);
    const glm::dvec3 reach = body.shape.Reach(), end = body.shape.center, start = end - way;
    low = glm::min(start, end) - reach;
    high = glm::max(start, end) + reach;
  }
  bool Reaches(const Sweep& other) const {
    return glm::all(glm::lessThan(low, other.high)) && glm::all(glm::lessThan(other.low, high));
  }
};

}  // namespace

ContactWorld::ContactWorld() {
  frame->physics.Add(this, &ContactWorld::FindContacts);
  ticks_ = std::floor(clock.gameTime / tick);
  constexpr std::size_t crowded = 256;  // more than a magnet touches in a full street, so no frame allocates memory
  touches_.reserve(crowded);
  contacts_.reserve(crowded);
}

// ---- Where the colliders are

void ContactWorld::Add(Collider& collider) {
  if (!collider.body_) collider.body_ = std::make_unique<Body>();
  Body& body = *collider.body_;
  body.collider = &collider;
  body.shape = collider.InWorld();
  Keep(body);
  ++collider.timesOn_;
  moves->Watch(collider.object());
  Sense(body, collider.senses_);
}

void ContactWorld::Remove(Collider& collider) {
  Body& body = *collider.body_;
  cells_.Remove(body);
  if (body.moved) std::erase(moved_, &body);
  body.moved = false;
  Sense(body, false);
}

void ContactWorld::Changed(Collider& collider, const glm::dvec3& shift) {
  Move(*collider.body_);
  collider.body_->before += shift;  // only its centre has changed: the collider hasn't moved there
  Sense(*collider.body_, collider.senses_);
}

void ContactWorld::Sense(Body& body, bool senses) {
  const auto older = [](const Body* one, const Body* other) {
    return one->collider->creation() < other->collider->creation();
  };
  const auto place = std::lower_bound(sensing_.begin(), sensing_.end(), &body, older);
  const bool listed = place != sensing_.end() && *place == &body;
  if (senses && !listed) sensing_.insert(place, &body);
  if (!senses && listed) sensing_.erase(place);
}

void ContactWorld::Move(Body& body) {
  if (!body.moved) {
    body.moved = true;
    body.before = body.shape.center;
    moved_.push_back(&body);
  }
  body.shape = body.collider->InWorld();
  Keep(body);
}

void ContactWorld::Keep(Body& body) {
  const glm::dvec3 reach = body.shape.Reach();
  cells_.Put(body, body.shape.center - reach, body.shape.center + reach);
}

void ContactWorld::Update() {
  moves->Take([this](Object& object) {
    for (Component* component : object.components())
      if (auto* collider = dynamic_cast<Collider*>(component); collider && collider->Running()) Move(*collider->body_);
  });
}

// ---- Which colliders touch

void ContactWorld::FindContacts() {
  if (clock.frameTime <= 0) return;
  Update();
  std::erase_if(touches_, [](const Touch& touch) { return !Remembered(touch); });
  contacts_.clear();
  const double ticks = std::floor(clock.gameTime / tick + 1e-6);
  newTicks_.clear();
  while (ticks_ < ticks)
    newTicks_.push_back(std::clamp(1 - (clock.gameTime - ++ticks_ * tick) / clock.frameTime, 0.0, 1.0));
  for (Body* one : sensing_) LookAround(*one);
  for (Body* body : moved_) body->moved = false;
  moved_.clear();

  std::sort(contacts_.begin(), contacts_.end());
  for (const Contact& contact : contacts_) Tell(contact);
}

/// First all contacts that begin, then those that stay, then those that end. Each kind is sorted by moment, and then by
/// the age of the colliders.
bool ContactWorld::Contact::operator<(const Contact& later) const {
  const auto order = [](const Contact& contact) {
    return std::tuple(contact.kind, contact.moment, contact.touch.one->creation(), contact.touch.other->creation());
  };
  return order(*this) < order(later);
}

/// If a collider doesn't sense, its touches are forgotten when it is disabled. A collider that senses keeps them. When
/// it is enabled again, it gets ContactEnded for those that are over, and ContactBegan for the others.
bool ContactWorld::Remembered(const Touch& touch) {
  const auto holds = [](const Ref<Collider>& collider, std::uint32_t timesOn) {
    return collider && (collider->senses_ || (collider->Running() && collider->timesOn_ == timesOn));
  };
  return holds(touch.one, touch.oneOn) && holds(touch.other, touch.otherOn) && touch.one->senses_;
}

void ContactWorld::LookAround(Body& one) {
  one.seen = ++look_;
  for (const Touch& touch : touches_)
    if (touch.one == one.collider && touch.other->Running()) {
      touch.other->body_->seen = look_;
      Compare(one, *touch.other->body_, &touch);
    }

  const Sweep sweep(one);
  const auto look = [&](Body& other) {
    if (other.seen == look_) return;
    other.seen = look_;
    const bool olderSenses = other.collider->senses_ && other.collider->creation() < one.collider->creation();
    if (!olderSenses) Compare(one, other, nullptr);
  };
  cells_.Search(sweep.low, sweep.high, look);
  for (Body* other : moved_)  // a fast one may have passed right through
    if (sweep.Reaches(Sweep(*other))) look(*other);
}

/// Finds the part of the frame in which the two touch.
void ContactWorld::Compare(Body& one, Body& other, const Touch* before) {
  const Collider &first = *one.collider, &second = *other.collider;
  const Touch touch{*one.collider, *other.collider, first.timesOn_, second.timesOn_};
  const bool can = (first.trigger || second.trigger) && !one.shape.empty && !other.shape.empty &&
                   LayersMeet(first.object().layer, second.object().layer);
  const bool now = can && GapBetween(one.shape, other.shape).distance < -skin;

  if (before && (before->oneOn != first.timesOn_ || before->otherOn != second.timesOn_)) {
    if (!now) return Note(Kind::Ended, 0, touch);  // they parted while one of them was disabled
    before = nullptr;
  }
  if (!can && !before) return;

  const glm::dvec3 way = Sweep(one).way - Sweep(other).way;
  double from = 0, to = 1;
  if (!before) {
    const Shape start = one.shape.At(one.shape.center - way);
    if (GapBetween(start, other.shape).distance >= -skin) {
      const std::optional<Meeting> meeting = Meet(start, way, other.shape, -skin);
      if (!meeting) return;
      from = meeting->share;
    }
    Note(Kind::Began, from, touch);
  }
  if (!now) {
    const std::optional<Meeting> back = can ? Meet(one.shape, -way, other.shape, -skin) : std::nullopt;
    to = back ? 1 - back->share : from;
    Note(Kind::Ended, to, touch);
  }
  for (const double moment : newTicks_)
    if (moment >= from && moment <= to) Note(Kind::Stayed, moment, touch);
}

// ---- Calling the steps

void ContactWorld::Tell(const Contact& contact) {
  const Touch& touch = contact.touch;
  if (!Stands(touch)) return;
  if (contact.kind != Kind::Stayed) std::erase_if(touches_, [&](const Touch& other) { return other.IsOf(touch); });
  if (contact.kind == Kind::Began) touches_.push_back(touch);
  Tell(contact, touch.one->object(), *touch.other);
  if (Stands(touch)) Tell(contact, touch.other->object(), *touch.one);
}

/// Whether both colliders have stayed enabled since the touch was found. An earlier step may have changed that.
bool ContactWorld::Stands(const Touch& touch) {
  return touch.one && touch.other && touch.one->Running() && touch.other->Running() &&
         touch.one->timesOn_ == touch.oneOn && touch.other->timesOn_ == touch.otherOn;
}

void ContactWorld::Tell(const Contact& contact, Object& whose, Collider& other) {
  static constexpr struct {
    void (Component::*call)(Collider&);
    const char* name;
  } steps[] = {{&Component::ContactBegan, "ContactBegan"},
               {&Component::ContactStayed, "ContactStayed"},
               {&Component::ContactEnded, "ContactEnded"}};
  const auto& step = steps[static_cast<int>(contact.kind)];
  told_.assign(whose.components().begin(), whose.components().end());  // a step may add or destroy components
  for (Component* component : told_) {
    if (!component->life().Alive() || !(component->GetComponentType().steps & StepBit::Contacts)) continue;
    try {
      (component->*step.call)(other);
    } catch (...) {
      LogCaught(component, step.name);
    }
    if (!Stands(contact.touch)) return;
  }
}

}  // namespace play
