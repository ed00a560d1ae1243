#pragma once

#include <cstdint>
#include <functional>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>

namespace play {

/// Tells whether someone who was there is still there, also after its memory has been released.
struct Life {
  std::uint32_t slot = 0;
  std::uint32_t generation = 0;

  bool Alive() const { return generation != 0 && generations[slot] == generation; }
  bool operator==(const Life&) const = default;

  static inline const std::uint32_t* generations = nullptr;
};

/// Whoever can be referred to and can own event handlers.
/// Once its life has ended, every Ref to it reads as none and its handlers are called no more.
class Listener {
 public:
  Listener();
  Listener(const Listener&) : Listener() {}
  Listener& operator=(const Listener&) { return *this; }
  virtual ~Listener();

  Life life() const { return life_; }
  virtual std::string Path() const { return {}; }  // how the log names it

 protected:
  void EndLife();

 private:
  friend struct Twins;
  Life life_;
  mutable Listener* twin_ = nullptr;  // its copy, while an object that holds it is being copied
};

/// A reference that was followed although it refers to nothing.
class MissingReference : public std::runtime_error {
 public:
  explicit MissingReference(const std::type_info& type);
};

/// The name of a class as it stands in the code, without its namespace.
std::string TypeName(const std::type_info& type);
template <class T> std::string TypeName() { return TypeName(typeid(T)); }

/// Refers to an object, a component or an interface of one, and reads as none once that is destroyed.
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
    if constexpr (std::is_base_of_v<Listener, T>) {
      return static_cast<const Listener*>(target)->life();
    } else {
      const auto* listener = dynamic_cast<const Listener*>(target);
      return listener ? listener->life() : Life{};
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
