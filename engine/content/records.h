#pragma once

#include <string>
#include <string_view>

#include "engine/content/json.h"
#include "engine/core/fields.h"

namespace play {

// Converts records, and lists and maps of records, to and from JSON:
//   struct Task { TaskTarget type; int goal; RECORD(Task, type, goal) };
//   Task task = FromJson<Task>(R"({"type": "Coins", "goal": 5})");      std::string text = ToJson(task);
// Reading changes only the fields that are in the JSON, and skips members that the record doesn't have. A value of the
// wrong type throws a FieldError that says where it is. Text that isn't JSON throws a JsonError.

enum class EnumFormat { AsNames, AsNumbers };  // how to write the members of enumerations

void ReadJson(const FieldKind& kind, const Json& json, void* value);
void ReadJsonText(const FieldKind& kind, std::string_view text, void* value);
Json WriteJson(const FieldKind& kind, const void* value, EnumFormat enumFormat);

template <class T> void ReadJson(const Json& json, T& value) { ReadJson(KindOf<T>(), json, &value); }
template <class T> void ReadJsonText(std::string_view text, T& value) { ReadJsonText(KindOf<T>(), text, &value); }
template <class T> T FromJson(std::string_view text) {
  T value{};
  ReadJsonText(text, value);
  return value;
}
std::string WriteJsonText(const FieldKind& kind, const void* value, EnumFormat enumFormat);
template <class T> std::string ToJson(const T& value, EnumFormat enumFormat = EnumFormat::AsNames) {
  return WriteJsonText(KindOf<T>(), &value, enumFormat);
}

}  // namespace play
