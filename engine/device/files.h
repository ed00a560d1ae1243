#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/date_time.h"
#include "engine/core/global.h"

namespace play {

/// The files in the player's folder. Paths are relative to it ("Rank/allRank"); one that leads out of it is refused:
/// the call throws std::invalid_argument.
class Files {
 public:
  void Open(const std::string& folder);  // made when missing; throws std::runtime_error
  const std::string& folder() const { return folder_; }

  std::optional<std::string> ReadText(std::string_view path) const;  // what isn't UTF-8 becomes U+FFFD
  std::optional<Bytes> ReadBytes(std::string_view path) const;
  /// The file is either as before or wholly written, also when the power fails. A missing folder is made.
  /// False, with an error line, when the disk doesn't take it.
  bool Write(std::string_view path, std::string_view text);
  bool Write(std::string_view path, const Bytes& bytes);

  bool Exists(std::string_view path) const;  // a file or a folder
  bool Delete(std::string_view path);        // a file, or a folder with all that is in it; false when there is none
  bool MakeFolder(std::string_view path);
  std::vector<std::string> List(std::string_view folder = ".") const;  // names of the files, sorted
  std::vector<std::string> Folders(std::string_view folder = ".") const;

  /// UTC by the game's clock. Each file written gets a later time than the one before.
  std::optional<DateTime> WriteTime(std::string_view path) const;
  bool SetWriteTime(std::string_view path, DateTime utc);

  /// Where a path lies on the disk.
  std::string Resolve(std::string_view path) const;

 private:
  std::string folder_;
  DateTime lastStamp_;
};

inline Global<Files> files;

// For what keeps its own files, on any thread. Both throw std::runtime_error with the reason.
/// Writes the bytes into a new file beside `path`, wholly on disk when it returns its name.
std::string WriteBeside(const std::string& path, std::string_view bytes);
void Rename(const std::string& from, const std::string& to);

}  // namespace play
