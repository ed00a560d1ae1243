#pragma once

#include <memory>

namespace play {

/// A value that lives as long as the process and is made on first use.
/// Everything static in the game is one of these, so that a test begins with fresh ones.
class GlobalBase {
 public:
  static void ResetAll();  // in the reverse order of their making

 protected:
  GlobalBase() = default;
  ~GlobalBase() = default;
  void Made();  // remembers it for the reset
  virtual void Reset() = 0;
};

template <class T> class Global : GlobalBase {
 public:
  constexpr Global() = default;
  T& operator*() {
    if (!value_) {
      value_ = new T();
      Made();
    }
    return *value_;
  }
  T* operator->() { return &**this; }
  bool made() const { return value_ != nullptr; }

 private:
  void Reset() override {
    T* old = value_;
    value_ = nullptr;
    delete old;
  }
  T* value_ = nullptr;  // never released at exit: others may still ask for it
};

}  // namespace play
