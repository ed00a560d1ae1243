#pragma once

#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/date_time.h"

namespace play {

/// A file or folder couldn't be read or changed; what() names it and the reason.
class DiskError : public std::runtime_error {
 public:
  DiskError(std::string path, int errorCode);
  const std::string path;
  const int errorCode;  // a value of errno
};

// Functions for files with absolute paths. Any thread may call them. All of them throw DiskError, except FileTime.

/// Returns nullopt only if there is no such file. A file that exists but can't be read throws. Reads at most the first
/// `maxBytes` bytes.
std::optional<std::string> ReadFile(const std::string& path, std::size_t maxBytes = std::string::npos);
std::vector<std::string> ListFiles(const std::string& folder);  // their names, sorted
/// Writes the bytes into a new file next to `path`, and returns its path once everything is on the disk.
std::string WriteTemporaryFile(const std::string& path, std::string_view bytes);
/// Replaces the file in one step: after a crash, it is either the old file or the whole new one. `utc` becomes its
/// modification time.
void WriteFile(const std::string& path, std::string_view bytes, DateTime utc);
void Rename(const std::string& from, const std::string& to);
void RemoveFile(const std::string& path);                   // does nothing if there is no such file
std::optional<DateTime> FileTime(const std::string& path);  // when it was last written
void SetFileTime(const std::string& path, DateTime utc);
/// Makes the renames and removals in this folder permanent. Until then, a power cut may undo some of them, and not
/// necessarily the latest.
void SyncFolder(const std::string& folder);

/// For tests and stories, to simulate a full or broken disk. The function is called before each of these operations. It
/// returns 0 to allow the operation, or the errno value with which it fails.
enum class DiskCall { Read, List, Write, Sync, Rename, Remove };
using DiskFaultInjector = std::function<int(DiskCall call, const std::string& path)>;
/// {} ends the simulation. Don't call this while a file is being written.
void InjectDiskFaults(DiskFaultInjector injector);

}  // namespace play
