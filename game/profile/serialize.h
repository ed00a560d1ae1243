/*
 * Converts values to text and back. Serialize and Deserialize hand the work to
 * detail::Serializer<T>, which is chosen at compile time, and the serializers of lists and maps
 * call those of their elements. Nothing is escaped, so the text of an element must not contain a
 * separator of the container it is in. To support another type, specialize Serializer before its
 * first use with that type.
 */
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/enumeration.h"
#include "engine/core/log.h"
#include "engine/core/ordered_map.h"
#include "engine/core/text.h"

namespace play {

// The text formats of the profile's lists and maps. If an entry of a map can't be read, only that entry is lost; if an
// element of a list can't be read, the whole list is.
//   lists                          1,2,3     True,False
//   maps                           Apple,3,Pear,4
//   enumeration to lists of int    Apple-1,2;Pear-3  (a number that can't be read becomes 0)

template <class T> std::string Serialize(const T& value);
template <class T> std::optional<T> Deserialize(std::string_view text);

// ---- templates

namespace detail {

// Left undefined, so that using a type without a specialization fails to compile.
template <class T> struct Serializer;  // Write(value) and Read(text)

template <> struct Serializer<int> {
  static std::string Write(int value) { return ToString(value); }
  static std::optional<int> Read(std::string_view text) { return ParseInt(text); }
};
template <> struct Serializer<float> {
  static std::string Write(float value) { return ToString(value); }
  static std::optional<float> Read(std::string_view text) { return ParseFloat(text); }
};
template <> struct Serializer<bool> {
  static std::string Write(bool value) { return ToString(value); }
  static std::optional<bool> Read(std::string_view text) { return ParseBool(text); }
};
// The text is taken as it is. In a list, the string "a,b" would come back as two elements.
template <> struct Serializer<std::string> {
  static std::string Write(const std::string& value) { return value; }
  static std::optional<std::string> Read(std::string_view text) { return std::string(text); }
};
template <> struct Serializer<DateTime> {
  static std::string Write(DateTime value) { return ToString(value); }
  static std::optional<DateTime> Read(std::string_view text) { return ParseDateTime(text); }
};
// A value may also be read from its number, unlike an enumeration used as a map's key, which goes
// through ReadSavedKey.
template <Enumerated E> struct Serializer<E> {
  static std::string Write(E value) { return ToString(value); }
  static std::optional<E> Read(std::string_view text) { return FromNameOrNumber<E>(text); }
};

template <class T> struct Serializer<std::vector<T>> {
  static std::string Write(const std::vector<T>& list) {
    std::string text;
    for (const T& each : list) text += (text.empty() ? "" : ",") + Serializer<T>::Write(each);
    return text;
  }
  /// Fails if any element can't be read: without that element, all later ones would have the wrong index.
  static std::optional<std::vector<T>> Read(std::string_view text) {
    std::vector<T> list;
    // A list that was written empty comes back as std::nullopt, just like an unreadable one, so
    // the caller has to decide what that means.
    if (text.empty()) return {};
    for (const std::string& piece : Split(text, ',')) {
      const std::optional<T> value = Serializer<T>::Read(piece);
      if (!value) return {};
      list.push_back(*value);
    }
    return list;
  }
};

// Enumeration keys are matched by name only. If this fails, the map's reader drops the key
// together with its value.
template <class K> std::optional<K> ReadSavedKey(const std::string& text) {
  if constexpr (Enumerated<K>) return FromName<K>(text);
  else return Serializer<K>::Read(text);
}

// Keys and values alternate in one flat list, so each of them must be a single piece without a
// comma.
template <class K, class V> struct Serializer<OrderedMap<K, V>> {
  static std::string Write(const OrderedMap<K, V>& map) {
    std::string text;
    for (const auto& [key, value] : map)
      text += (text.empty() ? "" : ",") + Serializer<K>::Write(key) + "," + Serializer<V>::Write(value);
    return text;
  }
  static std::optional<OrderedMap<K, V>> Read(std::string_view text) {
    OrderedMap<K, V> map;
    const std::vector<std::string> pieces = Split(text, ',');
    // Takes the pieces in pairs and ignores a last one without a partner: Apple,3,Pear gives only
    // Apple. The condition adds 1 to i because size() - 1 would wrap around if there were no
    // pieces.
    for (std::size_t i = 0; i + 1 < pieces.size(); i += 2) {
      const std::optional<K> key = ReadSavedKey<K>(pieces[i]);
      const std::optional<V> value = Serializer<V>::Read(pieces[i + 1]);
      // If a key occurs twice, the later value wins: Apple,1,Apple,2 gives 2.
      if (key && value) map.insert_or_assign(*key, *value);
      else if (key && Enumerated<K> && std::is_same_v<V, int>) LogError("Source string could not parse int");
    }
    return map;
  }
};

// More specialized than the map above, so the compiler prefers it when the values are lists of
// int. Commas already separate the numbers, hence the semicolon between groups and the hyphen
// after the key.
template <Enumerated K> struct Serializer<OrderedMap<K, std::vector<int>>> {
  static std::string Write(const OrderedMap<K, std::vector<int>>& map) {
    std::string text;
    for (const auto& [key, list] : map)
      text += (text.empty() ? "" : ";") + ToString(key) + "-" + Serializer<std::vector<int>>::Write(list);
    return text;
  }
  static std::optional<OrderedMap<K, std::vector<int>>> Read(std::string_view text) {
    OrderedMap<K, std::vector<int>> map;
    for (const std::string& group : Split(text, ';')) {
      const std::vector<std::string> halves = Split(group, '-');
      // A group must have exactly two halves, so the numbers can't be negative: Apple-1,-2 splits
      // into three and is left out.
      const std::optional<K> key = halves.size() == 2 ? FromName<K>(halves[0]) : std::nullopt;
      if (!key) continue;
      std::vector<int> list;
      // The 0 keeps the later numbers at their indices: Apple-1,x,3 gives 1, 0, 3.
      for (const std::string& piece : Split(halves[1], ',')) list.push_back(ParseInt(piece).value_or(0));
      map.insert_or_assign(*key, list);
    }
    return map;
  }
};

}  // namespace detail

template <class T> std::string Serialize(const T& value) { return detail::Serializer<T>::Write(value); }
template <class T> std::optional<T> Deserialize(std::string_view text) { return detail::Serializer<T>::Read(text); }

}  // namespace play
