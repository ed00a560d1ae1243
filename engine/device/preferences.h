#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>

#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

/// Small values that stay from one start to the next, under case-sensitive keys of any characters.
/// They are held in memory; a worker writes them at most a second after a change, always as a frame left them.
/// Until Open they are only in memory, as tests want it.
class Preferences : public Listener {
 public:
  Preferences();
  ~Preferences() override;

  /// Reads those of the player's folder (engine/device/files.h) and keeps them there from now on.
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
  /// While they are held, nothing is written, not by `Save` either; `beforeSave` may release them.
  void SetHeld(bool held) { held_ = held; }
  /// All values as the file has them, and the way back, which throws DamagedData.
  std::string Encode() const;
  void Restore(std::string_view bytes);
  /// Waits for what the worker is writing, as time would pass before the system ends a program.
  void FinishWriting();

 private:
  using Value = std::variant<int, float, std::string>;
  struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
  };
  using Values = std::unordered_map<std::string, Value, Hash, std::equal_to<>>;
  class Worker;

  template <class T> const T* Find(std::string_view key) const;
  void Set(std::string_view key, Value value);
  void Changed();
  void FrameOver();
  void Send();    // the present state to the worker
  void Report();  // what went wrong there
  static Values Decode(std::string_view bytes);

  Values values_;
  std::unique_ptr<Worker> worker_;
  std::optional<double> saveAt_;  // real time; none: all is written
  bool held_ = false;
};

inline Global<Preferences> preferences;

}  // namespace play
