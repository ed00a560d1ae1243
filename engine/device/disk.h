#pragma once

#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/date_time.h"

namespace play {

/// The disk has refused something; what() names the file and the reason.
class DiskError : public std::runtime_error {
 public:
  DiskError(std::string path, int reason);
  const std::string path;
  const int reason;  // as errno has it
};

// How files are read and changed, on every thread. Paths are absolute. All of these throw DiskError.
/// None only if there is no such file: what is there and can't be read throws.
std::optional<std::string> ReadFile(const std::string& path);
std::vector<std::string> ListFiles(const std::string& folder);  // their names, sorted
/// Writes the bytes into a new file beside `path`, wholly on disk when it returns its name.
std::string WriteBeside(const std::string& path, std::string_view bytes);
/// The file is either as before or wholly written, with this as the time of its writing.
void WriteFile(const std::string& path, std::string_view bytes, DateTime utc);
void Rename(const std::string& from, const std::string& to);
void RemoveFile(const std::string& path);                   // or there is none
std::optional<DateTime> FileTime(const std::string& path);  // of its writing; throws nothing
void SetFileTime(const std::string& path, DateTime utc);
/// Until then a power cut may undo the renames and removals in this folder, the later ones without the earlier ones.
void SyncFolder(const std::string& folder);

/// Is asked before each of these calls, and fails it by giving a reason as errno has it; 0 lets it through. Tests and
/// stories show with it what the game makes of a full or broken disk.
enum class DiskCall { Read, List, Write, Sync, Rename, Remove };
using DiskTrouble = std::function<int(DiskCall call, const std::string& path)>;
void SetDiskTrouble(DiskTrouble trouble);  // none: all is well again; not while something is written

}  // namespace play
