#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>

#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

/// Small values that stay from one start to the next, under case-sensitive keys of any characters.
/// They are held in memory and written half a second after a change, always as a frame left them.
/// Until Open they are only in memory, as tests want it.
class Preferences : public Listener {
 public:
  Preferences();

  /// Reads those of the player's folder (engine/device/files.h) and keeps them there from now on. A damaged file gives
  /// way to the one before it; one that is there and can't be read throws DiskError.
  void Open();

  bool Has(std::string_view key) const;
  // What is missing or was written as another kind gives the default, and stays as it is.
  int ReadInt(std::string_view key, int missing = 0) const;
  float ReadFloat(std::string_view key, float missing = 0) const;
  std::string ReadText(std::string_view key, std::string_view missing = {}) const;
  void Write(std::string_view key, int value);
  void Write(std::string_view key, float value);
  void Write(std::string_view key, std::string_view value);
  void Delete(std::string_view key);
  void DeleteAll();

  /// Comes before each writing, for whatever else has to be saved then.
  Event<> beforeSave;
  /// Writes at once and returns when all is on disk. Not in the middle of a frame, whose changes belong together:
  /// between frames, as before a pause and at the end, or after `co_await EndOfFrame()`.
  void Save();

  // ---- for whoever writes them together with something else, and from then on decides when
  void SetHeld(bool held) { held_ = held; }  // they no longer write themselves, not by `Save` either
  bool open() const { return !folder_.empty(); }
  bool changed() const { return open() && changedAt_; }  // since the last `Take`
  bool due() const;                                      // changed for half a second
  std::string Take();                                    // all values as the file has them
  void MarkChanged();                                    // they are to be written, whether a value has changed or not
  /// On every thread. Throws DiskError.
  static void WriteBytes(const std::string& folder, std::string_view bytes);
  /// Replaces all values by what was taken once; throws DamagedData.
  void Restore(std::string_view bytes);

 private:
  using Value = std::variant<int, float, std::string>;
  struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
  };
  using Values = std::unordered_map<std::string, Value, Hash, std::equal_to<>>;

  template <class T> const T* Find(std::string_view key) const;
  void Set(std::string_view key, Value value);
  void FrameOver();
  void WriteAlone();
  std::string Encode() const;
  static Values Decode(std::string_view bytes);

  Values values_;
  std::string folder_;               // empty: they live in memory
  std::optional<double> changedAt_;  // real time of the first change since the last writing
  bool held_ = false;
};

inline Global<Preferences> preferences;

}  // namespace play
