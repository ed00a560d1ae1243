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

/// Keeps a payload as several tagged copies in numbered files of the player's folder ("playerdata.0" …) and reads back
/// the newest whole one. A copy that a crash has torn fails its tag, and an older one is used instead. One that is
/// there and can't be read is another matter: it may hold the player's newest progress, so it isn't passed over.
///
/// A copy: int32 length of the tag, the tag (SHA1 of secret and payload), int32 length of the payload, the payload. The
/// running number of the save stands at the payload's end and is taken off when it is loaded.
struct FileUtil {
  /// Redundancy + 1 copies go into the slots after the newest one. With neither, the one copy is the path itself.
  struct Place {
    std::string_view path;
    int redundancy = 0, slots = 0;
  };

  /// Throws std::runtime_error when no copy was written.
  static void Save(const Place& place, std::string_view payload, std::string_view secret,
                   const std::optional<Place>& alternate = {});
  /// The same in two steps, the second one on any thread.
  struct Writing {
    std::vector<std::pair<std::string, DateTime>> files;  // with their times
    std::string bytes;
    void Write() const;
  };
  static Writing Prepare(const Place& place, std::string_view payload, std::string_view secret);

  /// The payload of the newest valid copy, else of the newest at the alternate path. With that and
  /// `useLastModifiedPathIfNoSlots` the two files without a number come last, the newer one first.
  /// Throws NoFile when there is none, DiskError when the newest can't be read, and std::runtime_error when all are
  /// damaged.
  static std::string Load(std::string_view path, std::string_view secret, std::string_view alternatePath = {},
                          bool useLastModifiedPathIfNoSlots = true);
  struct NoFile : std::runtime_error {
    using std::runtime_error::runtime_error;
  };

  /// The copies of a path, newest first by the number of their save, or by time where one has none; the plain file
  /// without a slot counts too.
  static std::vector<std::string> GetFilesForPath(std::string_view path);
  static int GetSlotForPath(std::string_view path);  // −1: none
  /// `fixTimestamps`: times in the future (the clock was set back) are moved into the past.
  static int GetMostRecentSlot(std::string_view path, bool fixTimestamps);
  /// None when it is torn or damaged; throws DiskError when it can't be read.
  static std::optional<std::string> TryLoadFile(const std::string& path, std::string_view secret);

  static void WriteStringStringDictionary(BinaryWriter& writer, const OrderedMap<std::string, std::string>& map);
  static OrderedMap<std::string, std::string> ReadStringStringDictionary(BinaryReader& reader);

  // Dictionaries with members of enumerations as keys, which are written by name.
  template <Enumerated E>
  static void WriteEnumStringDictionary(BinaryWriter& writer, const OrderedMap<E, std::string>& map);
  template <Enumerated E>
  static OrderedMap<E, std::string> ReadEnumStringDictionary(BinaryReader& reader);  // drops unknown names
  template <Enumerated E> static void WriteEnumIntDictionary(BinaryWriter& writer, const OrderedMap<E, int>& map);
  template <Enumerated E> static OrderedMap<E, int> ReadEnumIntDictionary(BinaryReader& reader);  // names in any case
};

// ---- templates

namespace detail {

template <class E, class V, class Write>
void WriteDictionary(BinaryWriter& writer, const OrderedMap<E, V>& map, Write write) {
  writer.WriteInt(static_cast<int>(map.size()));
  for (const auto& [key, value] : map) {
    if (!EnumerationOf<E>().WithValue(static_cast<int>(key))) throw std::invalid_argument("Key is not enum constant");
    writer.WriteText(Text(key));
    write(value);
  }
}

/// `keep` gets each name and value.
template <class V, class Read, class Keep> void ReadDictionary(BinaryReader& reader, Read read, Keep keep) {
  for (int left = reader.ReadInt(); left > 0; --left) {
    const std::string name = reader.ReadText();
    const V value = read();
    keep(name, value);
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
        if (const std::optional<E> key = FromNameInAnyCase<E>(name)) map.insert_or_assign(*key, value);
      });
  return map;
}

}  // namespace play
