#pragma once

#include <string>
#include <vector>

namespace play {

/// Downloads players' pictures into ImageManager, and starts one download each frame. Skips pictures that are already
/// there or being downloaded.
void FetchMissingPictures(const std::vector<std::string>& urls);

}  // namespace play
