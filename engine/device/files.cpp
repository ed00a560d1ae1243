/*
 * Confines the game's files to one folder: Open locks it and stores its absolute path, and Resolve
 * turns each relative path into an absolute one or throws. Reading, writing and listing go through
 * Resolve to the functions of disk.h, whose errors become an empty result or false. The times
 * given to written files depend on each other through lastWriteTime_. Open has to succeed before a
 * path can be resolved.
 */
#include "engine/device/files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <filesystem>
#include <span>
#include <utility>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/disk.h"

namespace fs = std::filesystem;

namespace play {

namespace {

/// For files that may be lost. Anything that holds the player's progress has to be read with ReadFile, which throws.
std::optional<std::string> ReadIfPossible(const std::string& path, std::size_t maxBytes = std::string::npos) {
  try {
    return ReadFile(path, maxBytes);
  } catch (const DiskError&) {
    return {};
  }
}

}  // namespace

Files::~Files() { Unlock(); }

void Files::Open(const std::string& folder) {
  std::error_code failure;
  fs::create_directories(folder, failure);
  // The lock belongs to the open descriptor, so one kept from an earlier Open would make a second
  // Open of the same folder fail. O_CLOEXEC below keeps the descriptor out of programs that the
  // game starts, which could otherwise hold the lock after the game has ended.
  Unlock();
  lock_ = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  const bool usable = lock_ >= 0 && access(folder.c_str(), W_OK | X_OK) == 0;
  // Saved at once, because the calls below may change errno. If is_empty itself fails, it returns
  // false, and the folder is treated as one that contains files.
  const int errorCode = errno;
  if (!usable && (errorCode == ENOENT || errorCode == ENOTDIR || fs::is_empty(folder, failure)))
    throw std::runtime_error("The folder " + folder +
                             " for saves and preferences can't be made or written. Choose another with --data.");
  if (!usable) throw DiskError(folder, errorCode);
  // The system releases the lock when the process ends, even after a crash. If the file system has no locks, the game
  // runs without one.
  if (flock(lock_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
    throw FolderInUse("The game is already running on the folder " + folder);
  folder_ = fs::absolute(folder).lexically_normal().string();
}

void Files::Unlock() {
  if (lock_ >= 0) close(std::exchange(lock_, -1));
}

std::string Files::Resolve(std::string_view path) const {
  const fs::path wanted(path);
  // Compares whole components: "a..b" is allowed, but "Rank/../allRank" is refused although it
  // would stay inside. A null character is refused below because the system calls would end the
  // path there.
  const bool leaves = std::ranges::find(wanted, fs::path("..")) != wanted.end();
  if (path.empty() || wanted.is_absolute() || leaves || path.find('\0') != path.npos)
    throw std::invalid_argument("\"" + std::string(path) + "\" doesn't lie in the player's folder");
  if (folder_.empty()) throw std::logic_error("the player's folder isn't open");
  return (folder_ / wanted).lexically_normal().string();
}

std::optional<std::string> Files::ReadText(std::string_view path) const {
  const std::optional<std::string> text = ReadIfPossible(Resolve(path));
  return text ? std::optional(ToValidUtf8(*text)) : std::nullopt;
}
std::optional<Bytes> Files::ReadBytes(std::string_view path, std::size_t maxBytes) const {
  const std::optional<std::string> text = ReadIfPossible(Resolve(path), maxBytes);
  if (!text) return {};
  const auto bytes = std::as_bytes(std::span(*text));
  return Bytes(bytes.begin(), bytes.end());
}

// Takes the clock's time, but at least one tick more than the last. If the clock shows tick 500
// for two writes, they get 500 and 501; if it then goes back to 300, the next gets 502.
DateTime Files::NextWriteTime() { return lastWriteTime_ = std::max(clock.utc(), lastWriteTime_ + Duration{1}); }

bool Files::Write(std::string_view path, std::string_view text) {
  // Stands outside the try, so a forbidden path throws instead of returning false. The catch
  // covers both DiskError and the errors of std::filesystem, which derive from std::runtime_error.
  const std::string absolutePath = Resolve(path);
  try {
    fs::create_directories(fs::path(absolutePath).parent_path());
    WriteFile(absolutePath, text, NextWriteTime());
    return true;
  } catch (const std::runtime_error& error) {
    LogError(std::string("A file can't be written: ") + error.what());
    return false;
  }
}
bool Files::Write(std::string_view path, const Bytes& bytes) {
  return Write(path, std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size()));
}

bool Files::Exists(std::string_view path) const {
  std::error_code none;
  return fs::exists(Resolve(path), none);
}
bool Files::Delete(std::string_view path) {
  const std::string absolutePath = Resolve(path);
  // The path "." resolves to the folder with a slash at the end, so both spellings have to be
  // compared.
  if (absolutePath == folder_ || absolutePath == folder_ + "/")
    throw std::invalid_argument("the player's folder itself stays");
  std::error_code failure;
  const auto count = fs::remove_all(absolutePath, failure);
  return !failure && count > 0;
}
std::string Files::SetAside(const std::string& path) {
  std::string aside = path + ".damaged";
  // The first free name is taken: "allRank.damaged", then "allRank.damaged2", "allRank.damaged3".
  // Unlike Write, this lets the DiskError of a failed rename through.
  for (int number = 2; Exists(aside); ++number) aside = path + ".damaged" + std::to_string(number);
  Rename(Resolve(path), Resolve(aside));
  return aside;
}
bool Files::MakeFolder(std::string_view path) {
  const std::string absolutePath = Resolve(path);
  std::error_code failure;
  fs::create_directories(absolutePath, failure);
  // create_directories returns false for a folder that already exists, so the result comes from a
  // separate test.
  return fs::is_directory(absolutePath, failure);
}
std::vector<std::string> Files::List(std::string_view folder) const {
  try {
    return ListFiles(Resolve(folder));
  } catch (const DiskError&) {
    return {};
  }
}

std::optional<DateTime> Files::WriteTime(std::string_view path) const { return FileTime(Resolve(path)); }

bool Files::SetWriteTime(std::string_view path, DateTime utc) {
  // Has to be read before the time changes. A missing file has no time and so never counts as the
  // latest.
  const bool isLatest = WriteTime(path) == lastWriteTime_;
  try {
    SetFileTime(Resolve(path), utc);
  } catch (const std::runtime_error& error) {
    LogError(std::string("A file's time can't be set: ") + error.what());
    return false;
  }
  if (isLatest) lastWriteTime_ = utc;  // the next file has to be later than this time, not than the old one
  return true;
}

}  // namespace play
