#pragma once

#include <cstring>
#include <string>
#include <string_view>

#include "engine/motion/clip.h"

namespace play {

/// Reads a clip from JSON text.
inline Asset<Clip> ParseClip(const std::string& name, std::string_view json) {
  AssetSource source{"motion/" + name + ".json", "", Bytes(json.size())};
  std::memcpy(source.bytes.data(), json.data(), json.size());
  return {Clip::Read(source)};
}

/// A clip that moves "arm" along x.
inline Asset<Clip> MakeClip(const std::string& name, float from, float to, float seconds,
                            const std::string& more = "") {
  return ParseClip(name, "{" + more + R"("tracks": {"arm": {"position.x": [[0, )" + std::to_string(from) + "], [" +
                             std::to_string(seconds) + ", " + std::to_string(to) + "]]}}}");
}

}  // namespace play
