#pragma once

#include <map>
#include <span>
#include <string>
#include <string_view>

#include "engine/content/assets.h"

namespace play {

class Texture;
struct DecodedPicture;

/// The downloaded pictures by their exact address. Each also lies in a file of "Images" in the player's folder, for the
/// next start. Nothing is ever removed.
class ImageManager {
 public:
  static ImageManager& Instance();

  /// Reads the files; damaged ones are skipped. Pictures that are larger than a player's wait in theirs until an
  /// ImageDownloader asks for them.
  void Load();
  Bytes ReadWaiting(const std::string& url) const;                   // as PNG; none when it isn't one of these
  void StopWaiting(const std::string& url) { waiting_.erase(url); }  // its file is damaged

  /// The first picture of an address stays. The PNG is made from it unless it comes with it.
  void Add(const std::string& url, Asset<Texture> picture, std::string png = {});
  bool ContainsKey(std::string_view url) const { return pictures_.contains(url); }
  Asset<Texture> GetTexture(std::string_view url) const;  // none when it isn't there

  /// None for what is no PNG or JPEG, or larger than `largestSize` pixels on a side.
  static Asset<Texture> Decode(std::span<const std::byte> bytes);
  static Asset<Texture> TextureOf(const DecodedPicture& picture);
  static constexpr int largestSize = 2048;
  static constexpr int playersSize = 192;  // of a player's picture, which no list draws larger

 private:
  void Save(const std::string& url, const std::string& png) const;

  std::map<std::string, Asset<Texture>, std::less<>> pictures_;
  std::map<std::string, std::string> waiting_;  // by address, the file
};

}  // namespace play
