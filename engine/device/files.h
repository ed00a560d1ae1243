#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/date_time.h"
#include "engine/core/global.h"

namespace play {

/// Another game is using the player's folder.
class FolderInUse : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// The files in the player's folder. Paths are relative to it, such as "Rank/allRank". A path that leads out of the
/// folder throws std::invalid_argument.
class Files {
 public:
  Files() = default;
  Files(const Files&) = delete;
  ~Files();

  /// Creates the folder if it is missing, and locks it, so that no other running game can open it. Throws FolderInUse
  /// if another game has it open, DiskError if it contains files but can't be used, and otherwise std::runtime_error.
  void Open(const std::string& folder);
  const std::string& folder() const { return folder_; }

  // These return nullopt for a missing file, and also for one that can't be read. If the data must not be lost, use
  // ReadFile (engine/device/disk.h), which throws.
  std::optional<std::string> ReadText(std::string_view path) const;  // bytes that aren't UTF-8 become U+FFFD
  std::optional<Bytes> ReadBytes(std::string_view path, std::size_t maxBytes = std::string::npos) const;
  /// Replaces the file in one step: even after a power cut, it is either the old file or the whole new one. Creates
  /// missing folders. If the disk refuses, this logs an error and returns false.
  bool Write(std::string_view path, std::string_view text);
  bool Write(std::string_view path, const Bytes& bytes);

  bool Exists(std::string_view path) const;  // a file or a folder
  bool Delete(std::string_view path);        // a file, or a folder with everything in it; false if there is none
  /// Renames a damaged file, so that it isn't overwritten and may still be rescued by hand. Returns its new name.
  std::string SetAside(const std::string& path);
  bool MakeFolder(std::string_view path);
  std::vector<std::string> List(std::string_view folder = ".") const;  // names of the files, sorted

  /// In UTC, by the game's clock. Each written file gets a later time than the one before it.
  std::optional<DateTime> WriteTime(std::string_view path) const;
  bool SetWriteTime(std::string_view path, DateTime utc);
  DateTime NextWriteTime();  // the time for a file that you write without this class

  /// Why the player's own folder can't be used. The game then works in a temporary folder, and only shows this problem.
  struct Trouble {
    bool inUse = false;  // another game uses the folder; otherwise `file` can't be read
    std::string file;
  };
  std::optional<Trouble> trouble;

  /// The absolute path of a file in the player's folder.
  std::string Resolve(std::string_view path) const;

 private:
  void Unlock();

  std::string folder_;
  int lock_ = -1;
  DateTime lastWriteTime_;
};

inline Global<Files> files;

}  // namespace play
