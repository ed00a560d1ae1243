#include "engine/device/files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <stdexcept>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/text.h"

namespace fs = std::filesystem;

namespace play {

namespace {

const DateTime unixBegin = DateTime::FromUnixSeconds(0);

[[noreturn]] void Fail(const std::string& path) { throw std::runtime_error(path + ": " + std::strerror(errno)); }

void Stamp(const std::string& path, DateTime utc) {
  std::int64_t ticks = (utc - unixBegin).ticks, seconds = ticks / Span::ticksPerSecond;
  if (seconds * Span::ticksPerSecond > ticks) --seconds;  // before 1970
  const timespec time{seconds, (ticks - seconds * Span::ticksPerSecond) * 100};
  const timespec times[2] = {time, time};
  if (utimensat(AT_FDCWD, path.c_str(), times, 0) != 0) Fail(path);
}

template <class Whole> std::optional<Whole> Read(const std::string& path) {
  std::ifstream file(path, std::ios::binary | std::ios::ate);
  if (!file || !fs::is_regular_file(path)) return {};
  Whole bytes(static_cast<std::size_t>(file.tellg()), {});
  file.seekg(0);
  if (!file.read(reinterpret_cast<char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()))) return {};
  return bytes;
}

std::vector<std::string> Names(const std::string& folder, bool (fs::directory_entry::*kind)(std::error_code&) const) {
  std::vector<std::string> names;
  std::error_code none;
  for (const fs::directory_entry& entry : fs::directory_iterator(folder, none))
    if ((entry.*kind)(none)) names.push_back(entry.path().filename().string());
  std::ranges::sort(names);
  return names;
}

}  // namespace

// ---- whole files

std::string WriteBeside(const std::string& path, std::string_view bytes) {
  const std::string beside = path + ".new";
  const int file = open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  if (file < 0) Fail(beside);
  bool written = true;
  while (written && !bytes.empty()) {
    const ssize_t count = write(file, bytes.data(), bytes.size());
    if (count >= 0) bytes.remove_prefix(static_cast<std::size_t>(count));
    else written = errno == EINTR;
  }
  written = written && fsync(file) == 0;
  const int reason = errno;
  close(file);
  if (written) return beside;
  unlink(beside.c_str());
  errno = reason;
  Fail(path);
}

void Rename(const std::string& from, const std::string& to) {
  if (rename(from.c_str(), to.c_str()) != 0) Fail(to);
}

// ---- the player's folder

void Files::Open(const std::string& folder) {
  std::error_code failure;
  fs::create_directories(folder, failure);
  if (!fs::is_directory(folder) || access(folder.c_str(), R_OK | W_OK | X_OK) != 0)
    throw std::runtime_error("The folder " + folder +
                             " for saves and preferences can't be written. Choose another with --data.");
  folder_ = fs::absolute(folder).lexically_normal().string();
}

std::string Files::Resolve(std::string_view path) const {
  const fs::path wanted(path);
  const bool leaves = std::ranges::find(wanted, fs::path("..")) != wanted.end();
  if (path.empty() || wanted.is_absolute() || leaves || path.find('\0') != path.npos)
    throw std::invalid_argument("\"" + std::string(path) + "\" doesn't lie in the player's folder");
  if (folder_.empty()) throw std::logic_error("the player's folder isn't open");
  return (folder_ / wanted).lexically_normal().string();
}

std::optional<std::string> Files::ReadText(std::string_view path) const {
  const std::optional<std::string> text = Read<std::string>(Resolve(path));
  return text ? std::optional(Repaired(*text)) : std::nullopt;
}
std::optional<Bytes> Files::ReadBytes(std::string_view path) const { return Read<Bytes>(Resolve(path)); }

bool Files::Write(std::string_view path, std::string_view text) {
  const std::string place = Resolve(path);
  const DateTime stamp = std::max(clock.utc(), lastStamp_ + Span{1});
  try {
    fs::create_directories(fs::path(place).parent_path());
    const std::string written = WriteBeside(place, text);
    Stamp(written, stamp);
    Rename(written, place);
  } catch (const std::runtime_error& failure) {
    LogError(std::string("A file can't be written: ") + failure.what());
    return false;
  }
  lastStamp_ = stamp;
  return true;
}
bool Files::Write(std::string_view path, const Bytes& bytes) {
  return Write(path, std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size()));
}

bool Files::Exists(std::string_view path) const {
  std::error_code none;
  return fs::exists(Resolve(path), none);
}
bool Files::Delete(std::string_view path) {
  const std::string place = Resolve(path);
  if (place == folder_ || place == folder_ + "/") throw std::invalid_argument("the player's folder itself stays");
  std::error_code failure;
  const auto count = fs::remove_all(place, failure);
  return !failure && count > 0;
}
bool Files::MakeFolder(std::string_view path) {
  const std::string place = Resolve(path);
  std::error_code failure;
  fs::create_directories(place, failure);
  return fs::is_directory(place, failure);
}
std::vector<std::string> Files::List(std::string_view folder) const {
  return Names(Resolve(folder), &fs::directory_entry::is_regular_file);
}
std::vector<std::string> Files::Folders(std::string_view folder) const {
  return Names(Resolve(folder), &fs::directory_entry::is_directory);
}

std::optional<DateTime> Files::WriteTime(std::string_view path) const {
  struct stat facts {};
  if (stat(Resolve(path).c_str(), &facts) != 0) return {};
  return unixBegin + Span{facts.st_mtim.tv_sec * Span::ticksPerSecond + facts.st_mtim.tv_nsec / 100};
}

bool Files::SetWriteTime(std::string_view path, DateTime utc) {
  const bool isLatest = WriteTime(path) == lastStamp_;
  try {
    Stamp(Resolve(path), utc);
  } catch (const std::runtime_error& failure) {
    LogError(std::string("A file's time can't be set: ") + failure.what());
    return false;
  }
  if (isLatest) lastStamp_ = utc;  // the next file follows this one, not the time that it had
  return true;
}

}  // namespace play
