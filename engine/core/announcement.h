#pragma once

#include <type_traits>

namespace play {

template <class... Args> class Hears;

/// Calls functions that belong to the program, not to an object. They listen from the start of the program on, and in
/// every test. A lower folder can notify higher ones in this way without knowing them. For listeners that come and go,
/// use Event.
///   static constinit inline Announcement<std::string_view> popupLeaves;        // in the header of the lower class
///   const Hears goOn(UIScreenController::popupLeaves, ChestChain::GoOnAfter);  // in the .cpp of the higher class
template <class... Args> class Announcement {
 public:
  constexpr Announcement() = default;
  Announcement(const Announcement&) = delete;

  /// Calls all functions that listen, in no particular order.
  void operator()(Args... args) const {
    for (const Hears<Args...>* each = first_; each; each = each->next_) each->call_(args...);
  }

 private:
  friend class Hears<Args...>;
  const Hears<Args...>* first_ = nullptr;
};

/// Makes a function listen to an Announcement. Define it in a .cpp, outside of all functions.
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
