/*
 * Finds and reads the files below the content folder. A list of files, built when first needed,
 * answers the lookups, and its lower-case index makes them ignore case. SetContentFolder and
 * InvalidateContent only mark the list as old and raise the version; the next lookup builds it
 * again. One mutex guards the list, and since it isn't recursive, a function that holds it must
 * not call another one that locks it.
 */
#include "engine/content/folder.h"

#include <atomic>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <stdexcept>
#include <unordered_map>

#include "engine/core/suggest_name.h"
#include "engine/core/text.h"

namespace play {

namespace {

/// The folder, and a list of its files.
struct Folder {
  std::mutex mutex;
  std::string folder;
  bool listed = false;  // `all` and `byName` are up to date
  std::atomic<int> version = 0;
  std::vector<std::string> all;
  std::unordered_map<std::string, std::vector<std::string>> byName;  // the names are in lower case, without extension
  std::unordered_map<std::string, std::string> damaged;  // for each damaged file, the text whose lines are missing
};
/// Not a Global: other threads use it, too, and some tests need it before the first test begins.
Folder& Content() {
  // The object is never deleted, so threads that still run while the program exits can use it.
  static Folder& folder = *new Folder();
  return folder;
}

// A dot counts only after the last slash: "kit/Popup.json" becomes "kit/Popup", but
// "kit.old/Popup" stays whole.
std::string_view WithoutExtension(std::string_view path) {
  const std::size_t dot = path.rfind('.'), slash = path.rfind('/');
  return dot == std::string_view::npos || (slash != std::string_view::npos && dot < slash) ? path : path.substr(0, dot);
}

std::string DefaultFolder() {
  namespace fs = std::filesystem;
  std::error_code ignored;
  if (fs::exists("content/settings.json", ignored)) return "content";
  // The walk starts at the program's own path and ends at the root, which has no relative part. If
  // the link can't be read, the path is empty and the loop doesn't run.
  for (fs::path above = fs::read_symlink("/proc/self/exe", ignored); above.has_relative_path();
       above = above.parent_path())
    if (fs::exists(above / "content/settings.json", ignored)) return (above / "content").string();
  return "content";
}

/// Lists the files, unless the list is up to date. The caller has locked the mutex.
void ListFiles() {
  namespace fs = std::filesystem;
  if (Content().listed) return;
  if (Content().folder.empty()) Content().folder = DefaultFolder();
  Content().listed = true;
  Content().all.clear();
  Content().byName.clear();
  std::error_code failure;
  for (fs::recursive_directory_iterator entry(Content().folder, failure), end; !failure && entry != end;
       entry.increment(failure))
    if (entry->is_regular_file(failure))
      Content().all.push_back(entry->path().lexically_relative(Content().folder).generic_string());
  // Sorting first also orders the paths under each name in `byName`, so that FindContent without
  // extensions picks "a.json" before "a.png", whatever order the disk gives.
  std::sort(Content().all.begin(), Content().all.end());
  for (const std::string& path : Content().all) Content().byName[ToLower(WithoutExtension(path))].push_back(path);
}

}  // namespace

// Call this before other threads read content: ContentFolder returns a reference to this string,
// which is used after the lock is released.
void SetContentFolder(std::string folder) {
  const std::lock_guard lock(Content().mutex);
  Content().folder = std::move(folder);
  Content().listed = false;
  ++Content().version;
}

const std::string& ContentFolder() {
  const std::lock_guard lock(Content().mutex);
  ListFiles();
  return Content().folder;
}

void InvalidateContent() {
  const std::lock_guard lock(Content().mutex);
  Content().listed = false;
  ++Content().version;
}

int ContentVersion() { return Content().version; }

std::string FindContent(std::string_view name, std::span<const std::string> extensions) {
  const std::lock_guard lock(Content().mutex);
  ListFiles();
  const auto found = Content().byName.find(ToLower(name));
  if (found == Content().byName.end()) return {};
  if (extensions.empty()) return found->second.front();
  // The order of the extensions decides, not that of the files: with .png before .jpg, "a.png"
  // wins although "a.jpg" is sorted first. Cutting name.size() characters off the path leaves its
  // extension, which relies on ToLower keeping the length.
  for (const std::string& extension : extensions)
    for (const std::string& path : found->second)
      if (EqualIgnoringCase(std::string_view(path).substr(name.size()), extension)) return path;
  return {};
}

// The version doesn't change here, so a document that ReadDocument already holds stays whole until
// its cache is emptied.
void DamageContent(std::string_view name, std::optional<std::string> missingText) {
  const std::lock_guard lock(Content().mutex);
  if (missingText) Content().damaged[ToLower(name)] = *missingText;
  else Content().damaged.erase(ToLower(name));
}

namespace {

std::optional<std::string> MissingIn(std::string_view path) {
  const std::lock_guard lock(Content().mutex);
  if (Content().damaged.empty()) return {};
  const auto found = Content().damaged.find(ToLower(WithoutExtension(path)));
  return found == Content().damaged.end() ? std::nullopt : std::optional(found->second);
}

Bytes WithoutLinesOf(const Bytes& file, std::string_view text) {
  std::vector<std::string> lines = Split({reinterpret_cast<const char*>(file.data()), file.size()}, '\n');
  std::erase_if(lines, [&](const std::string& line) { return line.find(text) != std::string::npos; });
  const std::string remaining = Join(lines, "\n");
  const auto* begin = reinterpret_cast<const std::byte*>(remaining.data());
  return {begin, begin + remaining.size()};
}

}  // namespace

Bytes ReadContent(const std::string& path) {
  // ContentFolder and MissingIn each lock the mutex and release it again. The file itself is read
  // without the lock.
  const std::string fullPath = ContentFolder() + "/" + path;
  const std::optional<std::string> missing = MissingIn(path);
  // Opening at the end makes tellg return the size of the file.
  std::ifstream stream(fullPath, std::ios::binary | std::ios::ate);
  if (!stream || missing == "") throw std::runtime_error(fullPath + " can't be opened");
  Bytes bytes(static_cast<std::size_t>(stream.tellg()));
  stream.seekg(0);
  stream.read(reinterpret_cast<char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
  if (!stream) throw std::runtime_error(fullPath + " can't be read");
  return missing ? WithoutLinesOf(bytes, *missing) : bytes;
}

std::string ReadContentText(const std::string& path) {
  const Bytes bytes = ReadContent(path);
  return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

std::vector<std::string> AllContent() {
  const std::lock_guard lock(Content().mutex);
  ListFiles();
  return Content().all;
}

// Compares each path folder by folder and then as a whole. After "Kit/a.json", the path
// "kit/b.json" already conflicts at "kit", and the break keeps its deeper parts from adding
// messages of their own.
std::vector<std::string> FindCaseConflicts() {
  std::vector<std::string> all = AllContent(), found;
  std::unordered_map<std::string, std::string> seen;
  for (const std::string& path : all) {
    // This compares folders, too, because a file is found in either of two folders whose names differ only in case.
    for (std::size_t end = path.find('/');; end = path.find('/', end + 1)) {
      const std::string part = path.substr(0, end);
      const auto [known, isNew] = seen.try_emplace(ToLower(part), part);
      if (known->second != part) {
        found.push_back("\"" + part + "\" and \"" + known->second +
                        "\" differ only in upper and lower case: rename one of them");
        break;
      }
      if (end == std::string::npos) break;
    }
  }
  return found;
}

std::string SuggestContent(std::string_view name, std::span<const std::string> extensions) {
  // These names point into `all`, which must outlive them.
  std::vector<std::string_view> names;
  const std::vector<std::string> all = AllContent();
  for (const std::string& path : all)
    for (const std::string& extension : extensions)
      if (path.ends_with(extension)) names.push_back(WithoutExtension(path));
  // A file of the same name in another folder is a better suggestion than any similar spelling.
  const std::string last = ToLower(name.substr(name.rfind('/') + 1));
  // For a name without a slash, rfind returns npos, and npos + 1 is 0, so the whole name is
  // compared.
  for (const std::string_view each : names)
    if (ToLower(each.substr(each.rfind('/') + 1)) == last) return "; the nearest is \"" + std::string(each) + "\"";
  return SuggestName(name, names);
}

}  // namespace play
