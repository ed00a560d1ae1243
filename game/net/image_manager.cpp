#include "game/net/image_manager.h"

#include <cstring>

#include "engine/core/binary.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/files.h"
#include "engine/device/snapshot.h"
#include "engine/draw/picture_file.h"
#include "engine/draw/texture.h"

namespace play {

namespace {

// A file holds the address as a text, the length of the picture and the picture as PNG.
const std::string folder = "Images";
std::string FileName(std::size_t number) { return folder + "/texture2D." + Text(number); }

Global<ImageManager> instance;

}  // namespace

ImageManager& ImageManager::Instance() { return *instance; }

void ImageManager::Load() {
  for (const std::string& name : files->List(folder)) try {
      const Bytes bytes = files->ReadBytes(folder + "/" + name).value_or(Bytes());
      BinaryReader reader({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
      const std::string url = reader.ReadText();
      if (url.empty() || ContainsKey(url)) continue;
      const std::string png = reader.ReadBytes(reader.ReadInt());
      const Asset<Texture> picture = Decode(std::as_bytes(std::span(png)));
      if (!picture) throw DamagedData("it holds no picture");
      pictures_.emplace(url, picture);
    } catch (const DamagedData& damage) {
      LogWarning(Format("{0}/{1} is skipped: {2}", folder, name, damage.what()));
    }
}

void ImageManager::Add(const std::string& url, Asset<Texture> picture) {
  if (!url.empty() && picture && pictures_.emplace(url, picture).second) Save(url, *picture);
}

void ImageManager::Save(const std::string& url, Texture& picture) const {
  const auto* pixels = reinterpret_cast<const std::uint8_t*>(picture.pixels().data());
  const std::string png =
      PngBytes({picture.width(), picture.height(), {pixels, pixels + picture.pixels().size_bytes()}});
  BinaryWriter writer;
  writer.WriteText(url);
  writer.WriteInt(static_cast<int>(png.size()));
  writer.WriteBytes(png);

  std::size_t number = pictures_.size();
  while (files->Exists(FileName(number))) ++number;
  files->Write(FileName(number), writer.bytes());
}

Asset<Texture> ImageManager::GetTexture(std::string_view url) const {
  const auto found = pictures_.find(url);
  return found == pictures_.end() ? nullptr : found->second;
}

Asset<Texture> ImageManager::Decode(std::span<const std::byte> bytes) {
  try {
    const DecodedPicture decoded = DecodePicture(bytes, largestSize);
    const Asset<Texture> picture = Texture::Make(decoded.size.x, decoded.size.y);
    std::memcpy(picture->pixels().data(), decoded.pixels.data(), decoded.pixels.size());
    picture->Apply();
    return picture;
  } catch (const std::runtime_error&) {
    return nullptr;
  }
}

}  // namespace play
