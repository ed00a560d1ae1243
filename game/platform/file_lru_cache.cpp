/*
 * Fetches files by URL, keeps them on disk and deletes those that were used longest ago.
 * DownloadFile and LoadLocalFile both end in the coroutine Fetch, which checks the result, saves
 * it and calls the callback; for downloads it also moves the key to the front of `keys_`. That
 * list is written to an index file after a delay and read back by the constructor, so the order of
 * use survives a restart.
 */
#include "game/platform/file_lru_cache.h"

#include <algorithm>

#include "engine/core/delay.h"
#include "engine/core/hash.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/core/weak_callback.h"
#include "engine/device/files.h"
#include "engine/device/http.h"

namespace play {

namespace {

// A key K is written as "K^_^filecache/K", and entries are joined by "@^@". With other separators,
// existing index files could no longer be read.
constexpr const char *indexFile = "filecache/filedirmeta", *entrySeparator = "@^@", *pathSeparator = "^_^";
constexpr std::size_t minBytes = 1001;  // anything shorter counts as an error page

std::string PathOf(const std::string& key) { return "filecache/" + key; }

}  // namespace

// A missing index gives an empty list, and entries without both parts are skipped. Only the key is
// kept, as PathOf derives the path again.
FileLRUCache::FileLRUCache(std::size_t capacity) : capacity_(capacity) {
  for (const std::string& entry : Split(files->ReadText(indexFile).value_or(""), entrySeparator)) {
    const std::vector<std::string> parts = Split(entry, pathSeparator);
    if (parts.size() >= 2 && !parts[0].empty() && !parts[1].empty()) keys_.push_back(parts[0]);
  }
}

// Asks the disk, whereas `get` asks the list.
bool FileLRUCache::FileDownloaded(const std::string& url) const { return files->Exists(PathOf(Md5Hex(url))); }

std::string FileLRUCache::get(const std::string& key) const {
  return std::ranges::count(keys_, key) ? PathOf(key) : "";
}

void FileLRUCache::DownloadFile(const std::string& url, OnResult onResult) {
  if (url.empty()) return onResult("", nullptr);
  const std::string key = Md5Hex(url), path = PathOf(key);
  CoroutineC::StartCoroutineC(
      Fetch(this, FileDownloaded(url) ? "file:///" + path : url, path, key, std::move(onResult)));
}

// The empty key keeps the file out of `keys_`, so the cache never deletes a file that it only
// loaded for someone.
void FileLRUCache::LoadLocalFile(const std::string& filePath, OnResult onResult) {
  if (filePath.empty() || !files->Exists(filePath)) return onResult(filePath, nullptr);
  CoroutineC::StartCoroutineC(Fetch(this, "file:///" + filePath, filePath, "", std::move(onResult)));
}

// The parameters are taken by value because the coroutine outlives the call that started it. The
// cache may be gone after the wait, hence the check of `cache`; the callback is called even then.
Routine FileLRUCache::Fetch(Ref<FileLRUCache> cache, std::string url, std::string path, std::string key,
                            OnResult onResult) {
  const HttpRequest request = http->Get(url);
  co_await request;
  if (cache && !key.empty()) cache->MarkUsed(key);
  if (!request.succeeded()) LogWarning(Format("{0} couldn't be fetched as {1}: {2}", url, path, request.error()));
  const bool good = request.succeeded() && request.bytes().size() >= minBytes;
  // A file read from disk already exists at `path` and isn't written again.
  if (good && !files->Exists(path)) files->Write(path, request.bytes());
  // The request is local to this coroutine, so the callback mustn't keep the pointer.
  onResult(path, good ? &request : nullptr);
}

void FileLRUCache::MarkUsed(const std::string& key) {
  // Removing the key first keeps it in the list only once. With a capacity of 10, an eleventh key
  // drops the last one together with its file.
  std::erase(keys_, key);
  keys_.insert(keys_.begin(), key);
  for (; keys_.size() > capacity_; keys_.pop_back()) files->Delete(PathOf(keys_.back()));
  DelayInvoke::delayDo(WeakCallback(this, &FileLRUCache::WriteIndex), 1);
}

void FileLRUCache::WriteIndex() const {
  std::vector<std::string> entries;
  for (const std::string& key : keys_) entries.push_back(key + pathSeparator + PathOf(key));
  files->Write(indexFile, Join(entries, entrySeparator));
}

}  // namespace play
