#pragma once

#include <memory>

namespace play {

/// A global value, which is made on first use and lives as long as the process. Keep all global state in a Global<T>,
/// so that each test can begin with fresh values.
class GlobalBase {
 public:
  static void ResetAll();  // the newest first

 protected:
  GlobalBase() = default;
  ~GlobalBase() = default;
  void Register();  // remembers this value for ResetAll
  virtual void Reset() = 0;
};

template <class T> class Global : GlobalBase {
 public:
  constexpr Global() = default;
  T& operator*() {
    if (!value_) {
      value_ = new T();
      Register();
    }
    return *value_;
  }
  T* operator->() { return &**this; }
  bool exists() const { return value_ != nullptr; }

 private:
  void Reset() override {
    T* old = value_;
    value_ = nullptr;
    delete old;
  }
  T* value_ = nullptr;  // never released when the program ends, since other code may still use it
};

}  // namespace play
