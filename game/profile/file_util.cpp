#include "game/profile/file_util.h"

#include <algorithm>
#include <filesystem>

#include "engine/core/clock.h"
#include "engine/core/hash.h"
#include "engine/core/text.h"
#include "engine/device/files.h"

namespace play {

namespace {

constexpr int tagLength = 20;

bool WriteCopies(const FileUtil::Place& place, const std::string& bytes) {
  if (place.redundancy <= 0 && place.slots < 1) return files->Write(std::string(place.path), bytes);
  int slot = FileUtil::GetMostRecentSlot(place.path, true);
  bool written = false;
  for (int copy = 0; copy <= place.redundancy; ++copy) {
    slot = slot + 1 < place.slots ? slot + 1 : 0;
    if (files->Write(std::string(place.path) + "." + Text(slot), bytes)) written = true;
  }
  return written;
}

/// Those without a slot go to the end, newest first.
void PutPlainFilesLast(std::vector<std::string>& candidates) {
  const auto plain = std::ranges::stable_partition(
      candidates, [](const std::string& file) { return FileUtil::GetSlotForPath(file) >= 0; });
  std::ranges::stable_sort(plain, std::greater<>(), [](const std::string& file) { return files->WriteTime(file); });
}

}  // namespace

void FileUtil::Save(const Place& place, std::string_view payload, std::string_view secret,
                    const std::optional<Place>& alternate) {
  BinaryWriter writer;
  writer.WriteInt(tagLength);
  writer.WriteBytes(Sha1(std::string(secret) + std::string(payload)));
  writer.WriteInt(static_cast<int>(payload.size()));
  writer.WriteBytes(payload);

  bool written = WriteCopies(place, writer.bytes());
  if (alternate && WriteCopies(*alternate, writer.bytes())) written = true;
  if (!written) throw std::runtime_error("All attempts to write failed");
}

std::string FileUtil::Load(std::string_view path, std::string_view secret, std::string_view alternatePath,
                           bool useLastModifiedPathIfNoSlots) {
  std::vector<std::string> candidates = GetFilesForPath(path);
  if (!alternatePath.empty()) {
    std::ranges::move(GetFilesForPath(alternatePath), std::back_inserter(candidates));
    if (useLastModifiedPathIfNoSlots) PutPlainFilesLast(candidates);
  }
  for (const std::string& candidate : candidates)
    if (std::optional<std::string> payload = TryLoadFile(candidate, secret)) return *std::move(payload);
  if (candidates.empty()) throw NoFile("There is no save file");
  throw std::runtime_error("File is corrupt along with all redundant files");
}

int FileUtil::GetSlotForPath(std::string_view path) {
  const std::size_t point = path.rfind('.');
  if (point == path.npos) return -1;
  const std::string_view digits = path.substr(point + 1);
  if (digits.find_first_not_of("0123456789") != digits.npos) return -1;
  return ParseInt(digits).value_or(-1);
}

std::vector<std::string> FileUtil::GetFilesForPath(std::string_view path) {
  const std::filesystem::path base(path);
  const std::string folder = base.has_parent_path() ? base.parent_path().string() : ".";
  const std::string name = base.filename().string();
  std::vector<std::pair<DateTime, std::string>> found;
  for (const std::string& file : files->List(folder)) {
    const bool isCopy = file.starts_with(name) && GetSlotForPath(file) >= 0;
    if (!isCopy && !EqualInAnyCase(file, name)) continue;
    const std::string whole = folder == "." ? file : folder + "/" + file;
    if (const std::optional<DateTime> time = files->WriteTime(whole)) found.emplace_back(*time, whole);
  }
  std::ranges::stable_sort(found, std::greater<>(), &std::pair<DateTime, std::string>::first);
  std::vector<std::string> newestFirst;
  for (auto& [time, file] : found) newestFirst.push_back(std::move(file));
  return newestFirst;
}

int FileUtil::GetMostRecentSlot(std::string_view path, bool fixTimestamps) {
  const std::vector<std::string> candidates = GetFilesForPath(path);
  if (candidates.empty()) return -1;
  const Span ahead = *files->WriteTime(candidates.front()) - clock.utc();
  if (fixTimestamps && ahead > Span()) {
    // Oldest first, so that the order of the copies holds wherever a kill comes.
    for (auto candidate = candidates.rbegin(); candidate != candidates.rend(); ++candidate)
      files->SetWriteTime(*candidate, *files->WriteTime(*candidate) - ahead - Span::Minutes(1));
  }
  return GetSlotForPath(candidates.front());
}

std::optional<std::string> FileUtil::TryLoadFile(const std::string& path, std::string_view secret) {
  const std::optional<Bytes> bytes = files->ReadBytes(path);
  if (!bytes) return {};
  try {
    BinaryReader reader({reinterpret_cast<const char*>(bytes->data()), bytes->size()});
    const std::string tag = reader.ReadBytes(reader.ReadInt());
    std::string payload = reader.ReadBytes(reader.ReadInt());
    if (tag == Sha1(std::string(secret) + payload)) return payload;
  } catch (const DamagedData&) {  // torn: an older copy serves
  }
  return {};
}

void FileUtil::WriteStringStringDictionary(BinaryWriter& writer, const OrderedMap<std::string, std::string>& map) {
  writer.WriteInt(static_cast<int>(map.size()));
  for (const auto& [key, value] : map) {
    writer.WriteText(key);
    writer.WriteText(value);
  }
}

OrderedMap<std::string, std::string> FileUtil::ReadStringStringDictionary(BinaryReader& reader) {
  OrderedMap<std::string, std::string> map;
  detail::ReadDictionary<std::string>(
      reader, [&] { return reader.ReadText(); },
      [&](const std::string& key, const std::string& value) { map.insert_or_assign(key, value); });
  return map;
}

}  // namespace play
