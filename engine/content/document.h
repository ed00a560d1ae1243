#pragma once

#include <memory>
#include <nlohmann/json.hpp>
#include <string>

#include "engine/content/json.h"

namespace play {

/// A parsed JSON file below content/. Only .cpp files of engine/content see this.
struct Document {
  std::string file;
  Json json;
  static std::shared_ptr<const Document> Parse(std::string file, std::string_view text);  // throws std::runtime_error
};

/// Reads it once and keeps it until ForgetDocuments; on every thread. Throws std::runtime_error with file and line.
std::shared_ptr<const Document> ReadDocument(const std::string& file);
void ForgetDocuments();

}  // namespace play
