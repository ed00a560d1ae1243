#pragma once

#include <memory>
#include <nlohmann/json.hpp>
#include <string>

#include "engine/content/json.h"

namespace play {

/// A parsed JSON file below content/. This header includes the whole JSON library, so include it in few places.
struct Document {
  std::string file;
  Json json;
  static std::shared_ptr<const Document> Parse(std::string file, std::string_view text);  // throws std::runtime_error
};

/// The first call reads the file. Later calls return the same document, until ClearDocumentCache or a new
/// ContentVersion. Any thread may call this. Throws std::runtime_error with the file and the line.
std::shared_ptr<const Document> ReadDocument(const std::string& file);
void ClearDocumentCache();

}  // namespace play
