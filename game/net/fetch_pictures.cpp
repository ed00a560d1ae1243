/*
 * Starts the downloads of players' pictures one frame apart, and remembers in `pendingUrls` which
 * are under way so that overlapping calls don't load a picture twice. The completion callback
 * removes a URL whatever its result, which lets a later call try again.
 */
#include "game/net/fetch_pictures.h"

#include <set>

#include "engine/core/delay.h"
#include "engine/core/global.h"
#include "game/net/image_downloader.h"

namespace play {

namespace {

Global<std::set<std::string>> pendingUrls;

Routine DownloadImages(std::vector<std::string> urls) {
  const auto done = [](bool, const ImageDownloader& loader) { pendingUrls->erase(loader.url); };
  for (const std::string& url : urls) {
    CoroutineC::StartCoroutineC(
        ImageDownloader{.url = url, .onDownloadComplete = done, .maxSide = ImageManager::playerPictureSide}.Download());
    co_await NextFrame();
  }
}

}  // namespace

void FetchMissingPictures(const std::vector<std::string>& urls) {
  std::vector<std::string> missing;
  // The insertion comes last, so only URLs that will be downloaded enter the set. It also drops
  // repeats within `urls`.
  for (const std::string& url : urls)
    if (!url.empty() && !ImageManager::Instance().ContainsKey(url) && pendingUrls->insert(url).second)
      missing.push_back(url);
  if (!missing.empty()) CoroutineC::StartCoroutineC(DownloadImages(std::move(missing)));
}

void FetchCachedPicture(const std::string& url) {
  if (ImageManager::Instance().IsCached(url)) FetchMissingPictures({url});
}

}  // namespace play
