/*
 * Loads, holds and saves the table of characters, as rows found by character and as a list sorted
 * by each row's `order`. A row is stored as a string that contains a JSON object of its own.
 * LoadFile reads all rows before it builds the list, because the number of rows sets the list's
 * length and the range that `order` may have.
 */
#include "game/data/characters.h"

#include "engine/core/global.h"
#include "engine/core/log.h"
#include "game/data/language_key.h"
#include "game/data/row.h"

namespace play {

namespace {

constexpr const char* path = "Characters/data";

struct Table {
  OrderedMap<CharacterType, Characters::Model> rows;
  std::vector<CharacterType> order;
};
Global<Table> table;

template <class Row, class Visitor> void VisitMembers(Row& row, Visitor& visit) {
  visit("name", row.name);
  visit("modelName", row.modelName);
  visit("Price", row.Price);
  visit("unlockType", row.unlockType);
  visit("Level", row.Level);
  visit("symbolName", row.symbolName);
  visit("symbolSprite2dName", row.symbolSprite2dName);
  visit("taskTargetKey", row.taskTargetKey);
  visit("buttonBgSpriteName", row.buttonBgSpriteName);
  visit("buttonIconSpriteName", row.buttonIconSpriteName);
  visit("freeReviveCount", row.freeReviveCount);
  visit("scoreMultiple", row.scoreMultiple);
  visit("hasOnlineSettings", row.hasOnlineSettings);
  visit("defaultExpirationDate", row.defaultExpirationDate);
  visit("defaultStartDate", row.defaultStartDate);
  visit("order", row.order);
  visit("BattlePassSeason", row.BattlePassSeason);
  visit("qualityType", row.qualityType);
}

}  // namespace

const OrderedMap<CharacterType, Characters::Model>& Characters::characterData() { return table->rows; }
const std::vector<CharacterType>& Characters::characterOrder() { return table->order; }

bool Characters::LoadFile() {
  const std::optional<Json> file = ReadTable(path);
  // Checked before the table is emptied, so a missing or empty file leaves the loaded rows as they
  // are.
  if (!file || !file->is_object() || file->empty()) return false;

  *table = {};
  for (const auto& [name, value] : file->items()) {
    // A key can be a name or a number, so two different keys, such as "courier" and "0", can mean
    // the same character. That is why duplicates are checked below.
    const std::optional<CharacterType> type = FromNameOrNumber<CharacterType>(name);
    if (!type) throw JsonError("there is no character " + name);
    const std::optional<Model> row = Model::Parse(String(value));
    if (!row) LogError("the character " + name + " has an empty row");
    else if (table->rows.contains(*type)) throw JsonError("the character " + name + " has two rows");
    else table->rows.insert_or_assign(*type, *row);
  }

  // Rows skipped as empty don't count. If one of three rows is empty, the list has two places, and
  // an `order` of 2 is an error.
  table->order.resize(table->rows.size());
  for (const auto& [type, row] : table->rows) {
    if (row.order < 0 || row.order >= static_cast<int>(table->order.size()))
      throw JsonError("the order of " + ToString(type) + " is outside the table");
    table->order[static_cast<std::size_t>(row.order)] = type;
  }
  return true;
}

bool Characters::SaveFile() {
  // LoadFile rejects a file without rows, so an empty table isn't written. `none` stands for no
  // character and must not have a row.
  if (table->rows.empty() || table->rows.contains(CharacterType::none)) return false;
  Json file = Json::object();
  for (const auto& [type, row] : table->rows) file[ToString(type)] = Model::ToJson(row);
  return WriteTable(path, file);
}

std::optional<Characters::Model> Characters::Model::Parse(std::string_view json) {
  if (json.empty()) return {};
  const Json members = ParseJson(json);
  if (!members.is_object() || members.empty()) return {};
  Model row;
  RowReader reader(members);
  VisitMembers(row, reader);
  return row;
}

std::string Characters::Model::ToJson(const Model& row) {
  RowWriter writer;
  VisitMembers(row, writer);
  return ToJsonText(writer.row);
}

}  // namespace play
