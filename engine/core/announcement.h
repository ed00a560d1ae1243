#pragma once

#include <type_traits>

namespace play {

template <class... Args> class Subscription;

/// Calls functions that belong to the program, not to an object. These functions listen from program start, and in
/// every test as well. So a lower folder can notify higher folders without knowing them. For listeners that come and
/// go, use Event.
///   // in the header of the lower class:
///   static constinit inline Announcement<std::string_view> popupClosing;
///   // in the .cpp of the higher class:
///   const Subscription goOn(UIScreenController::popupClosing, ChestChain::GoOnAfter);
template <class... Args> class Announcement {
 public:
  constexpr Announcement() = default;
  Announcement(const Announcement&) = delete;

  /// Calls all functions that listen, in no particular order.
  void operator()(Args... args) const {
    for (const Subscription<Args...>* each = first_; each; each = each->next_) each->function_(args...);
  }

 private:
  friend class Subscription<Args...>;
  const Subscription<Args...>* first_ = nullptr;
};

/// Makes a function listen to an Announcement. Define it in a .cpp, outside of all functions.
template <class... Args> class Subscription {
 public:
  Subscription(Announcement<Args...>& announcement, std::type_identity_t<void (*)(Args...)> function)
      : function_(function), next_(announcement.first_) {
    announcement.first_ = this;
  }
  Subscription(const Subscription&) = delete;

 private:
  friend class Announcement<Args...>;
  void (*function_)(Args...);
  const Subscription* next_;
};

}  // namespace play
