#include "game/net/image_downloader.h"

#include <chrono>
#include <future>
#include <mutex>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/device/http.h"
#include "engine/device/snapshot.h"
#include "engine/draw/picture_file.h"
#include "engine/draw/texture.h"

namespace play {

namespace {

bool IsOnTheWeb(const std::string& url) {
  const std::string lower = Lower(url);
  return lower.starts_with("http://") || lower.starts_with("https://");
}

struct Made {
  DecodedPicture picture;
  std::string png;
};

/// Decodes the picture on another thread: a large one takes longer than many frames, and fifty may arrive at once.
std::future<Made> Make(Bytes bytes, int longestSide) {
  const bool atOnce = http->steady || http->scripted;  // so that stories and tests run the same way each time
  return std::async(atOnce ? std::launch::deferred : std::launch::async, [bytes = std::move(bytes), longestSide] {
    static std::mutex oneAtATime;  // many decoded pictures at once would fill the memory
    const std::lock_guard lock(oneAtATime);
    DecodedPicture picture = DecodePicture(bytes, ImageManager::largestSize);
    ShrinkTo(longestSide, picture);
    std::string png = PngBytes({picture.size.x, picture.size.y, picture.pixels});
    return Made{std::move(picture), std::move(png)};
  });
}

Asset<Texture> Take(const std::string& url, std::future<Made> work) try {
  const Made made = work.get();
  if (made.picture.size == glm::ivec2(8, 8)) return nullptr;  // means that the real picture is missing
  ImageManager& pictures = ImageManager::Instance();
  pictures.Add(url, ImageManager::TextureOf(made.picture), made.png);
  return pictures.GetTexture(url);
} catch (const std::runtime_error&) {
  return nullptr;
}

Routine Fetch(ImageDownloader loader) {
  if (loader.url.empty()) co_return;
  Bytes bytes = ImageManager::Instance().ReadWaiting(loader.url);
  if (bytes.empty() && IsOnTheWeb(loader.url)) {
    const HttpRequest request = http->Get(loader.url, {.sizeLimit = ImageDownloader::mostBytes});
    const double end = clock.realTime + loader.timeout;
    while (!request.done() && (loader.timeout <= 0 || clock.realTime < end)) co_await NextFrame();
    if (request.succeeded()) bytes = request.bytes();
  } else {
    co_await NextFrame();  // so that the callback never runs inside the caller's own call
  }
  if (!bytes.empty()) {
    std::future<Made> work = Make(std::move(bytes), loader.longestSide);
    while (work.wait_for(std::chrono::seconds(0)) == std::future_status::timeout) co_await NextFrame();
    loader.image = Take(loader.url, std::move(work));
    if (!loader.image) ImageManager::Instance().StopWaiting(loader.url);
  }
  if (loader.onDownloadComplete) loader.onDownloadComplete(static_cast<bool>(loader.image), loader);
}

}  // namespace

Routine ImageDownloader::Download() const { return Fetch(*this); }

}  // namespace play
