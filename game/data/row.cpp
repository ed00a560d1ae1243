/*
 * Holds the parts of RowReader that look up texts and dates in a row, and the access to whole
 * table files.
 */
#include "game/data/row.h"

#include "engine/content/assets.h"
#include "engine/device/files.h"

namespace play {

void RowReader::operator()(const char* name, DateTime& value) const {
  const std::string* text = TextAt(name);
  if (!text) return;
  const std::optional<DateTime> date = ParseDateTime(*text);
  // A missing date keeps the old value; one that is there but can't be read is an error.
  if (!date) throw JsonError(std::string(name) + " isn't a date: " + *text);
  value = *date;
}

const std::string* RowReader::TextAt(const char* name) const {
  const Json* member = Member(row_, name);
  return member ? &String(*member) : nullptr;
}

std::optional<Json> ReadTable(const std::string& path) {
  const Asset<TextAsset> file = Load<TextAsset>(path);
  return file && !file->text.empty() ? std::optional(ParseJson(file->text)) : std::nullopt;
}

bool WriteTable(const std::string& path, const Json& table) {
  // "Text/Helm" becomes Resources/Text/Helm.txt.
  return files->Write("Resources/" + path + ".txt", ToJsonText(table));
}

}  // namespace play
