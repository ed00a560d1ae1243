#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/binary.h"
#include "engine/core/date_time.h"
#include "engine/core/enumeration.h"
#include "engine/core/ordered_map.h"

namespace play {

/// Stores a payload as several copies in numbered files of the player's folder ("playerdata.0" …), and reads back the
/// newest complete copy. Each copy has a tag, a checksum that reveals a copy that was torn by a crash: an older copy is
/// then used instead. A copy that exists but can't be read is another matter: it may have the player's latest progress,
/// so it isn't skipped.
///
/// The format of a copy: int32 length of the tag, the tag (SHA1 of secret and payload), int32 length of the payload,
/// the payload. The number of the save is at the end of the payload, and is removed when the copy is loaded.
struct FileUtil {
  /// `redundancy` + 1 copies are written, into the slots after the newest copy. Without redundancy and slots there is
  /// only one copy, whose file is `path` itself.
  struct SaveTarget {
    std::string_view path;
    int redundancy = 0, slots = 0;
  };

  /// Throws std::runtime_error if no copy could be written.
  static void Save(const SaveTarget& target, std::string_view payload, std::string_view secret,
                   const std::optional<SaveTarget>& alternate = {});
  /// Saves in two steps: Prepare, then PreparedSave::Write, which may run on any thread.
  struct PreparedSave {
    std::vector<std::pair<std::string, DateTime>> files;  // paths, and the times that the files get
    std::string bytes;
    void Write() const;
  };
  static PreparedSave Prepare(const SaveTarget& target, std::string_view payload, std::string_view secret);

  /// Returns the payload of the newest valid copy; if `path` has none, of the newest valid copy at `alternatePath`.
  /// With an alternate path and `useLastModifiedPathIfNoSlots`, files without a slot number are tried last, newest
  /// first. Throws NoFile if there is no copy, DiskError if the disk can't read the newest save, and std::runtime_error
  /// if all copies are damaged.
  static std::string Load(std::string_view path, std::string_view secret, std::string_view alternatePath = {},
                          bool useLastModifiedPathIfNoSlots = true);
  struct NoFile : std::runtime_error {
    using std::runtime_error::runtime_error;
  };

  /// All copies of a path, newest first. Two copies are compared by the number of their save, or by time if either has
  /// none. A file without a slot number counts, too.
  static std::vector<std::string> GetFilesForPath(std::string_view path);
  static int GetSlotForPath(std::string_view path);  // -1: the path has no slot number
  /// `fixTimestamps`: if a copy's time is in the future, because the clock was set back, moves all copies' times back.
  static int GetMostRecentSlot(std::string_view path, bool fixTimestamps);
  /// Returns nullopt if the file is missing, torn or damaged. Throws DiskError if the disk can't read it.
  static std::optional<std::string> TryLoadFile(const std::string& path, std::string_view secret);

  static void WriteStringStringDictionary(BinaryWriter& writer, const OrderedMap<std::string, std::string>& map);
  static OrderedMap<std::string, std::string> ReadStringStringDictionary(BinaryReader& reader);

  // Dictionaries whose keys are members of an enumeration. The file has their names.
  template <Enumerated E>
  static void WriteEnumStringDictionary(BinaryWriter& writer, const OrderedMap<E, std::string>& map);
  template <Enumerated E>
  static OrderedMap<E, std::string> ReadEnumStringDictionary(BinaryReader& reader);  // drops unknown names
  template <Enumerated E> static void WriteEnumIntDictionary(BinaryWriter& writer, const OrderedMap<E, int>& map);
  template <Enumerated E> static OrderedMap<E, int> ReadEnumIntDictionary(BinaryReader& reader);  // also ignores case
};

// ---- templates

namespace detail {

template <class E, class V, class Write>
void WriteDictionary(BinaryWriter& writer, const OrderedMap<E, V>& map, Write write) {
  writer.WriteInt(static_cast<int>(map.size()));
  for (const auto& [key, value] : map) {
    if (!EnumerationOf<E>().WithValue(static_cast<int>(key))) throw std::invalid_argument("Key is not enum constant");
    writer.WriteText(ToString(key));
    write(value);
  }
}

/// Calls `add` with each name and value.
template <class V, class Read, class Add> void ReadDictionary(BinaryReader& reader, Read read, Add add) {
  for (int remaining = reader.ReadInt(); remaining > 0; --remaining) {
    const std::string name = reader.ReadText();
    const V value = read();
    add(name, value);
  }
}

}  // namespace detail

template <Enumerated E>
void FileUtil::WriteEnumStringDictionary(BinaryWriter& writer, const OrderedMap<E, std::string>& map) {
  detail::WriteDictionary(writer, map, [&](const std::string& value) { writer.WriteText(value); });
}
template <Enumerated E> void FileUtil::WriteEnumIntDictionary(BinaryWriter& writer, const OrderedMap<E, int>& map) {
  detail::WriteDictionary(writer, map, [&](int value) { writer.WriteInt(value); });
}
template <Enumerated E> OrderedMap<E, std::string> FileUtil::ReadEnumStringDictionary(BinaryReader& reader) {
  OrderedMap<E, std::string> map;
  detail::ReadDictionary<std::string>(
      reader, [&] { return reader.ReadText(); },
      [&](const std::string& name, const std::string& value) {
        if (const std::optional<E> key = FromName<E>(name)) map.insert_or_assign(*key, value);
      });
  return map;
}
template <Enumerated E> OrderedMap<E, int> FileUtil::ReadEnumIntDictionary(BinaryReader& reader) {
  OrderedMap<E, int> map;
  detail::ReadDictionary<int>(
      reader, [&] { return reader.ReadInt(); },
      [&](const std::string& name, int value) {
        if (const std::optional<E> key = FromNameIgnoringCase<E>(name)) map.insert_or_assign(*key, value);
      });
  return map;
}

}  // namespace play
