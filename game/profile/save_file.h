#pragma once

#include <string>
#include <string_view>

#include "game/profile/file_util.h"

namespace play {

/// The profile's file in the player's folder: two copies of each save, in five slots that take turns.
struct SaveFile {
  static std::string Load();  // throws as FileUtil::Load does
  static FileUtil::Writing Prepare(std::string_view payload);
  /// The next saves would write over what may still be rescued by hand.
  static void SetAside();
};

}  // namespace play
