#include "game/net/image_downloader.h"

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/device/http.h"
#include "engine/draw/texture.h"
#include "game/net/image_manager.h"

namespace play {

namespace {

bool IsOnTheWeb(const std::string& url) {
  const std::string lower = Lower(url);
  return lower.starts_with("http://") || lower.starts_with("https://");
}

Asset<Texture> PictureOf(const HttpRequest& request) {
  if (!request.succeeded()) return nullptr;
  const Asset<Texture> picture = ImageManager::Decode(request.bytes());
  const bool placeholder = picture && picture->size() == glm::ivec2(8, 8);  // stands for a picture that is missing
  return placeholder ? nullptr : picture;
}

Routine Fetch(ImageDownloader loader) {
  if (loader.url.empty()) co_return;
  if (IsOnTheWeb(loader.url)) {
    const HttpRequest request = http->Get(loader.url, {.sizeLimit = ImageDownloader::mostBytes});
    const double end = clock.realTime + loader.timeout;
    while (!request.done() && (loader.timeout <= 0 || clock.realTime < end)) co_await NextFrame();
    loader.image = PictureOf(request);
    ImageManager::Instance().Add(loader.url, loader.image);
  } else {
    co_await NextFrame();  // like any other failure, never inside the caller's own call
  }
  if (loader.onDownloadComplete) loader.onDownloadComplete(static_cast<bool>(loader.image), loader);
}

}  // namespace

Routine ImageDownloader::Download() const { return Fetch(*this); }

}  // namespace play
