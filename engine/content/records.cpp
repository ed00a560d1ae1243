/*
 * Converts between JSON and records whose type is known only through a FieldKind. The text
 * functions parse before reading or print after writing, and leave the rest to the Json versions.
 */
#include "engine/content/records.h"

#include <nlohmann/json.hpp>

#include "engine/content/json_fields.h"
#include "engine/core/text.h"

namespace play {

// The pointer carries no type, so it must point to a record of exactly the type that `kind`
// describes.
void ReadJson(const FieldKind& kind, const Json& json, void* value) {
  JsonReader reader(json);
  kind.read(reader, value);
}

void ReadJsonText(const FieldKind& kind, std::string_view text, void* value) { ReadJson(kind, ParseJson(text), value); }

Json WriteJson(const FieldKind& kind, const void* value, EnumFormat enumFormat) {
  Json json;
  JsonWriter writer(json, enumFormat == EnumFormat::AsNumbers);
  kind.write(writer, value);
  return json;
}

std::string WriteJsonText(const FieldKind& kind, const void* value, EnumFormat enumFormat) {
  return ToJsonText(WriteJson(kind, value, enumFormat));
}

}  // namespace play
