/*
 * Turns JSON text into Json values and reads typed values back out of them. ParseJson lets the
 * library's parser send its events to a handler that keeps a stack of open lists and objects: a
 * finished value goes into the innermost open level, and closing a level makes it a value of the
 * one around it. The typed getters check the type first and report a mismatch as a JsonError that
 * quotes the value. Returned references and pointers lead into the Json that was passed in, so
 * they must not outlive it.
 */
#include "engine/content/json.h"

#include <nlohmann/json.hpp>
#include <unordered_map>

#include "engine/core/numbers.h"
#include "engine/core/text.h"

namespace play {

namespace {

constexpr std::size_t maxDepth = 500;  // levels of nesting; more could overflow the stack of recursive functions

/// Builds the value from the parser's events. The library's own builder is slow: for each new member it searches all
/// members of the object, and whenever their list grows, it copies all of them with their contents.
class SaxHandler {
 public:
  explicit SaxHandler(Json& result) : result_(result) {}
  std::string error;

  bool null() { return Put(nullptr); }
  bool boolean(bool value) { return Put(value); }
  bool number_integer(std::int64_t value) { return Put(value); }
  bool number_unsigned(std::uint64_t value) { return Put(value); }
  bool number_float(double value, const std::string&) { return Put(value); }
  bool string(std::string& value) { return Put(std::move(value)); }
  bool binary(Json::binary_t& value) { return Put(std::move(value)); }
  bool start_array(std::size_t) { return Open(); }
  bool start_object(std::size_t) { return Open(); }

  // Chooses the slot that the next Put fills: a new one at the end, or the old one if the name has
  // come before. For {"a":1,"b":2,"a":3} the third key sets `next` to 0, so 3 overwrites 1 and the
  // object is a:3, b:2.
  bool key(std::string& name) {
    Level& level = levels_[depth_ - 1];
    auto& members = level.members;
    level.next = members.size();
    if (members.size() < 16) {
      for (std::size_t i = 0; i < members.size(); ++i)
        if (members[i].first == name) level.next = i;
    } else {
      // The map is built when a key arrives and there are already 16 members. From then on, the
      // try_emplace below keeps it complete.
      if (level.indices.empty())
        for (std::size_t i = 0; i < members.size(); ++i) level.indices.emplace(members[i].first, i);
      level.next = level.indices.try_emplace(name, members.size()).first->second;
    }
    // The null only holds the place until Put stores the value. The name can be moved away here
    // because the lookups are done.
    if (level.next == members.size()) members.emplace_back(std::move(name), nullptr);
    return true;
  }

  bool end_array() {
    Json::array_t elements;
    // The level is closed before Put runs, so that the list lands in the level around it, or in
    // result_ if there is none.
    Level& level = levels_[--depth_];
    elements.reserve(level.members.size());
    for (auto& [name, value] : level.members) elements.push_back(std::move(value));
    return Put(std::move(elements));
  }
  bool end_object() {
    Json::object_t object;
    Level& level = levels_[--depth_];
    object.reserve(level.members.size());
    // Container's own emplace_back skips the search for an equal name that the ordered map's
    // emplace makes. This relies on key() keeping the names in `members` distinct.
    for (auto& [name, value] : level.members) object.Container::emplace_back(std::move(name), std::move(value));
    return Put(std::move(object));
  }

  bool parse_error(std::size_t, const std::string&, const Json::exception& failure) {
    error = failure.what();
    return false;
  }

 private:
  /// A list or object that is being read. Its memory is used again for the next one at the same depth.
  struct Level {
    std::vector<std::pair<std::string, Json>> members;
    std::size_t next = 0;  // the index of the next value; in a list, it is always added at the end
    std::unordered_map<std::string, std::size_t> indices;
  };

  bool Put(Json&& value) {
    if (depth_ == 0) {
      result_ = std::move(value);
      return true;
    }
    Level& level = levels_[depth_ - 1];
    if (level.next < level.members.size()) level.members[level.next].second = std::move(value);
    else level.members.emplace_back(std::string(), std::move(value));
    // Back to the end, so that the next element of a list is appended.
    level.next = level.members.size();
    return true;
  }
  bool Open() {
    if (depth_ == maxDepth) {
      error = "it is nested too deeply";
      return false;
    }
    // levels_ grows only when a depth is reached for the first time. Growing can move the levels,
    // so the reference is taken afterwards.
    if (depth_ == levels_.size()) levels_.emplace_back();
    Level& level = levels_[depth_++];
    level.members.clear();
    level.next = 0;
    level.indices.clear();
    return true;
  }

  Json& result_;
  std::vector<Level> levels_;
  std::size_t depth_ = 0;
};

// For example, Long on the text "5" gives: a whole number is needed, not "5". The limit of 60 is
// compared with the length in bytes.
[[noreturn]] void ThrowWrongType(const char* needed, const Json& value) {
  std::string written = ToJsonText(value);
  if (written.size() > 60) written = Substring(written, 0, 60) + "…";
  throw JsonError(std::string(needed) + " is needed, not " + written);
}

}  // namespace

Json ParseJson(std::string_view text) {
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  Json value;
  SaxHandler handler(value);
  // The last two arguments refuse anything but blanks and comments after the value, and allow
  // comments.
  if (Json::sax_parse(text.begin(), text.end(), &handler, Json::input_format_t::json, true, true)) return value;
  std::string reason = handler.error;
  // Keeps only the end of "[json.exception.parse_error.101] parse error at line 3, column 5: syntax error while …"
  if (const std::size_t line = reason.find("at line "); line != std::string::npos) reason = reason.substr(line + 3);
  throw JsonError("it isn't valid JSON: " + reason);
}

// Bytes that aren't valid UTF-8 are replaced instead of making dump throw, so an error message can
// still quote a broken text.
std::string ToJsonText(const Json& value) { return value.dump(-1, ' ', false, Json::error_handler_t::replace); }

// The parser stores whole numbers without a minus sign as unsigned. Those above
// 9223372036854775807 wrap around: 18446744073709551615 becomes -1.
std::int64_t Long(const Json& value) {
  if (value.is_number_unsigned()) return static_cast<std::int64_t>(value.get<std::uint64_t>());
  if (!value.is_number_integer()) ThrowWrongType("a whole number", value);
  return value.get<std::int64_t>();
}
int Int(const Json& value) { return WrapToInt(Long(value)); }
double Number(const Json& value) {
  if (!value.is_number()) ThrowWrongType("a number", value);
  return value.get<double>();
}
bool Bool(const Json& value) {
  if (!value.is_boolean()) ThrowWrongType("true or false", value);
  return value.get<bool>();
}
const std::string& String(const Json& value) {
  if (!value.is_string()) ThrowWrongType("a text", value);
  return value.get_ref<const std::string&>();
}

std::string TextOf(const Json& value) {
  if (value.is_string()) return value.get_ref<const std::string&>();
  if (value.is_number_float()) return ToString(value.get<double>());
  return ToJsonText(value);
}

// Searches the members one after another. The pointer is good only until members are added or
// removed, because ordered_json keeps them in a vector that can move them.
const Json* Member(const Json& object, std::string_view name) {
  if (!object.is_object()) return nullptr;
  for (const auto& [key, value] : object.get_ref<const Json::object_t&>())
    if (key == name) return &value;
  return nullptr;
}

const Json& RequiredMember(const Json& object, std::string_view name) {
  if (const Json* member = Member(object, name)) return *member;
  throw JsonError("there is no \"" + std::string(name) + "\" in " +
                  (object.is_object() ? "the object" : ToJsonText(object)));
}

}  // namespace play
