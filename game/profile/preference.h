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
///     constexpr Preference starts{"Starts"};                  // starts(), starts.Set(2), starts.Add(1)
///     constexpr Preference volume{"Volume", 1.0f};
///     constexpr Preference language{"Language", ""};
///     constexpr Preference tokens{"Tokens_"};                 // tokens.For(3) is "Tokens_3"
template <class T = int, class Key = std::string_view> class Preference {
  using Argument = std::conditional_t<std::is_same_v<T, std::string>, std::string_view, T>;

 public:
  /// A key that is a string_view must outlive this object. The objects that `For` returns own their key.
  explicit constexpr Preference(Key key, Argument defaultValue = {})
      : key_(std::move(key)), defaultValue_(defaultValue) {}

  T operator()() const { return Or(defaultValue_); }
  /// Reads the value with another default for a missing key.
  T Or(Argument defaultValue) const {
    if constexpr (std::is_same_v<T, int>) return preferences->ReadInt(key_, defaultValue);
    else if constexpr (std::is_same_v<T, float>) return preferences->ReadFloat(key_, defaultValue);
    else return preferences->ReadText(key_, defaultValue);
  }
  bool IsSet() const { return preferences->Has(key_); }

  void Set(Argument value) const { preferences->Write(key_, value); }
  void Add(Argument amount) const { Set((*this)() + amount); }
  void Delete() const { preferences->Delete(key_); }

  /// One of several values with similar keys: `name` replaces the "{0}" in the key, or is added at its end. Allocates.
  Preference<T, std::string> For(std::string_view name) const {
    std::string key(key_);
    const std::size_t position = key.find("{0}");
    return Preference<T, std::string>(position == key.npos ? key.append(name) : key.replace(position, 3, name),
                                      defaultValue_);
  }
  Preference<T, std::string> For(int number) const { return For(std::to_string(number)); }

 private:
  Key key_;
  Argument defaultValue_;
};

Preference(const char*) -> Preference<int>;
Preference(const char*, int) -> Preference<int>;
Preference(const char*, float) -> Preference<float>;
Preference(const char*, const char*) -> Preference<std::string>;

}  // namespace play
