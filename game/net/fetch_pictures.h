#pragma once

#include <string>
#include <vector>

namespace play {

/// Downloads those of the players' pictures into ImageManager that are neither there nor on their way, starting one
/// each frame.
void FetchMissingPictures(const std::vector<std::string>& urls);

}  // namespace play
