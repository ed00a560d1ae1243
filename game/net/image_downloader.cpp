#include "game/net/image_downloader.h"

#include <chrono>
#include <future>
#include <mutex>

#include "engine/core/text.h"
#include "engine/device/http.h"
#include "engine/device/image.h"
#include "engine/draw/image_file.h"
#include "engine/draw/texture.h"

namespace play {

namespace {

bool IsOnTheWeb(const std::string& url) {
  const std::string lower = ToLower(url);
  return lower.starts_with("http://") || lower.starts_with("https://");
}

struct LoadedPicture {
  DecodedImage image;
  std::string png;  // the bytes to store in a file; empty if the picture comes from its file
};
LoadedPicture Decode(const Bytes& bytes, int maxSide, bool isCached) {
  static std::mutex oneAtATime;  // or the pixels of many pictures would fill the memory
  const std::lock_guard lock(oneAtATime);
  LoadedPicture picture{DecodeImage(bytes, ImageManager::maxSide), {}};
  ShrinkTo(maxSide, picture.image);
  if (!isCached) picture.png = EncodePng({picture.image.size.x, picture.image.size.y, picture.image.pixels});
  return picture;
}

/// Decodes the picture on another thread: a large one takes many frames, and fifty may arrive at once.
std::future<LoadedPicture> DecodeInBackground(Bytes bytes, int maxSide, bool isCached) {
  const bool atOnce = http->synchronous || http->scripted;  // so that stories and tests run the same way each time
  return std::async(atOnce ? std::launch::deferred : std::launch::async, Decode, std::move(bytes), maxSide, isCached);
}

/// Adds the decoded picture to ImageManager, and returns its texture. Returns null if there is no usable picture.
Asset<Texture> AddToManager(const std::string& url, std::future<LoadedPicture> work) try {
  const LoadedPicture picture = work.get();
  if (picture.image.size == glm::ivec2(8, 8)) return nullptr;  // means that the real picture is missing
  ImageManager& manager = ImageManager::Instance();
  manager.Add(url, ImageManager::TextureOf(picture.image), picture.png);
  return manager.GetTexture(url);
} catch (const std::runtime_error&) {
  return nullptr;
}

Routine Fetch(ImageDownloader loader) {
  if (loader.url.empty()) co_return;
  Bytes bytes = ImageManager::Instance().ReadCached(loader.url);
  const bool isCached = !bytes.empty();
  if (!isCached && IsOnTheWeb(loader.url)) {
    const HttpRequest request =
        http->Get(loader.url, {.timeLimit = loader.timeout, .sizeLimit = ImageDownloader::maxBytes});
    co_await request;
    if (request.succeeded()) bytes = request.bytes();
  } else {
    co_await NextFrame();  // so that the callback never runs inside the caller's own call
  }
  if (!bytes.empty()) {
    std::future<LoadedPicture> work = DecodeInBackground(std::move(bytes), loader.maxSide, isCached);
    while (work.wait_for(std::chrono::seconds(0)) == std::future_status::timeout) co_await NextFrame();
    loader.image = AddToManager(loader.url, std::move(work));
  }
  if (isCached && !loader.image) {
    ImageManager::Instance().DeleteDamagedFile(loader.url);
    co_await Fetch(std::move(loader));  // from the web this time
    co_return;
  }
  if (loader.onDownloadComplete) loader.onDownloadComplete(static_cast<bool>(loader.image), loader);
}

}  // namespace

Routine ImageDownloader::Download() const { return Fetch(*this); }

}  // namespace play
