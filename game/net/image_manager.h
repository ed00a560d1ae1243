#pragma once

#include <map>
#include <span>
#include <string>
#include <string_view>

#include "engine/content/assets.h"

namespace play {

class Texture;

/// The downloaded pictures by their exact address. Each also lies in a file of "Images" in the player's folder, for the
/// next start. Nothing is ever removed.
class ImageManager {
 public:
  static ImageManager& Instance();

  void Load();                                               // reads the files; damaged ones are skipped
  void Add(const std::string& url, Asset<Texture> picture);  // the first picture of an address stays
  bool ContainsKey(std::string_view url) const { return pictures_.contains(url); }
  Asset<Texture> GetTexture(std::string_view url) const;  // none when it isn't there

  /// None for what is no PNG or JPEG, or larger than `largestSize` pixels on a side.
  static Asset<Texture> Decode(std::span<const std::byte> bytes);
  static constexpr int largestSize = 2048;

 private:
  void Save(const std::string& url, Texture& picture) const;

  std::map<std::string, Asset<Texture>, std::less<>> pictures_;
};

}  // namespace play
