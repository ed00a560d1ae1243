#include "game/profile/file_util.h"

#include <algorithm>
#include <filesystem>

#include "engine/core/clock.h"
#include "engine/core/hash.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/device/disk.h"
#include "engine/device/files.h"

namespace play {

namespace {

constexpr int tagLength = 20;
/// Comes after the payload and before the number of the save; the tag covers all three. Old versions of the game, which
/// don't know the number, stop reading at the end of the payload.
constexpr std::string_view numberMark = "save number:";
constexpr std::size_t numberSize = numberMark.size() + sizeof(std::int32_t);

bool HasNumber(std::string_view bytes) {
  return bytes.size() >= numberSize && bytes.substr(bytes.size() - numberSize).starts_with(numberMark);
}

struct SlotFile {
  std::string path;
  DateTime time;
  int number = 0;  // of the save; 0: written by an old version of the game, or unreadable
};

SlotFile Examine(const std::string& path) {
  SlotFile copy{path, files->WriteTime(path).value_or(DateTime())};
  try {
    const std::string bytes = ReadFile(files->Resolve(path)).value_or("");
    if (HasNumber(bytes)) copy.number = BinaryReader(std::string_view(bytes).substr(bytes.size() - 4)).ReadInt();
  } catch (const DiskError&) {  // loading the copy will report the error
  }
  return copy;
}

/// All copies, newest first. Two copies are compared by the number of their save, or by time if either has none.
std::vector<SlotFile> CopiesOf(std::string_view path) {
  const std::filesystem::path base(path);
  const std::string folder = base.has_parent_path() ? base.parent_path().string() : ".", name = base.filename();
  std::vector<SlotFile> numbered, others;
  for (const std::string& file : ListFiles(files->Resolve(folder))) {
    const bool hasSlot = file.starts_with(name) && FileUtil::GetSlotForPath(file) >= 0;
    if (!hasSlot && !EqualIgnoringCase(file, name)) continue;
    const SlotFile copy = Examine(folder == "." ? file : folder + "/" + file);
    (copy.number > 0 ? numbered : others).push_back(copy);
  }
  const auto isLater = [](const SlotFile& a, const SlotFile& b) { return a.time > b.time; };
  std::ranges::stable_sort(others, isLater);
  std::ranges::stable_sort(numbered, [&](const SlotFile& a, const SlotFile& b) {
    return a.number == b.number ? isLater(a, b) : a.number > b.number;
  });

  std::vector<SlotFile> newestFirst;
  auto other = others.begin();
  for (const SlotFile& copy : numbered) {
    for (; other != others.end() && isLater(*other, copy); ++other) newestFirst.push_back(*other);
    newestFirst.push_back(copy);
  }
  newestFirst.insert(newestFirst.end(), other, others.end());
  return newestFirst;
}

/// If the newest copy's time is in the future, because the clock was set back, moves all times back. Otherwise that
/// copy would stay the newest wherever copies are compared by time.
void BringIntoThePast(std::vector<SlotFile> copies) {
  // Oldest first, so that the copies keep their order even if the game is killed halfway.
  std::ranges::stable_sort(copies, std::less<>(), &SlotFile::time);
  const Duration ahead = copies.back().time - clock.utc();
  if (ahead <= Duration()) return;
  for (const SlotFile& copy : copies) files->SetWriteTime(copy.path, copy.time - ahead - Duration::Minutes(1));
}

int MostRecentSlot(const std::vector<SlotFile>& copies, bool fixTimestamps) {
  if (copies.empty()) return -1;
  if (fixTimestamps) BringIntoThePast(copies);
  return FileUtil::GetSlotForPath(copies.front().path);
}

/// Moves the files without a slot number to the end, newest first.
void PutPlainFilesLast(std::vector<std::string>& candidates) {
  const auto plain = std::ranges::stable_partition(
      candidates, [](const std::string& file) { return FileUtil::GetSlotForPath(file) >= 0; });
  std::ranges::stable_sort(plain, std::greater<>(), [](const std::string& file) { return files->WriteTime(file); });
}

}  // namespace

// ---- saving

FileUtil::PreparedSave FileUtil::Prepare(const SaveTarget& target, std::string_view payload, std::string_view secret) {
  const std::vector<SlotFile> copies = CopiesOf(target.path);
  const int lastNumber = copies.empty() ? 0 : std::ranges::max(copies, {}, &SlotFile::number).number;
  BinaryWriter content;
  content.WriteBytes(payload);
  content.WriteBytes(numberMark);
  content.WriteInt(lastNumber + 1);
  BinaryWriter writer;
  writer.WriteInt(tagLength);
  writer.WriteBytes(Sha1(std::string(secret) + content.bytes()));
  writer.WriteInt(static_cast<int>(content.bytes().size()));
  writer.WriteBytes(content.bytes());

  PreparedSave save{.bytes = writer.bytes()};
  const auto add = [&](const std::string& path) {
    save.files.emplace_back(files->Resolve(path), files->NextWriteTime());
  };
  if (target.redundancy <= 0 && target.slots < 1) {
    add(std::string(target.path));
    return save;
  }
  int slot = MostRecentSlot(copies, true);
  for (int copy = 0; copy <= target.redundancy; ++copy) {
    slot = slot + 1 < target.slots ? slot + 1 : 0;
    add(std::string(target.path) + "." + ToString(slot));
  }
  return save;
}

void FileUtil::PreparedSave::Write() const {
  std::string failures;
  int failed = 0;
  for (const auto& [path, utc] : files) try {
      WriteFile(path, bytes, utc);
    } catch (const DiskError& failure) {
      failures += std::string("; ") + failure.what();
      ++failed;
    }
  if (failed == static_cast<int>(files.size())) throw std::runtime_error("All attempts to write failed" + failures);
}

void FileUtil::Save(const SaveTarget& target, std::string_view payload, std::string_view secret,
                    const std::optional<SaveTarget>& alternate) {
  const auto write = [&](const SaveTarget& each) { Prepare(each, payload, secret).Write(); };
  if (!alternate) return write(target);
  try {
    write(target);
  } catch (const std::runtime_error&) {
    return write(*alternate);
  }
  try {
    write(*alternate);
  } catch (const std::runtime_error&) {  // one of the two is enough
  }
}

// ---- loading

std::string FileUtil::Load(std::string_view path, std::string_view secret, std::string_view alternatePath,
                           bool useLastModifiedPathIfNoSlots) {
  std::vector<std::string> candidates = GetFilesForPath(path);
  if (!alternatePath.empty()) {
    std::ranges::move(GetFilesForPath(alternatePath), std::back_inserter(candidates));
    if (useLastModifiedPathIfNoSlots) PutPlainFilesLast(candidates);
  }
  // Each save has two copies, and one readable copy is enough. If neither can be read, the search ends: an older save
  // must not replace a newer one that still exists.
  std::optional<DiskError> unreadable;
  for (std::size_t i = 0; i < candidates.size() && !(unreadable && i % 2 == 0); ++i) try {
      if (std::optional<std::string> payload = TryLoadFile(candidates[i], secret)) return *std::move(payload);
    } catch (const DiskError& failure) {
      unreadable.emplace(failure);
    }
  if (unreadable) throw *unreadable;
  if (candidates.empty()) throw NoFile("There is no save file");
  throw std::runtime_error("File is corrupt along with all redundant files");
}

int FileUtil::GetSlotForPath(std::string_view path) {
  const std::size_t dot = path.rfind('.');
  if (dot == path.npos) return -1;
  const std::string_view digits = path.substr(dot + 1);
  if (digits.find_first_not_of("0123456789") != digits.npos) return -1;
  return ParseInt(digits).value_or(-1);
}

std::vector<std::string> FileUtil::GetFilesForPath(std::string_view path) {
  std::vector<std::string> newestFirst;
  for (SlotFile& copy : CopiesOf(path)) newestFirst.push_back(std::move(copy.path));
  return newestFirst;
}

int FileUtil::GetMostRecentSlot(std::string_view path, bool fixTimestamps) {
  return MostRecentSlot(CopiesOf(path), fixTimestamps);
}

std::optional<std::string> FileUtil::TryLoadFile(const std::string& path, std::string_view secret) {
  const std::optional<std::string> bytes = ReadFile(files->Resolve(path));
  if (!bytes) return {};
  try {
    BinaryReader reader(*bytes);
    const std::string tag = reader.ReadBytes(reader.ReadInt());
    std::string payload = reader.ReadBytes(reader.ReadInt());
    if (tag != Sha1(std::string(secret) + payload)) return {};
    if (HasNumber(payload)) payload.resize(payload.size() - numberSize);
    return payload;
  } catch (const DamagedData&) {  // torn: an older copy is used instead
    return {};
  }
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
