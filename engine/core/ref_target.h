#pragma once

#include <cstdint>
#include <functional>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>

namespace play {

/// Says whether a RefTarget still exists, even after its memory has been released.
struct Life {
  std::uint32_t slot = 0;
  std::uint32_t generation = 0;

  bool Alive() const { return generation != 0 && generations[slot] == generation; }
  bool operator==(const Life&) const = default;

  static inline const std::uint32_t* generations = nullptr;
};

/// The base class of everything that a Ref can refer to and that can own event handlers. Once its life has ended, every
/// Ref to it reads as null, and its handlers are no longer called.
class RefTarget {
 public:
  RefTarget();
  RefTarget(const RefTarget&) : RefTarget() {}
  RefTarget& operator=(const RefTarget&) { return *this; }
  virtual ~RefTarget();

  Life life() const { return life_; }
  virtual std::string Path() const { return {}; }  // how the log names it

 protected:
  void EndLife();

 private:
  friend struct CopyMap;
  Life life_;
  mutable RefTarget* copy_ = nullptr;  // its copy, while it is being copied (see CopyMap)
};

/// Thrown when a Ref that refers to nothing is dereferenced.
class MissingReference : public std::runtime_error {
 public:
  explicit MissingReference(const std::type_info& type);
};

/// The name of a class as written in the code, without its namespace.
std::string TypeName(const std::type_info& type);
template <class T> std::string TypeName() { return TypeName(typeid(T)); }

/// Refers to an object, to a component, or to an interface that a component implements. Reads as null once that object
/// or component has been destroyed.
template <class T> class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : target_(target), life_(LifeOf(target)) {}
  Ref(T& target) : Ref(&target) {}
  template <class U>
    requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
  Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.get())) {}

  T* get() const { return life_.Alive() ? target_ : nullptr; }
  explicit operator bool() const { return life_.Alive(); }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!life_.Alive()) throw MissingReference(typeid(T));
    return *target_;
  }
  bool operator==(const Ref& other) const { return get() == other.get(); }
  bool operator==(const T* other) const { return get() == other; }
  bool operator==(std::nullptr_t) const { return !life_.Alive(); }

 private:
  static Life LifeOf(const T* target) {
    if (!target) return {};
    if constexpr (std::is_base_of_v<RefTarget, T>) {
      return static_cast<const RefTarget*>(target)->life();
    } else {
      const auto* base = dynamic_cast<const RefTarget*>(target);
      return base ? base->life() : Life{};
    }
  }

  T* target_ = nullptr;
  Life life_;
};

/// A reference that content may leave empty.
template <class T> class OptionalRef : public Ref<T> {
 public:
  using Ref<T>::Ref;
  OptionalRef() = default;
  OptionalRef(const Ref<T>& other) : Ref<T>(other) {}
};

}  // namespace play

template <class T> struct std::hash<play::Ref<T>> {
  std::size_t operator()(const play::Ref<T>& ref) const { return std::hash<T*>()(ref.get()); }
};
