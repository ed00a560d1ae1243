/*
 * Turns content files into parsed documents and shares them between threads through one cache with
 * a mutex. ReadDocument looks there first, parses on a miss and stores the result.
 */
#include "engine/content/document.h"

#include <mutex>

#include "engine/content/folder.h"

namespace play {

namespace {

struct Documents {
  std::mutex mutex;
  int version = -1;
  std::unordered_map<std::string, std::shared_ptr<const Document>> byFile;
};
Documents documents;

}  // namespace

std::shared_ptr<const Document> Document::Parse(std::string file, std::string_view text) {
  try {
    Json json = ParseJson(text);
    return std::make_shared<Document>(std::move(file), std::move(json));
  } catch (const JsonError& error) {
    throw std::runtime_error(file + ": " + error.what());
  }
}

std::shared_ptr<const Document> ReadDocument(const std::string& file) {
  {
    const std::lock_guard lock(documents.mutex);
    // A new content version empties the cache on the next request. Documents already handed out
    // live on through their shared pointers.
    if (std::exchange(documents.version, ContentVersion()) != ContentVersion()) documents.byFile.clear();
    if (const auto known = documents.byFile.find(file); known != documents.byFile.end()) return known->second;
  }
  std::shared_ptr<const Document> document = Document::Parse(file, ReadContentText(file));
  const std::lock_guard lock(documents.mutex);
  // Parsing ran without the lock, so another thread may have stored the same file meanwhile.
  // try_emplace then keeps and returns that one.
  return documents.byFile.try_emplace(file, std::move(document)).first->second;
}

void ClearDocumentCache() {
  const std::lock_guard lock(documents.mutex);
  documents.byFile.clear();
}

}  // namespace play
