#pragma once

#include <type_traits>

namespace play {

template <class... Args> class Hears;

/// Tells functions that belong to the program rather than to an object: they listen from its first moment on, and in
/// every test. So a lower folder can tell those who stand on it without knowing them. For whoever comes and goes there
/// is Event.
///   static constinit inline Announcement<std::string_view> popupLeaves;        // in the header of whoever tells
///   const Hears goOn(UIScreenController::popupLeaves, ChestChain::GoOnAfter);  // in the .cpp of whoever wants to know
template <class... Args> class Announcement {
 public:
  constexpr Announcement() = default;
  Announcement(const Announcement&) = delete;

  /// Those who hear it are called in no set order.
  void operator()(Args... args) const {
    for (const Hears<Args...>* each = first_; each; each = each->next_) each->call_(args...);
  }

 private:
  friend class Hears<Args...>;
  const Hears<Args...>* first_ = nullptr;
};

/// Stands in a .cpp, outside of all functions.
template <class... Args> class Hears {
 public:
  Hears(Announcement<Args...>& what, std::type_identity_t<void (*)(Args...)> call) : call_(call), next_(what.first_) {
    what.first_ = this;
  }
  Hears(const Hears&) = delete;

 private:
  friend class Announcement<Args...>;
  void (*call_)(Args...);
  const Hears* next_;
};

}  // namespace play
