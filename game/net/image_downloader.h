#pragma once

#include <any>
#include <functional>
#include <string>

#include "engine/content/assets.h"
#include "engine/core/routine.h"
#include "game/net/image_manager.h"

namespace play {

class Texture;

/// Fetches one picture into ImageManager: from the file of an earlier start, or from the web. Addresses come from other
/// players' records, so only http: and https: are asked, and only so many bytes and pixels are taken. It is decoded
/// beside the frames.
///   Start(ImageDownloader{.url = row.pictureUrl, .onDownloadComplete = Tied(this, &RankList::OnPicture)}.Download());
struct ImageDownloader {
  static constexpr std::size_t mostBytes = 4 << 20;

  std::string url;
  std::function<void(bool success, const ImageDownloader& loader)> onDownloadComplete;  // not for an empty address
  float timeout = 60;                                                                   // seconds of real time; 0: none
  int longestSide = ImageManager::largestSize;                                          // it is made smaller to that
  std::any cookie;       // the caller's, such as the index of a row
  Asset<Texture> image;  // after a success

  Routine Download() const;  // works on a copy, so the downloader may be gone at once
};

}  // namespace play
