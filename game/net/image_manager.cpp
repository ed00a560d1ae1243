/*
 * Keeps pictures under their URLs in two maps: textures in memory, and the names of the files with
 * their PNGs. Load fills only the second map; a picture enters the first through Add, which also
 * writes a file if the URL has none. Each file begins with its URL, so the index is rebuilt from
 * the files alone. Load has to run before the first Add, or a stored URL would be unknown and get
 * a second file.
 */
#include "game/net/image_manager.h"

#include <cstring>

#include "engine/core/binary.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/files.h"
#include "engine/device/image.h"
#include "engine/draw/image_file.h"
#include "engine/draw/texture.h"

namespace play {

namespace {

// The format of a file: the picture's URL, the length of the PNG, the PNG.
const std::string folder = "Images";
std::string FileName(std::size_t number) { return folder + "/texture2D." + ToString(number); }

std::string_view AsText(const Bytes& bytes) { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }

std::string ReadUrl(const std::string& file) {
  // The URL comes first in the file, so the index is built without loading the PNGs behind it.
  constexpr std::size_t maxBytes = 8192;
  const Bytes beginning = files->ReadBytes(file, maxBytes).value_or(Bytes());
  return BinaryReader(AsText(beginning)).ReadText();
}

Bytes ReadPng(const std::string& file) {
  const Bytes bytes = files->ReadBytes(file).value_or(Bytes());
  BinaryReader reader(AsText(bytes));
  // The text isn't needed here, but reading it moves the reader past the URL to the length.
  reader.ReadText();
  const std::string png = reader.ReadBytes(reader.ReadInt());
  const auto* begin = reinterpret_cast<const std::byte*>(png.data());
  return {begin, begin + png.size()};
}

Global<ImageManager> instance;

}  // namespace

ImageManager& ImageManager::Instance() { return *instance; }

void ImageManager::Load() {
  for (const std::string& name : files->List(folder)) try {
      const std::string file = folder + "/" + name;
      // If two files have the same URL, the first one listed stays, as emplace replaces nothing.
      files_.emplace(ReadUrl(file), file);
    } catch (const DamagedData& damage) {
      LogWarning(Format("{0}/{1} is skipped: {2}", folder, name, damage.what()));
    }
}

Bytes ImageManager::ReadCached(const std::string& url) try {
  const auto found = files_.find(url);
  return found == files_.end() ? Bytes() : ReadPng(found->second);
} catch (const DamagedData&) {
  DeleteDamagedFile(url);
  return {};
}

void ImageManager::DeleteDamagedFile(const std::string& url) {
  // Without its entry, the URL can get a new file from a later Add.
  const auto file = files_.extract(url);
  if (file) files->Delete(file.mapped());
}

void ImageManager::Add(const std::string& url, Asset<Texture> picture, std::string png) {
  // The order matters: emplace puts the picture into memory before files_ is searched. A picture
  // that came from its own file is thus kept, but not written again.
  if (url.empty() || !picture || !pictures_.emplace(url, picture).second || files_.contains(url)) return;
  if (png.empty()) {
    const auto* pixels = reinterpret_cast<const std::uint8_t*>(picture->pixels().data());
    png = EncodePng({picture->width(), picture->height(), {pixels, pixels + picture->pixels().size_bytes()}});
  }
  Save(url, png);
}

void ImageManager::Save(const std::string& url, const std::string& png) {
  BinaryWriter writer;
  writer.WriteText(url);
  writer.WriteInt(static_cast<int>(png.size()));
  writer.WriteBytes(png);

  // Deleted files leave gaps, so the count may lead to a taken number: with files 1, 2 and 4, the
  // search begins at 4 and ends at 5.
  std::size_t number = files_.size() + 1;
  while (files->Exists(FileName(number))) ++number;
  if (files->Write(FileName(number), writer.bytes())) files_[url] = FileName(number);
}

Asset<Texture> ImageManager::GetTexture(std::string_view url) const {
  const auto found = pictures_.find(url);
  return found == pictures_.end() ? nullptr : found->second;
}

Asset<Texture> ImageManager::Decode(std::span<const std::byte> bytes) {
  try {
    return TextureOf(DecodeImage(bytes, maxSide));
  } catch (const std::runtime_error&) {
    return nullptr;
  }
}

Asset<Texture> ImageManager::TextureOf(const DecodedImage& decoded) {
  const Asset<Texture> picture = Texture::Make(decoded.size.x, decoded.size.y);
  std::memcpy(picture->pixels().data(), decoded.pixels.data(), decoded.pixels.size());
  picture->Apply();
  return picture;
}

}  // namespace play
