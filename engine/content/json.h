#pragma once

#include <cstdint>
#include <nlohmann/json_fwd.hpp>
#include <stdexcept>
#include <string>
#include <string_view>

namespace play {

/// JSON whose members keep their order. Whoever looks inside includes <nlohmann/json.hpp> in the .cpp.
using Json = nlohmann::ordered_json;

class JsonError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// Throws JsonError with the line. Comments are allowed. Of a member given twice the last value counts, at the first
/// place.
Json ParseJson(std::string_view text);
std::string Written(const Json& value);  // compact, in order

// What stands there, or JsonError when it is something else. A whole number is not a fraction and not a text.
int Int(const Json& value);  // keeps the low 32 bits
std::int64_t Long(const Json& value);
double Number(const Json& value);  // also a whole one
bool Bool(const Json& value);
const std::string& String(const Json& value);

/// A text as it is, a number with all its digits, anything else as JSON.
std::string TextOf(const Json& value);

/// The member of that name; null when there is none or when it isn't an object.
const Json* Member(const Json& object, std::string_view name);
/// The same, but throws JsonError that names what is missing.
const Json& Needed(const Json& object, std::string_view name);

}  // namespace play
