/*
 * Tests the pictures that come from the web: which downloads are accepted, how they are scaled and
 * stored under Images, and how a later start gets them back. ImageDownloader fetches a picture or
 * takes the stored one, ImageManager keeps the files and the decoded textures, and the portrait
 * and the player's head show what is stored. Files written by hand before Load stand for an
 * earlier start, and a fresh ImageManager for the next one.
 */
#include <gtest/gtest.h>

#include <thread>

#include "engine/core/binary.h"
#include "engine/core/delay.h"
#include "engine/core/random.h"
#include "engine/device/files.h"
#include "engine/device/image.h"
#include "engine/device/system_info.h"
#include "engine/draw/texture.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/preview/layout_preview.h"
#include "game/net/image_downloader.h"
#include "game/net/image_manager.h"
#include "game/net/server_manager.h"
#include "game/social/lists/player_head.h"
#include "game/social/lists/portrait.h"
#include "tests/support/stage.h"

namespace play {
namespace {

// Random pixels hardly compress, so the size of a stored file tells how large its picture is.
std::string Png(int width, int height) {
  Image image{width, height, std::vector<std::uint8_t>(static_cast<std::size_t>(width) * height * 4)};
  for (std::uint8_t& each : image.pixels) each = static_cast<std::uint8_t>(random.From(1).UpTo(255));
  return EncodePng(image);
}

/// Whether the download has succeeded after 61 s. Empty if the callback wasn't called.
std::optional<bool> Download(Stage& stage, const std::string& url, int maxSide = ImageManager::maxSide) {
  std::optional<bool> succeeded;
  const auto callback = [&](bool success, const ImageDownloader&) { succeeded = success; };
  CoroutineC::StartCoroutineC(
      ImageDownloader{.url = url, .onDownloadComplete = callback, .maxSide = maxSide}.Download());
  stage.Frames(2);
  // The callback writes to a local variable, so the download has to end before the function
  // returns. After 61 s even the answer that never arrives has passed its limit of 60 s.
  stage.Frame(61);
  return succeeded;
}

TEST(Images, OnlyRealPicturesFromTheWebAreTaken) {
  Stage stage;
  files->Write("own.png", Png(4, 4));
  http->SetAnswer("http://a/good", {.text = Png(150, 100)});
  http->SetAnswer("http://a/placeholder", {.text = Png(8, 8)});
  http->SetAnswer("http://a/wide", {.text = Png(ImageManager::maxSide + 1, 1)});
  http->SetAnswer("http://a/page", {.text = "<html>"});
  http->SetAnswer("http://a/silent", {.text = "", .neverArrives = true});
  for (const char* url :
       {"http://a/placeholder", "http://a/wide", "http://a/page", "http://a/silent", "file:///own.png"})
    EXPECT_EQ(Download(stage, url), false) << url;
  // An empty URL ends without a callback, which isn't the same as a reported failure.
  EXPECT_EQ(Download(stage, ""), std::nullopt);
  EXPECT_TRUE(files->List("Images").empty());

  EXPECT_EQ(Download(stage, "http://a/good"), true);
  EXPECT_EQ(http->calls().back().options.sizeLimit, ImageDownloader::maxBytes);
  EXPECT_EQ(http->calls().back().options.timeLimit, 60);
  ImageManager nextStart;
  nextStart.Load();
  EXPECT_TRUE(std::ranges::equal(ImageManager::Decode(nextStart.ReadCached("http://a/good"))->pixels(),
                                 ImageManager::Instance().GetTexture("http://a/good")->pixels()));
}

// The file holds the URL, the picture's size in bytes and the picture, in this order. ImageManager
// has to read the same layout.
void WriteCached(const char* file, const char* url, const std::string& picture) {
  BinaryWriter writer;
  writer.WriteText(url);
  writer.WriteInt(static_cast<int>(picture.size()));
  writer.WriteBytes(picture);
  files->Write(file, writer.bytes());
}

TEST(Images, APlayersPictureIsScaledDownBeforeItIsStored) {
  Stage stage;
  http->SetAnswer("http://a/", {.text = Png(1000, 500)});
  Download(stage, "http://a/player", ImageManager::playerPictureSide);
  Download(stage, "http://a/cover");
  const auto sizeOf = [](const char* url) { return ImageManager::Instance().GetTexture(url)->size(); };
  // The longer side is brought down to 192, so 1000 x 500 becomes 192 x 96. The cover is within
  // the default limit and keeps its size.
  EXPECT_EQ(sizeOf("http://a/player"), glm::ivec2(192, 96));
  EXPECT_EQ(sizeOf("http://a/cover"), glm::ivec2(1000, 500));
  // 192 x 96 pixels of 4 bytes make 73,728 bytes; with an eighth and 2000 bytes on top the limit
  // is 84,944, far below the 2,000,000 bytes of raw pixels in the original.
  EXPECT_LT(files->ReadBytes("Images/texture2D.1")->size(), 192u * 96 * 4 * 9 / 8 + 2000);
}

TEST(Images, OfEarlierStartsWaitInTheirFilesUntilTheyAreAskedFor) {
  Stage stage;
  WriteCached("Images/texture2D.1", "http://a/old", Png(1024, 1024));
  WriteCached("Images/texture2D.2", "http://a/cover", Png(512, 512));
  ImageManager& pictures = ImageManager::Instance();
  pictures.Load();
  EXPECT_FALSE(pictures.ContainsKey("http://a/old"));

  http->scripted = false;  // so that pictures are decoded on another thread
  systemInfo->network = false;
  for (const auto& [url, side] : {std::pair("http://a/old", 192), {"http://a/cover", 512}}) {
    CoroutineC::StartCoroutineC(ImageDownloader{.url = url, .maxSide = side}.Download());
    // Decoding on another thread takes real time, so each round sleeps for at least 1 ms and then
    // runs a frame in which the coroutine can go on. After 10,000 rounds the test gives up.
    for (int i = 0; i < 10'000 && !pictures.ContainsKey(url); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      stage.Frames();
    }
    ASSERT_TRUE(pictures.ContainsKey(url));
    EXPECT_EQ(pictures.GetTexture(url)->width(), side);
  }
  EXPECT_EQ(files->List("Images").size(), 2u);
}

TEST(Images, APortraitShowsTheOneThatAnEarlierStartHasStored) {
  Stage stage;
  WriteCached("Images/texture2D.1", "http://a/kept", Png(30, 30));
  ImageManager::Instance().Load();
  Portrait& portrait = *Copy(*Load<Template>("ranks/Portrait")->root, &MakeScreenRoot()).Get<Portrait>();
  for (const auto& [url, isShown] : {std::pair("http://a/kept", true), {"http://a/other", false}}) {
    portrait.Show("1", url);
    stage.Frames(3);
    EXPECT_EQ(portrait.picture->enabled(), isShown) << url;
  }
  EXPECT_TRUE(http->calls().empty()) << "only the lists download";
}

TEST(Images, ThePlayersOwnHeadShowsTheStoredOneWithoutANetwork) {
  Stage stage;
  WriteCached("Images/texture2D.1", "http://a/me", Png(30, 30));
  ImageManager::Instance().Load();
  ServerManager::UserID.Set("u42");
  // The head is given no URL: it has to find this one by the user's id.
  ServerManager::storedPictureUrl.For("u42").Set("http://a/me");
  const PlayerHead& head = *Copy(*Load<Template>("kit/PlayerHead")->root, &MakeScreenRoot()).GetBelow<PlayerHead>(true);
  stage.Frames(3);
  EXPECT_TRUE(head.headTexture->enabled());
}

TEST(Images, OfADamagedFileAreDownloadedAgain) {
  Stage stage;
  const std::string good = Png(20, 20);
  std::string changed = good;
  // One bit changes while the length still fits, so the damage shows only in the content. The
  // second file is cut to its first 100 bytes, and the third is a single byte.
  changed[good.size() / 2] ^= 1;
  WriteCached("Images/texture2D.1", "http://a/changed", changed);
  WriteCached("Images/texture2D.2", "http://a/torn", good);
  files->Write("Images/texture2D.2", *files->ReadBytes("Images/texture2D.2", 100));
  files->Write("Images/texture2D.3", "\x7f");
  ImageManager::Instance().Load();
  http->SetAnswer("http://a/", {.text = good});
  for (const char* url : {"http://a/changed", "http://a/torn"}) EXPECT_EQ(Download(stage, url), true) << url;

  ImageManager nextStart;
  nextStart.Load();
  for (const char* url : {"http://a/changed", "http://a/torn"})
    EXPECT_TRUE(ImageManager::Decode(nextStart.ReadCached(url))) << url;
  EXPECT_EQ(files->List("Images").size(), 3u);
}

}  // namespace
}  // namespace play
