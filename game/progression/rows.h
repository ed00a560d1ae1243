#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "game/data/row.h"

namespace play {

// In the tables that this folder reads, each row is a text that contains JSON.

using OnRow = std::function<void(const std::string& key, const std::string& row)>;
/// Calls `onRow` with each row and its key; in a list, the key is the row's number. An error in a row becomes a
/// JsonError that names the file and the row. A missing or empty file throws a JsonError, too.
void EachRow(const std::string& path, const OnRow& onRow);
void EachRow(const std::string& path, const Json& table, const OnRow& onRow);

/// Reads a row with the VisitMembers of its class (game/data/row.h), which must not be in an unnamed namespace.
template <class Row, class Reader = RowReader> Row ReadRow(std::string_view json) {
  const Json members = ParseJson(json);
  if (!members.is_object()) throw JsonError("this isn't a row: " + std::string(json));
  Row row;
  Reader reader(members);
  VisitMembers(row, reader);
  return row;
}
template <class Row> std::string WriteRow(Row row) {
  RowWriter writer;
  VisitMembers(row, writer);
  return ToJsonText(writer.row);
}

}  // namespace play
