#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "game/profile/serialize.h"

namespace play {

enum class PlayerInfoKey : int;

/// When setting a value marks the profile as dirty, so that it is saved soon.
enum class MarkDirty { Never, Always, OnChange };

/// A value of the profile, stored in the save file as text.
class ProfileValueBase {
 public:
  virtual ~ProfileValueBase() = default;
  virtual std::string ToText() const = 0;
  virtual bool FromText(std::string_view text) = 0;  // false: the text can't be read, and the value is unchanged
  virtual void Reset() = 0;                          // sets the value to its default

  const PlayerInfoKey key;

 protected:
  explicit ProfileValueBase(PlayerInfoKey key) : key(key) {}
};

/// All values of a profile.
class ProfileValues {
 public:
  std::vector<ProfileValueBase*> all;
  bool dirty = false;    // a change since the last save calls for a new save
  bool changed = false;  // something has changed since the last save, or may have (see `ProfileValue::raw`)

 protected:
  ProfileValues() = default;
  ProfileValues(const ProfileValues&) = delete;
};

/// A value of type T. Read it with `profile.tutorialStep()`, set it with `profile.tutorialStep.Set(2)`.
template <class T> class ProfileValue : public ProfileValueBase {
 public:
  ProfileValue(ProfileValues& owner, PlayerInfoKey key, T defaultValue = {}, MarkDirty markDirty = MarkDirty::OnChange)
      : ProfileValueBase(key),
        owner_(owner),
        value_(defaultValue),
        defaultValue_(std::move(defaultValue)),
        markDirty_(markDirty) {
    owner.all.push_back(this);
  }
  /// For a default value that has to be computed, such as today's date or a list as long as a table.
  template <class Make>
    requires std::is_same_v<Make, T (*)()>
  ProfileValue(ProfileValues& owner, PlayerInfoKey key, Make makeDefault, MarkDirty markDirty = MarkDirty::OnChange)
      : ProfileValueBase(key), owner_(owner), value_(makeDefault()), makeDefault_(makeDefault), markDirty_(markDirty) {
    owner.all.push_back(this);
  }

  const T& operator()() const { return value_; }
  void Set(T value) {
    const bool differs = !(value_ == value);
    if (differs) value_ = std::move(value);
    owner_.changed |= differs;
    if (markDirty_ == MarkDirty::Always || (markDirty_ == MarkDirty::OnChange && differs)) owner_.dirty = true;
  }
  /// Gives access to the value without marking the profile as dirty. Only for functions of the profile, which decide on
  /// their own when to save.
  T& raw() {
    owner_.changed = true;
    return value_;
  }

  std::string ToText() const override { return Serialize(value_); }
  bool FromText(std::string_view text) override {
    std::optional<T> parsed = Deserialize<T>(text);
    if (parsed) value_ = *std::move(parsed);
    return parsed.has_value();
  }
  void Reset() override { value_ = makeDefault_ ? makeDefault_() : defaultValue_; }

 private:
  ProfileValues& owner_;
  T value_;
  T defaultValue_{};
  T (*makeDefault_)() = nullptr;
  MarkDirty markDirty_;
};

}  // namespace play
