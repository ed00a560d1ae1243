#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "game/profile/globals.h"

namespace play {

enum class PlayerInfoKey : int;

/// What a change of a kept value does to the profile.
enum class Marks { Never, Always, WhenItDiffers };

/// One value of the profile that the save file keeps as text.
class KeptBase {
 public:
  virtual ~KeptBase() = default;
  virtual std::string ToText() const = 0;
  virtual bool FromText(std::string_view text) = 0;  // false: the text can't be read, and the value stays
  virtual void BeAbsent() = 0;                       // as if the file had no such key
  virtual void BeNew() = 0;                          // as in a new profile

  const PlayerInfoKey key;

 protected:
  explicit KeptBase(PlayerInfoKey key) : key(key) {}
};

/// All kept values of a profile.
class KeptValues {
 public:
  std::vector<KeptBase*> all;
  bool dirty = false;    // a change since the last save asks for the next one
  bool changed = false;  // since the last save something has changed, or may have: see `Kept::quiet`

 protected:
  KeptValues() = default;
  KeptValues(const KeptValues&) = delete;
};

/// Read with `profile.tutorialStep()`, written with `profile.tutorialStep.Set(2)`.
template <class T> class Kept : public KeptBase {
 public:
  Kept(KeptValues& owner, PlayerInfoKey key, T start = {}, Marks marks = Marks::WhenItDiffers)
      : KeptBase(key), owner_(owner), value_(start), start_(std::move(start)), marks_(marks) {
    owner.all.push_back(this);
  }
  /// The start value depends on the moment: now, today, the size of a table.
  template <class Make>
    requires std::is_same_v<Make, T (*)()>
  Kept(KeptValues& owner, PlayerInfoKey key, Make make, Marks marks = Marks::WhenItDiffers)
      : KeptBase(key), owner_(owner), value_(make()), make_(make), marks_(marks) {
    owner.all.push_back(this);
  }

  const T& operator()() const { return value_; }
  void Set(T value) {
    const bool differs = !(value_ == value);
    if (differs) value_ = std::move(value);
    owner_.changed |= differs;
    if (marks_ == Marks::Always || (marks_ == Marks::WhenItDiffers && differs)) owner_.dirty = true;
  }
  /// For the profile's own operations, which decide themselves what is saved when.
  T& quiet() {
    owner_.changed = true;
    return value_;
  }

  std::string ToText() const override { return ToSaved(value_); }
  bool FromText(std::string_view text) override {
    std::optional<T> read = FromSaved<T>(text);
    if (read) value_ = *std::move(read);
    return read.has_value();
  }
  void BeAbsent() override { value_ = make_ ? make_() : start_; }
  void BeNew() override { BeAbsent(); }

 private:
  KeptValues& owner_;
  T value_;
  T start_{};
  T (*make_)() = nullptr;
  Marks marks_;
};

}  // namespace play
