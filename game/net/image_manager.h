#pragma once

#include <map>
#include <span>
#include <string>
#include <string_view>

#include "engine/content/assets.h"

namespace play {

class Texture;
struct DecodedImage;

/// The downloaded pictures, found by their exact URL. Each is also stored as a file in "Images" in the player's
/// folder, for the next start. Only damaged files are ever removed.
class ImageManager {
 public:
  static ImageManager& Instance();

  /// Finds the files of earlier starts. There may be thousands, so each picture stays in its file until an
  /// ImageDownloader asks for it.
  void Load();
  bool IsCached(const std::string& url) const { return files_.contains(url); }
  Bytes ReadCached(const std::string& url);  // the PNG in its file; empty if there is none
  void DeleteDamagedFile(const std::string& url);

  /// Does nothing if the URL already has a picture. If `png` is empty, it is made from `picture`.
  void Add(const std::string& url, Asset<Texture> picture, std::string png = {});
  bool ContainsKey(std::string_view url) const { return pictures_.contains(url); }
  Asset<Texture> GetTexture(std::string_view url) const;  // null if it isn't there

  /// Returns null if the bytes aren't a PNG or JPEG, or if a side is longer than `maxSide` pixels.
  static Asset<Texture> Decode(std::span<const std::byte> bytes);
  static Asset<Texture> TextureOf(const DecodedImage& picture);
  static constexpr int maxSide = 2048;
  static constexpr int playerPictureSide = 192;  // for players' pictures, which no list draws larger

 private:
  void Save(const std::string& url, const std::string& png);

  std::map<std::string, Asset<Texture>, std::less<>> pictures_;
  std::map<std::string, std::string> files_;  // from URL to file
};

}  // namespace play
