#pragma once

#include <cstring>
#include <string>
#include <string_view>

#include "engine/motion/clip.h"

namespace play {

inline Asset<Clip> ClipOf(const std::string& name, std::string_view json) {
  AssetSource source{"motion/" + name + ".json", "", Bytes(json.size())};
  std::memcpy(source.bytes.data(), json.data(), json.size());
  return {Clip::Read(source)};
}

/// Moves "arm" along x.
inline Asset<Clip> Move(const std::string& name, float from, float to, float seconds, const std::string& more = "") {
  return ClipOf(name, "{" + more + R"("tracks": {"arm": {"position.x": [[0, )" + std::to_string(from) + "], [" +
                          std::to_string(seconds) + ", " + std::to_string(to) + "]]}}}");
}

}  // namespace play
