#pragma once

#include <concepts>
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

/// Defines an enumeration whose members can be found by name. Saves, tables and content store these names.
///
///   ENUMERATION(Fruit,
///     Apple = 0 DESCRIBED("red"),
///     Pear = 3,
///     Plum)
///
/// Values have to be plain whole numbers. If C++ reserves a name, add an underscore (`NULL_`); the stored name is
/// without it. Write this in a namespace, not in a class.
#define ENUMERATION(Name, ...)           \
  enum class Name : int { __VA_ARGS__ }; \
  inline const char* WrittenMembers(Name) { return #__VA_ARGS__; }
#define DESCRIBED(text)

namespace play {

template <class E>
concept Enumerated = requires(E value) {
  { WrittenMembers(value) } -> std::same_as<const char*>;
};

/// The members of one enumeration, for code that doesn't know its type.
class Enumeration {
 public:
  struct Member {
    std::string name;
    int value = 0;
    std::optional<std::string> description;
  };

  explicit Enumeration(std::string_view writtenMembers);
  Enumeration(const Enumeration&) = delete;
  Enumeration& operator=(const Enumeration&) = delete;

  const std::vector<Member>& members() const { return members_; }  // sorted by value
  // These return null if there is no such member. If there are several, they return the one with the smallest value.
  const Member* WithName(std::string_view name) const;
  const Member* WithNameIgnoringCase(std::string_view name) const;
  const Member* WithValue(int value) const;
  const Member* WithDescription(std::string_view description) const;
  /// Reads a member's name or a decimal number. The number doesn't have to be the value of a member.
  std::optional<int> Value(std::string_view nameOrNumber) const;

 private:
  std::vector<Member> members_;
  std::unordered_map<std::string_view, const Member*> byName_, byDescription_;
  std::unordered_map<std::string, const Member*> byLowerName_;
  std::unordered_map<int, const Member*> byValue_;
};

template <Enumerated E> const Enumeration& EnumerationOf() {
  static const Enumeration enumeration(WrittenMembers(E{}));
  return enumeration;
}

/// All members, sorted by value.
template <Enumerated E> const std::vector<E>& EnumValues() {
  static const std::vector<E> all = [] {
    std::vector<E> values;
    for (const Enumeration::Member& member : EnumerationOf<E>().members()) values.push_back(E{member.value});
    return values;
  }();
  return all;
}

/// The member's name, or the number if no member has this value.
template <Enumerated E> std::string ToString(E value) {
  const Enumeration::Member* member = EnumerationOf<E>().WithValue(static_cast<int>(value));
  return member ? member->name : std::to_string(static_cast<int>(value));
}

template <Enumerated E> std::optional<E> ValueOf(const Enumeration::Member* member) {
  return member ? std::optional(E{member->value}) : std::nullopt;
}

// FromName<Fruit>("Apple")
template <Enumerated E> std::optional<E> FromName(std::string_view name) {
  return ValueOf<E>(EnumerationOf<E>().WithName(name));
}
template <Enumerated E> std::optional<E> FromNameIgnoringCase(std::string_view name) {
  return ValueOf<E>(EnumerationOf<E>().WithNameIgnoringCase(name));
}
template <Enumerated E> std::optional<E> FromNameOrNumber(std::string_view text) {
  const std::optional<int> value = EnumerationOf<E>().Value(text);
  return value ? std::optional(E{*value}) : std::nullopt;
}

template <Enumerated E> std::optional<std::string> Description(E value) {
  const Enumeration::Member* member = EnumerationOf<E>().WithValue(static_cast<int>(value));
  return member ? member->description : std::nullopt;
}
template <Enumerated E> std::optional<E> FromDescription(std::string_view description) {
  return ValueOf<E>(EnumerationOf<E>().WithDescription(description));
}

}  // namespace play
