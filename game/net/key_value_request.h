#pragma once

#include <string>

#include "game/net/reply.h"

namespace play {

// What the server keeps for each user under a key. A read may name several users, joined by commas; its data has a
// member for each, which is `false` when the server holds nothing.

/// Texts.
struct StringKeyValueRequest {
  static void GetStringData(const std::string& userId, const std::string& key, OnAnswer callback);
  static void UploadStringData(const std::string& userId, const std::string& key, const std::string& value,
                               OnAnswer callback);
};

/// JSON documents.
struct KeyJsonValueRequest {
  static void GetAllJsonData(const std::string& userId, const std::string& key, OnAnswer callback);
  static void GetJsonData(const std::string& userId, const std::string& key, const std::string& jsonKey,
                          OnAnswer callback);  // one member
  static void UploadJsonData(const std::string& userId, const std::string& key, const std::string& json,
                             OnAnswer callback);
};

}  // namespace play
