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

/// The files in the player's folder. Paths are relative to it ("Rank/allRank"); one that leads out of it is refused:
/// the call throws std::invalid_argument.
class Files {
 public:
  Files() = default;
  Files(const Files&) = delete;
  ~Files();

  /// It is made when missing, and no other game can open it meanwhile. Throws std::runtime_error,
  /// FolderInUse, and DiskError when what is in it can't be used.
  void Open(const std::string& folder);
  const std::string& folder() const { return folder_; }

  // None also for a file that can't be read. What must not be lost is read with ReadFile (engine/device/disk.h).
  std::optional<std::string> ReadText(std::string_view path) const;  // what isn't UTF-8 becomes U+FFFD
  std::optional<Bytes> ReadBytes(std::string_view path) const;
  /// The file is either as before or wholly written, also when the power fails. A missing folder is made.
  /// False, with an error line, when the disk doesn't take it.
  bool Write(std::string_view path, std::string_view text);
  bool Write(std::string_view path, const Bytes& bytes);

  bool Exists(std::string_view path) const;  // a file or a folder
  bool Delete(std::string_view path);        // a file, or a folder with all that is in it; false when there is none
  /// Renames a damaged file, so that nothing is written over what may still be rescued by hand; returns its new name.
  std::string SetAside(const std::string& path);
  bool MakeFolder(std::string_view path);
  std::vector<std::string> List(std::string_view folder = ".") const;  // names of the files, sorted

  /// UTC by the game's clock. Each file written gets a later time than the one before.
  std::optional<DateTime> WriteTime(std::string_view path) const;
  bool SetWriteTime(std::string_view path, DateTime utc);
  DateTime NextStamp();  // for a file that is written elsewhere

  /// Why the player's own folder isn't used. The game is then on an empty one and does nothing but say so.
  struct Trouble {
    bool inUse = false;  // by another game; else `file` can't be read
    std::string file;
  };
  std::optional<Trouble> trouble;

  /// Where a path lies on the disk.
  std::string Resolve(std::string_view path) const;

 private:
  void Unlock();

  std::string folder_;
  int lock_ = -1;
  DateTime lastStamp_;
};

inline Global<Files> files;

}  // namespace play
