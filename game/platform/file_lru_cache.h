#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/ref_target.h"
#include "engine/core/routine.h"

namespace play {

class HttpRequest;

/// A cache of downloaded files, in the folder "filecache" of the player's folder. Each file is named after the MD5 of
/// its URL. If there are too many files, the least recently used one is deleted. The file "filedirmeta" lists them in
/// order of use.
class FileLRUCache : public RefTarget {
 public:
  /// Called with the file's path in the player's folder, and the finished request. The request is null if it has failed
  /// or has brought 1000 bytes or less.
  using OnResult = std::function<void(const std::string& path, const HttpRequest* request)>;

  explicit FileLRUCache(std::size_t capacity = 10);

  void DownloadFile(const std::string& url, OnResult onResult);  // reads the file from the cache if it is there
  void LoadLocalFile(const std::string& filePath, OnResult onResult);
  bool FileDownloaded(const std::string& url) const;
  std::string get(const std::string& key) const;  // the file's path; `key`: the MD5 of its URL. Empty if it isn't there

 private:
  static Routine Fetch(Ref<FileLRUCache> cache, std::string url, std::string path, std::string key, OnResult onResult);
  void MarkUsed(const std::string& key);
  void WriteIndex() const;

  std::size_t capacity_;
  std::vector<std::string> keys_;  // the most recently used first
};

}  // namespace play
