/*
 * Loads the table of power-ups into one shared map, and writes that map back. Both directions go
 * through the same list of members: a reader visits it to fill a row from JSON, and a writer
 * visits it to build the JSON. The names in the file therefore can't differ between loading and
 * saving. The map has no rows until the table has been loaded.
 */
#include "game/data/upgrades.h"

#include "engine/core/global.h"
#include "engine/core/text.h"
#include "game/data/language_key.h"
#include "game/data/row.h"
#include "game/data/strings.h"

namespace play {

namespace {

constexpr const char* path = "Text/Upgrades";
Global<OrderedMap<PropType, Upgrade>> rows;

// Assigns only after the whole text has been parsed, so a faulty text leaves the number as it was.
void Read(const std::string& text, int& number) {
  const std::optional<int> parsed = ParseInt(text);
  if (!parsed) throw JsonError("this isn't a whole number: " + text);
  number = *parsed;
}
void Read(const std::string& text, float& number) {
  const std::optional<float> parsed = ParseFloat(text);
  if (!parsed) throw JsonError("this isn't a number: " + text);
  number = *parsed;
}

/// Fractions and lists are written as strings, such as "10-12.5-15".
struct UpgradeReader : RowReader {
  using RowReader::RowReader;
  using RowReader::operator();
  void operator()(const char* name, float& value) const {
    // Without a text under this name, the member keeps its default.
    if (const std::string* text = TextAt(name)) Read(*text, value);
  }
  template <class T> void operator()(const char* name, std::vector<T>& values) const {
    const std::string* text = TextAt(name);
    if (!text || text->empty()) return;
    // The values are appended, so the list must be empty before. As the hyphen separates the
    // values, a list can't hold negative numbers.
    for (const std::string& piece : Split(*text, '-')) Read(piece, values.emplace_back());
  }
};
struct UpgradeWriter : RowWriter {
  using RowWriter::operator();
  void operator()(const char* name, float value) { row[name] = ToString(value); }
  template <class T> void operator()(const char* name, const std::vector<T>& values) { row[name] = Join(values, "-"); }
};

// A new member must be added here to be both loaded and saved. `Row` is const when writing and
// mutable when reading.
template <class Row, class Visitor> void VisitMembers(Row& row, Visitor& visit) {
  visit("name", row.name);
  visit("nameTwoLines", row.nameTwoLines);
  visit("description", row.description);
  visit("mysteryBoxDescription", row.mysteryBoxDescription);
  visit("numberOfTiers", row.numberOfTiers);
  visit("durations", row.durations);
  visit("speed", row.speed);
  visit("landSpeed", row.landSpeed);
  visit("spawnProbability", row.spawnProbability);
  visit("minimumMeters", row.minimumMeters);
  visit("coinmagnetRange", row.coinmagnetRange);
  visit("pricesRaw", row.pricesRaw);
  visit("levelPriceMultiplyer", row.levelPriceMultiplyer);
  visit("iconName", row.iconName);
  visit("weight", row.weight);
}

}  // namespace

const OrderedMap<PropType, Upgrade>& Upgrades::upgrades() { return *rows; }

void Upgrades::LoadFile() {
  const std::optional<Json> file = ReadTable(path);
  if (!file || !file->is_object()) throw JsonError("there are no power-ups in content/" + std::string(path));
  // The old rows are dropped only once the file is known to hold an object, so a missing table
  // leaves them in place. A faulty entry throws later, when the rows before it are already in the
  // map.
  rows->clear();
  for (const auto& [name, value] : file->items()) {
    const std::optional<PropType> type = FromName<PropType>(name);
    if (!type) throw JsonError("there is no power-up " + name);
    rows->insert_or_assign(*type, Upgrade::Parse(String(value)));
  }
}

bool Upgrades::Save() {
  Json file = Json::object();
  // ToJson returns text, so a row is stored as a string that itself contains JSON. LoadFile
  // therefore parses twice: first the table, then the text of each row.
  for (const auto& [type, row] : *rows) file[ToString(type)] = Upgrade::ToJson(row);
  return WriteTable(path, file);
}

Upgrade Upgrade::Parse(std::string_view json) {
  Upgrade row;
  if (json.empty()) return row;
  const Json members = ParseJson(json);
  UpgradeReader reader(members);
  VisitMembers(row, reader);
  return row;
}

std::string Upgrade::ToJson(const Upgrade& row) {
  UpgradeWriter writer;
  VisitMembers(row, writer);
  return ToJsonText(writer.row);
}

LanguageKey Upgrade::GetName() const { return Strings::HasText(nameTwoLines) ? nameTwoLines : name; }

}  // namespace play
