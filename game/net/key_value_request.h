#pragma once

#include <string>

#include "game/net/reply.h"

namespace play {

// Values that the server stores for each user under a key. A read may name several users, separated by commas. The data
// of the answer has a member for each user, which is `false` if the server has no value.

/// For values that are texts.
struct StringKeyValueRequest {
  static void GetStringData(const std::string& userId, const std::string& key, ResultCallback callback);
  static void UploadStringData(const std::string& userId, const std::string& key, const std::string& value,
                               ResultCallback callback);
};

/// For values that are JSON documents.
struct KeyJsonValueRequest {
  static void GetAllJsonData(const std::string& userId, const std::string& key, ResultCallback callback);
  static void GetJsonData(const std::string& userId, const std::string& key, const std::string& jsonKey,
                          ResultCallback callback);  // only the member `jsonKey`
  static void UploadJsonData(const std::string& userId, const std::string& key, const std::string& json,
                             ResultCallback callback);
};

}  // namespace play
