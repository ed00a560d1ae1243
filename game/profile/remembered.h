#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/device/preferences.h"

namespace play {

/// An int, a float or a text that is stored in the preferences, not in the save file. Each key is declared only once,
/// by the class that owns it. The default for a missing key also determines the type:
///
///     constexpr Remembered starts{"Starts"};                  // starts(), starts.Set(2), starts.Add(1)
///     constexpr Remembered volume{"Volume", 1.0f};
///     constexpr Remembered language{"Language", ""};
///     constexpr Remembered tokens{"Tokens_"};                 // tokens.For(3) is "Tokens_3"
template <class T = int, class Key = std::string_view> class Remembered {
  using Given = std::conditional_t<std::is_same_v<T, std::string>, std::string_view, T>;

 public:
  /// A key that is a string_view must outlive this object. The objects that `For` returns own their key.
  explicit constexpr Remembered(Key key, Given missing = {}) : key_(std::move(key)), missing_(missing) {}

  T operator()() const { return Or(missing_); }
  /// Reads the value with another default for a missing key.
  T Or(Given missing) const {
    if constexpr (std::is_same_v<T, int>) return preferences->ReadInt(key_, missing);
    else if constexpr (std::is_same_v<T, float>) return preferences->ReadFloat(key_, missing);
    else return preferences->ReadText(key_, missing);
  }
  bool IsSet() const { return preferences->Has(key_); }

  void Set(Given value) const { preferences->Write(key_, value); }
  void Add(Given amount) const { Set((*this)() + amount); }
  void Forget() const { preferences->Delete(key_); }

  /// One of several values with similar keys: `name` replaces the "{0}" in the key, or is added at its end. Allocates.
  Remembered<T, std::string> For(std::string_view name) const {
    std::string key(key_);
    const std::size_t place = key.find("{0}");
    return Remembered<T, std::string>(place == key.npos ? key.append(name) : key.replace(place, 3, name), missing_);
  }
  Remembered<T, std::string> For(int number) const { return For(std::to_string(number)); }

 private:
  Key key_;
  Given missing_;
};

Remembered(const char*) -> Remembered<int>;
Remembered(const char*, int) -> Remembered<int>;
Remembered(const char*, float) -> Remembered<float>;
Remembered(const char*, const char*) -> Remembered<std::string>;

}  // namespace play
