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

// The format of a file: the picture's address, the length of the PNG, the PNG.
const std::string folder = "Images";
std::string FileName(std::size_t number) { return folder + "/texture2D." + Text(number); }

struct Kept {
  std::string url;
  Bytes png;
};
Kept Read(const std::string& file) {
  const Bytes bytes = files->ReadBytes(file).value_or(Bytes());
  BinaryReader reader({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
  std::string url = reader.ReadText();
  const std::string png = reader.ReadBytes(reader.ReadInt());
  const auto* begin = reinterpret_cast<const std::byte*>(png.data());
  return {std::move(url), Bytes(begin, begin + png.size())};
}

Global<ImageManager> instance;

}  // namespace

ImageManager& ImageManager::Instance() { return *instance; }

void ImageManager::Load() {
  for (const std::string& name : files->List(folder)) try {
      const std::string file = folder + "/" + name;
      const auto [url, png] = Read(file);
      if (url.empty() || ContainsKey(url) || waiting_.contains(url)) continue;
      const glm::ivec2 size = SizeOfPicture(png);
      if (std::max(size.x, size.y) > playersSize) {
        waiting_[url] = file;
        continue;
      }
      const Asset<Texture> picture = Decode(png);
      if (!picture) throw DamagedData("it holds no picture");
      pictures_.emplace(url, picture);
    } catch (const std::runtime_error& damage) {
      LogWarning(Format("{0}/{1} is skipped: {2}", folder, name, damage.what()));
    }
}

Bytes ImageManager::ReadWaiting(const std::string& url) const try {
  const auto found = waiting_.find(url);
  return found == waiting_.end() ? Bytes() : Read(found->second).png;
} catch (const DamagedData&) {
  return {};
}

void ImageManager::Add(const std::string& url, Asset<Texture> picture, std::string png) {
  if (url.empty() || !picture || !pictures_.emplace(url, picture).second || waiting_.contains(url)) return;
  if (png.empty()) {
    const auto* pixels = reinterpret_cast<const std::uint8_t*>(picture->pixels().data());
    png = PngBytes({picture->width(), picture->height(), {pixels, pixels + picture->pixels().size_bytes()}});
  }
  Save(url, png);
}

void ImageManager::Save(const std::string& url, const std::string& png) const {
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
    return TextureOf(DecodePicture(bytes, largestSize));
  } catch (const std::runtime_error&) {
    return nullptr;
  }
}

Asset<Texture> ImageManager::TextureOf(const DecodedPicture& decoded) {
  const Asset<Texture> picture = Texture::Make(decoded.size.x, decoded.size.y);
  std::memcpy(picture->pixels().data(), decoded.pixels.data(), decoded.pixels.size());
  picture->Apply();
  return picture;
}

}  // namespace play
