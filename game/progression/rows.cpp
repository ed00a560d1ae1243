/*
 * Loads a table if need be and hands its rows to a callback one by one; the first row that fails
 * with a runtime_error ends the walk.
 */
#include "game/progression/rows.h"

namespace play {

void EachRow(const std::string& path, const OnRow& onRow) {
  const std::optional<Json> table = ReadTable(path);
  if (!table || !table->is_structured() || table->empty()) throw JsonError("The file is not exist. " + path);
  EachRow(path, *table, onRow);
}

void EachRow(const std::string& path, const Json& table, const OnRow& onRow) {
  for (const auto& [key, row] : table.items()) {
    try {
      onRow(key, String(row));
    } catch (const std::runtime_error& error) {
      throw JsonError(path + ", " + key + ": " + error.what());
    }
  }
}

}  // namespace play
