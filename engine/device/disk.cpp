/*
 * Wraps the POSIX file calls, so that a failure becomes a DiskError with the path and errno.
 * Except for those on file times, the operations first ask the injected function, which can make
 * them fail before the disk is touched. WriteFile chains several of them: it writes and syncs a
 * temporary file, sets its time and renames it over the target. It leaves SyncFolder to the
 * caller.
 */
#include "engine/device/disk.h"

#include <dirent.h>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <memory>
#include <utility>

#include "engine/core/global.h"

namespace play {

namespace {

const DateTime unixBegin = DateTime::FromUnixSeconds(0);

Global<DiskFaultInjector> injector;

void ThrowInjectedFault(DiskCall call, const std::string& path) {
  if (!injector.exists() || !*injector) return;
  if (const int errorCode = (*injector)(call, path)) throw DiskError(path, errorCode);
}

// ENOTDIR means that a parent in the path is a file, so nothing can exist below it either.
bool IsMissing(int errorCode) { return errorCode == ENOENT || errorCode == ENOTDIR; }

// Closes the descriptor when the scope ends, also through an exception. A failed open doesn't
// throw here: the user has to test for a negative value, while errno is still fresh.
class OpenFile {
 public:
  OpenFile(const std::string& path, int flags) : descriptor_(open(path.c_str(), flags | O_CLOEXEC, 0600)) {}
  OpenFile(const OpenFile&) = delete;
  ~OpenFile() {
    if (descriptor_ >= 0) close(descriptor_);
  }
  operator int() const { return descriptor_; }

 private:
  int descriptor_;
};

/// Returns false and sets errno if the disk doesn't take all the bytes.
bool WriteAll(int file, std::string_view bytes) {
  while (!bytes.empty()) {
    const ssize_t count = write(file, bytes.data(), bytes.size());
    // The system may take only a part of the bytes; the next round offers the rest. A call
    // interrupted by a signal is repeated.
    if (count >= 0) bytes.remove_prefix(static_cast<std::size_t>(count));
    else if (errno != EINTR) return false;
  }
  // Without this, a rename could reach the disk before the contents, and a power cut would leave
  // an incomplete file under the final name.
  return fsync(file) == 0;
}

}  // namespace

DiskError::DiskError(std::string path, int errorCode)
    : std::runtime_error(path + ": " + std::strerror(errorCode)), path(std::move(path)), errorCode(errorCode) {}

void InjectDiskFaults(DiskFaultInjector next) { *injector = std::move(next); }

std::optional<std::string> ReadFile(const std::string& path, std::size_t maxBytes) {
  ThrowInjectedFault(DiskCall::Read, path);
  const OpenFile file(path, O_RDONLY);
  if (file < 0 && IsMissing(errno)) return {};
  struct stat status{};
  if (file < 0 || fstat(file, &status) != 0) throw DiskError(path, errno);
  // The size is only an upper limit. If the file shrinks in the meantime, read returns 0 early,
  // and the resize below cuts off the zeros that were never filled.
  std::string bytes(std::min(static_cast<std::size_t>(status.st_size), maxBytes), '\0');
  std::size_t length = 0;
  while (length < bytes.size()) {
    const ssize_t count = read(file, bytes.data() + length, bytes.size() - length);
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) throw DiskError(path, errno);
    if (count == 0) break;
    length += static_cast<std::size_t>(count);
  }
  bytes.resize(length);
  return bytes;
}

std::vector<std::string> ListFiles(const std::string& folder) {
  ThrowInjectedFault(DiskCall::List, folder);
  const std::unique_ptr<DIR, int (*)(DIR*)> directory(opendir(folder.c_str()), closedir);
  if (!directory && IsMissing(errno)) return {};
  if (!directory) throw DiskError(folder, errno);
  std::vector<std::string> names;
  // readdir returns null both at the end and on an error, and only errno tells them apart. So it
  // has to be 0 before each call, also after fstatat has changed it.
  errno = 0;
  while (const dirent* entry = readdir(directory.get())) {
    struct stat status{};
    const bool known = fstatat(dirfd(directory.get()), entry->d_name, &status, 0) == 0;
    // Links are followed, and folders are left out. An entry that has vanished or links to nothing
    // is skipped, but one that can't be examined for another reason stays in the list.
    if (known ? S_ISREG(status.st_mode) : !IsMissing(errno)) names.emplace_back(entry->d_name);
    errno = 0;
  }
  if (errno != 0) throw DiskError(folder, errno);
  std::ranges::sort(names);
  return names;
}

std::string WriteTemporaryFile(const std::string& path, std::string_view bytes) {
  const std::string temporaryPath = path + ".new";
  ThrowInjectedFault(DiskCall::Write, temporaryPath);
  const OpenFile file(temporaryPath, O_WRONLY | O_CREAT | O_TRUNC);
  if (file < 0) throw DiskError(temporaryPath, errno);
  if (WriteAll(file, bytes)) return temporaryPath;
  // unlink may overwrite errno, so the reason is kept first.
  const int errorCode = errno;
  unlink(temporaryPath.c_str());
  throw DiskError(path, errorCode);
}

void WriteFile(const std::string& path, std::string_view bytes, DateTime utc) {
  const std::string temporaryPath = WriteTemporaryFile(path, bytes);
  // The time is set before the rename, so the file never appears under its final name with another
  // time.
  SetFileTime(temporaryPath, utc);
  Rename(temporaryPath, path);
}

void Rename(const std::string& from, const std::string& to) {
  ThrowInjectedFault(DiskCall::Rename, to);
  if (rename(from.c_str(), to.c_str()) != 0) throw DiskError(to, errno);
}

void RemoveFile(const std::string& path) {
  ThrowInjectedFault(DiskCall::Remove, path);
  if (unlink(path.c_str()) != 0 && !IsMissing(errno)) throw DiskError(path, errno);
}

std::optional<DateTime> FileTime(const std::string& path) {
  struct stat status{};
  if (stat(path.c_str(), &status) != 0) return {};
  // A tick is 100 nanoseconds.
  return unixBegin + Duration{status.st_mtim.tv_sec * Duration::ticksPerSecond + status.st_mtim.tv_nsec / 100};
}

void SetFileTime(const std::string& path, DateTime utc) {
  std::int64_t ticks = (utc - unixBegin).ticks, seconds = ticks / Duration::ticksPerSecond;
  if (seconds * Duration::ticksPerSecond > ticks) --seconds;  // the division rounds up before 1970
  // The nanoseconds must lie between 0 and 999,999,999. One tick before 1970, ticks is -1 and
  // seconds becomes -1, which leaves 9,999,999 ticks, or 999,999,900 ns.
  const timespec time{seconds, (ticks - seconds * Duration::ticksPerSecond) * 100};
  const timespec times[2] = {time, time};
  if (utimensat(AT_FDCWD, path.c_str(), times, 0) != 0) throw DiskError(path, errno);
}

void SyncFolder(const std::string& folder) {
  ThrowInjectedFault(DiskCall::Sync, folder);
  const OpenFile directory(folder, O_RDONLY | O_DIRECTORY);
  if (directory < 0) throw DiskError(folder, errno);
  // Some file systems can't sync a folder. That isn't an error.
  if (fsync(directory) != 0 && errno != EINVAL && errno != ENOTSUP) throw DiskError(folder, errno);
}

}  // namespace play
