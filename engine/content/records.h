#pragma once

#include <string>
#include <string_view>

#include "engine/content/json.h"
#include "engine/core/fields.h"

namespace play {

// Records (and lists and maps of them) to and from JSON, by their one list of fields:
//   struct Task { TaskTarget type; int goal; RECORD(Task, type, goal) };
//   Task task = FromJson<Task>(R"({"type": "Coins", "goal": 5})");      std::string text = ToJson(task);
// Reading changes only what is there; members that the record doesn't know are skipped. A value of the wrong kind
// throws FieldError and says where it stands, text that is no JSON throws JsonError.

enum class Members { AsNames, AsNumbers };  // how those of enumerations are written

void ReadJson(const FieldKind& kind, const Json& json, void* value);
void ReadJsonText(const FieldKind& kind, std::string_view text, void* value);
Json WriteJson(const FieldKind& kind, const void* value, Members members);

template <class T> void ReadJson(const Json& json, T& value) { ReadJson(KindOf<T>(), json, &value); }
template <class T> void ReadJsonText(std::string_view text, T& value) { ReadJsonText(KindOf<T>(), text, &value); }
template <class T> T FromJson(std::string_view text) {
  T value{};
  ReadJsonText(text, value);
  return value;
}
std::string WrittenJson(const FieldKind& kind, const void* value, Members members);
template <class T> std::string ToJson(const T& value, Members members = Members::AsNames) {
  return WrittenJson(KindOf<T>(), &value, members);
}

}  // namespace play
