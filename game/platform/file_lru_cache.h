#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/listener.h"
#include "engine/core/routine.h"

namespace play {

class HttpRequest;

/// Downloaded files in "filecache" of the player's folder, each named by the MD5 of its address. When there are too
/// many, the one that has been unused for longest is deleted. The order of use is kept in the file "filedirmeta".
class FileLRUCache : public Listener {
 public:
  /// The path in the player's folder, and the finished request: null after a failure, and for 1000 bytes or less.
  using Result = std::function<void(const std::string& path, const HttpRequest* request)>;

  explicit FileLRUCache(std::size_t capacity = 10);

  void DownloadFile(const std::string& url, Result resultEvent);  // from the folder if it is there
  void LoadLocalFile(const std::string& filePath, Result resultEvent);
  bool FileDownloaded(const std::string& url) const;
  std::string get(const std::string& key) const;  // the path of an entry; empty when there is none

 private:
  static Routine Fetch(Ref<FileLRUCache> cache, std::string address, std::string path, std::string key,
                       Result resultEvent);
  void Use(const std::string& key);
  void WriteIndex() const;

  std::size_t capacity_;
  std::vector<std::string> keys_;  // the most recently used first
};

}  // namespace play
