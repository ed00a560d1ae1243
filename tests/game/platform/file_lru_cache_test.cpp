#include "game/platform/file_lru_cache.h"

#include <gtest/gtest.h>

#include "engine/core/hash.h"
#include "tests/support/stage.h"

namespace play {
namespace {

TEST(FileLRUCache, DeletesWhatWasUnusedForLongestEvenAfterARestart) {
  Stage stage;
  http->SetAnswer("http://a/", {.text = std::string(1001, 'x')});
  http->SetAnswer("http://a/short", {.text = std::string(1000, 'x')});
  const auto fetch = [&](FileLRUCache& cache, const char* url) {
    bool got = false;
    cache.DownloadFile(url, [&](const std::string&, const HttpRequest* request) { got = request; });
    stage.Seconds(1.5);
    return got;
  };
  FileLRUCache cache(2);
  EXPECT_FALSE(fetch(cache, "http://a/short"));
  for (const char* url : {"http://a/1", "http://a/2", "http://a/1"}) EXPECT_TRUE(fetch(cache, url));
  EXPECT_EQ(http->calls().size(), 3u);

  FileLRUCache nextStart(2);
  fetch(nextStart, "http://a/3");
  EXPECT_TRUE(nextStart.FileDownloaded("http://a/1"));
  EXPECT_FALSE(nextStart.FileDownloaded("http://a/2"));
  EXPECT_EQ(nextStart.get(Md5Hex("http://a/1")), "filecache/" + Md5Hex("http://a/1"));
  EXPECT_EQ(nextStart.get(Md5Hex("http://a/2")), "");
}

}  // namespace
}  // namespace play
