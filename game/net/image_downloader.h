#pragma once

#include <any>
#include <functional>
#include <string>

#include "engine/content/assets.h"
#include "engine/core/routine.h"
#include "game/net/image_manager.h"

namespace play {

class Texture;

/// Fetches one picture into ImageManager, from a file of an earlier session or from the web. The URLs come from other
/// players' records, so only http: and https: are allowed, and the size is limited in bytes and in pixels. The
/// picture is decoded in the background.
///   Start(ImageDownloader{.url = url, .onDownloadComplete = WeakCallback(this, &RankList::OnPicture)}.Download());
struct ImageDownloader {
  static constexpr std::size_t maxBytes = 4 << 20;

  std::string url;
  std::function<void(bool success, const ImageDownloader& loader)> onDownloadComplete;  // not called if `url` is empty
  float timeout = 60;                   // seconds of real time; 0: no limit
  int maxSide = ImageManager::maxSide;  // in pixels; a larger picture is scaled down
  std::any cookie;                      // for the caller's own data, such as the index of a row
  Asset<Texture> image;                 // set after a success

  Routine Download() const;  // works on a copy, so this object may be destroyed at once
};

}  // namespace play
