#pragma once

#include <array>
#include <cstddef>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "engine/core/log.h"
#include "engine/core/ref_target.h"

namespace play {

/// Calls its handlers in the order in which they were added. If a handler is added or removed while the event is being
/// raised, this takes effect the next time. The handlers of a destroyed owner are removed automatically.
template <class... Args> class Event {
 public:
  /// A handler added twice is called twice.
  template <class Owner, class T> void Add(Owner* owner, void (T::*method)(Args...)) { Append(Method(owner, method)); }
  /// Adds a function. It can't be removed alone, only together with all handlers of its owner.
  template <class Owner> void Add(Owner* owner, std::function<void(Args...)> call) {
    Append(Lambda(owner, std::move(call)));
  }
  void Add(void (*function)(Args...)) { Append(Function(function)); }

  /// Removes the handler; if it was added several times, only the last one. Does nothing if it isn't there.
  template <class Owner, class T> void Remove(Owner* owner, void (T::*method)(Args...)) { Drop(Method(owner, method)); }
  void Remove(void (*function)(Args...)) { Drop(Function(function)); }
  /// Removes all handlers of this owner.
  void Remove(const RefTarget* owner) {
    if (handlers_) std::erase_if(*MutableHandlers(), [&](const Handler& handler) { return handler.owner == owner; });
  }

  /// Replaces all handlers.
  template <class Owner, class Call> void Set(Owner* owner, Call call) {
    Clear();
    Add(owner, call);
  }
  void Clear() { handlers_.reset(); }

  /// Adds a handler for a single call: it is removed just before that call. Until then, adding it again changes
  /// nothing.
  template <class Owner, class T> void Once(Owner* owner, void (T::*method)(Args...)) {
    Handler handler = Method(owner, method);
    handler.once = true;
    if (handlers_)
      for (const Handler& other : *handlers_)
        if (other.once && other == handler) return;
    Append(std::move(handler));
  }

  void operator()(Args... args) const {
    if (!handlers_) return;
    const std::shared_ptr<std::vector<Handler>> raised = handlers_;
    for (std::size_t i = 0; i < raised->size(); ++i) {
      const Handler& handler = (*raised)[i];
      if (handler.owner && !handler.life.Alive()) continue;
      if (handler.once && !ConsumeOnce(handler)) continue;
      try {
        handler.call(handler, args...);
      } catch (...) {
        LogCurrentException(handler.life.Alive() ? handler.owner : nullptr, "event handler");
      }
    }
  }

  bool empty() const {
    if (handlers_)
      for (const Handler& handler : *handlers_)
        if (!handler.owner || handler.life.Alive()) return false;
    return true;
  }

 private:
  struct Handler {
    const RefTarget* owner = nullptr;
    Life life;
    void* object = nullptr;              // the owner, as a pointer to the class that has the method
    std::array<std::byte, 16> method{};  // a pointer to a method or function
    std::shared_ptr<std::function<void(Args...)>> lambda;
    void (*call)(const Handler&, Args...) = nullptr;
    bool once = false;

    bool operator==(const Handler& other) const {
      return object == other.object && method == other.method && call == other.call && lambda == other.lambda;
    }
  };

  template <class Owner, class T> static Handler Method(Owner* owner, void (T::*method)(Args...)) {
    static_assert(sizeof method <= 16);
    Handler handler;
    handler.owner = owner;
    handler.life = handler.owner->life();
    handler.object = static_cast<T*>(owner);
    std::memcpy(handler.method.data(), &method, sizeof method);
    handler.call = [](const Handler& self, Args... args) {
      void (T::*stored)(Args...);
      std::memcpy(&stored, self.method.data(), sizeof stored);
      (static_cast<T*>(self.object)->*stored)(args...);
    };
    return handler;
  }
  template <class Owner> static Handler Lambda(Owner* owner, std::function<void(Args...)> call) {
    Handler handler;
    handler.owner = owner;
    handler.life = handler.owner->life();
    handler.lambda = std::make_shared<std::function<void(Args...)>>(std::move(call));
    handler.call = [](const Handler& self, Args... args) {
      const auto kept = self.lambda;  // keeps the function alive, since it may replace all handlers
      (*kept)(args...);
    };
    return handler;
  }
  static Handler Function(void (*function)(Args...)) {
    Handler handler;
    std::memcpy(handler.method.data(), &function, sizeof function);
    handler.call = [](const Handler& self, Args... args) {
      void (*stored)(Args...);
      std::memcpy(&stored, self.method.data(), sizeof stored);
      stored(args...);
    };
    return handler;
  }

  /// The list of handlers, to be changed. If the event is being raised, this copies the list first, and the handlers in
  /// the old list are still called.
  std::vector<Handler>* MutableHandlers() const {
    if (!handlers_) handlers_ = std::make_shared<std::vector<Handler>>();
    else if (handlers_.use_count() > 1) handlers_ = std::make_shared<std::vector<Handler>>(*handlers_);
    return handlers_.get();
  }
  void Append(Handler handler) {
    std::vector<Handler>* handlers = MutableHandlers();
    if (handlers->size() == handlers->capacity())
      std::erase_if(*handlers, [](const Handler& other) { return other.owner && !other.life.Alive(); });
    handlers->push_back(std::move(handler));
  }
  void Drop(const Handler& handler) {
    if (!handlers_) return;
    std::vector<Handler>* handlers = MutableHandlers();
    for (std::size_t i = handlers->size(); i-- > 0;)
      if ((*handlers)[i] == handler) {
        handlers->erase(handlers->begin() + static_cast<std::ptrdiff_t>(i));
        return;
      }
  }
  /// Removes a handler that was added for a single call. Returns false if it is no longer there.
  bool ConsumeOnce(const Handler& handler) const {
    if (!handlers_) return false;
    for (const Handler& other : *handlers_)
      if (other.once && other == handler) {
        const Handler taken = handler;
        std::vector<Handler>* handlers = MutableHandlers();
        std::erase_if(*handlers, [&](const Handler& each) { return each.once && each == taken; });
        return true;
      }
    return false;
  }

  mutable std::shared_ptr<std::vector<Handler>> handlers_;
};

}  // namespace play
