#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>

#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

/// Small values that are kept from one start of the program to the next. Keys may have any characters, and are
/// case-sensitive. The values are in memory, and are written half a second after a change, always at the end of a
/// frame. Until Open() is called, as in most tests, they are only in memory.
class Preferences : public RefTarget {
 public:
  Preferences();

  /// Reads the preferences of the player's folder (engine/device/files.h), and writes them there from now on. If the
  /// file is damaged, the copy from before the last save is used. If it exists but can't be read, this throws
  /// DiskError.
  void Open();

  bool Has(std::string_view key) const;
  // A key that is missing, or whose value has another type, returns `defaultValue`. The stored value stays.
  int ReadInt(std::string_view key, int defaultValue = 0) const;
  float ReadFloat(std::string_view key, float defaultValue = 0) const;
  std::string ReadText(std::string_view key, std::string_view defaultValue = {}) const;
  void Write(std::string_view key, int value);
  void Write(std::string_view key, float value);
  void Write(std::string_view key, std::string_view value);
  void Delete(std::string_view key);
  void DeleteAll();

  /// Raised before the preferences are written, and by every Save(), for whatever else has to be saved then.
  Event<> beforeSave;
  /// Writes the changes and returns when they are on disk. Don't call this in the middle of a frame, since the changes
  /// of a frame belong together. Call it between frames, as Application does before a pause, or in a routine after
  /// EndOfFrame().
  void Save();

  // ---- for code that writes the preferences together with other data, and decides when
  /// While suspended, this class never writes the file, not even in Save(). Other code writes it, with TakeBytes() and
  /// WriteBytes().
  void SuspendSaving(bool suspended) { savingSuspended_ = suspended; }
  bool open() const { return !folder_.empty(); }
  bool changed() const { return open() && changedAt_; }  // since the last TakeBytes()
  bool due() const;                                      // the first change is half a second old
  std::string TakeBytes();  // all values, in the format of the file; they no longer count as changed
  void MarkChanged();       // makes them count as changed, even if no value has changed
  /// Any thread may call this. Throws DiskError.
  static void WriteBytes(const std::string& folder, std::string_view bytes);
  /// Replaces all values by those that an earlier TakeBytes() returned. Throws DamagedData.
  void Restore(std::string_view bytes);

 private:
  using Value = std::variant<int, float, std::string>;
  struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
  };
  using Values = std::unordered_map<std::string, Value, Hash, std::equal_to<>>;

  template <class T> const T* Find(std::string_view key) const;
  void Set(std::string_view key, Value value);
  void OnFrameEnd();
  void WriteAlone();
  std::string Encode() const;
  static Values Decode(std::string_view bytes);

  Values values_;
  std::string folder_;               // empty: the values are only in memory
  std::optional<double> changedAt_;  // real time of the first change since the last TakeBytes()
  bool savingSuspended_ = false;
};

inline Global<Preferences> preferences;

}  // namespace play
