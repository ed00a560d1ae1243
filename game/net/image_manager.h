#pragma once

#include <map>
#include <span>
#include <string>
#include <string_view>

#include "engine/content/assets.h"

namespace play {

class Texture;
struct DecodedPicture;

/// The downloaded pictures, found by their exact address. Each is also stored as a file in "Images" in the player's
/// folder, for the next start. Nothing is ever removed.
class ImageManager {
 public:
  static ImageManager& Instance();

  /// Reads the files, and skips damaged ones. Pictures larger than `playersSize` stay in their files until an
  /// ImageDownloader needs them.
  void Load();
  Bytes ReadWaiting(const std::string& url) const;  // the PNG of such a picture; empty for any other address
  void StopWaiting(const std::string& url) { waiting_.erase(url); }  // call it if the file is damaged

  /// Does nothing if the address already has a picture. If `png` is empty, it is made from `picture`.
  void Add(const std::string& url, Asset<Texture> picture, std::string png = {});
  bool ContainsKey(std::string_view url) const { return pictures_.contains(url); }
  Asset<Texture> GetTexture(std::string_view url) const;  // null if it isn't there

  /// Returns null if the bytes aren't a PNG or JPEG, or if a side is longer than `largestSize` pixels.
  static Asset<Texture> Decode(std::span<const std::byte> bytes);
  static Asset<Texture> TextureOf(const DecodedPicture& picture);
  static constexpr int largestSize = 2048;
  static constexpr int playersSize = 192;  // for players' pictures, which no list draws larger

 private:
  void Save(const std::string& url, const std::string& png) const;

  std::map<std::string, Asset<Texture>, std::less<>> pictures_;
  std::map<std::string, std::string> waiting_;  // from address to file
};

}  // namespace play
