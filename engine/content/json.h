#pragma once

#include <cstdint>
#include <nlohmann/json_fwd.hpp>
#include <stdexcept>
#include <string>
#include <string_view>

namespace play {

/// JSON whose members keep their order. To look inside a value, include <nlohmann/json.hpp> in your .cpp.
using Json = nlohmann::ordered_json;

class JsonError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// Throws a JsonError that names the line. Comments are allowed. If an object has two members of the same name, the
/// last value counts, at the position of the first.
Json ParseJson(std::string_view text);
std::string ToJsonText(const Json& value);  // without blanks; members keep their order

// These return the value, or throw a JsonError if it has another type. Where a whole number is needed, they refuse 5.0
// and "5".
int Int(const Json& value);  // only the low 32 bits
std::int64_t Long(const Json& value);
double Number(const Json& value);  // accepts whole numbers, too
bool Bool(const Json& value);
const std::string& String(const Json& value);

/// Returns a text as it is, a number with all its digits, and anything else as JSON.
std::string TextOf(const Json& value);

/// The member of that name. Null if there is none, or if `object` isn't an object.
const Json* Member(const Json& object, std::string_view name);
/// The same, but throws a JsonError that names the missing member.
const Json& RequiredMember(const Json& object, std::string_view name);

}  // namespace play
