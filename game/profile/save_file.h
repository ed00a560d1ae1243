#pragma once

#include <string>
#include <string_view>

#include "game/profile/file_util.h"

namespace play {

/// The profile's files in the player's folder. Each save writes two copies, into the next two of five slots.
struct SaveFile {
  static std::string Load();  // throws the same exceptions as FileUtil::Load
  static FileUtil::PreparedSave Prepare(std::string_view payload);
  /// Moves damaged files to another folder. The next saves would overwrite them, and somebody may still be able to
  /// repair them.
  static void SetAside();
};

}  // namespace play
