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
  std::string png;  // the bytes to store in a file; empty if the picture comes from its file
};
Made Make(const Bytes& bytes, int longestSide, bool isKept) {
  static std::mutex oneAtATime;  // or the pixels of many pictures would fill the memory
  const std::lock_guard lock(oneAtATime);
  Made made{DecodePicture(bytes, ImageManager::largestSize), {}};
  ShrinkTo(longestSide, made.picture);
  if (!isKept) made.png = PngBytes({made.picture.size.x, made.picture.size.y, made.picture.pixels});
  return made;
}

/// Makes the picture on another thread: a large one takes longer than many frames, and fifty may arrive at once.
std::future<Made> BeginToMake(Bytes bytes, int longestSide, bool isKept) {
  const bool atOnce = http->steady || http->scripted;  // so that stories and tests run the same way each time
  return std::async(atOnce ? std::launch::deferred : std::launch::async, Make, std::move(bytes), longestSide, isKept);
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
  Bytes bytes = ImageManager::Instance().ReadKept(loader.url);
  const bool isKept = !bytes.empty();
  if (!isKept && IsOnTheWeb(loader.url)) {
    const HttpRequest request = http->Get(loader.url, {.sizeLimit = ImageDownloader::mostBytes});
    const double end = clock.realTime + loader.timeout;
    while (!request.done() && (loader.timeout <= 0 || clock.realTime < end)) co_await NextFrame();
    if (request.succeeded()) bytes = request.bytes();
  } else {
    co_await NextFrame();  // so that the callback never runs inside the caller's own call
  }
  if (!bytes.empty()) {
    std::future<Made> work = BeginToMake(std::move(bytes), loader.longestSide, isKept);
    while (work.wait_for(std::chrono::seconds(0)) == std::future_status::timeout) co_await NextFrame();
    loader.image = Take(loader.url, std::move(work));
  }
  if (isKept && !loader.image) {
    ImageManager::Instance().ForgetDamagedFile(loader.url);
    co_await Fetch(std::move(loader));  // from the web this time
    co_return;
  }
  if (loader.onDownloadComplete) loader.onDownloadComplete(static_cast<bool>(loader.image), loader);
}

}  // namespace

Routine ImageDownloader::Download() const { return Fetch(*this); }

}  // namespace play
