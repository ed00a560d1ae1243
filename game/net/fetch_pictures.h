#pragma once

#include <string>
#include <vector>

namespace play {

/// Loads players' pictures into ImageManager: from the files of earlier starts, or else from the web. Begins with one
/// picture each frame, and skips pictures that are already there or on their way.
void FetchMissingPictures(const std::vector<std::string>& urls);
/// Loads a picture into ImageManager only if an earlier start has stored it, so this needs no network.
void FetchCachedPicture(const std::string& url);

}  // namespace play
