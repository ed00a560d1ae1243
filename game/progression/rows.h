#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "game/data/row.h"

namespace play {

// The tables of this folder hold each of their rows as a text that is JSON itself.

/// Gives each row with its key (of a list: its number). Whatever is wrong with one is thrown as a JsonError that says
/// in which file and where; so is a missing or empty file.
using ReadEach = std::function<void(const std::string& key, const std::string& row)>;
void EachRow(const std::string& path, const ReadEach& read);
void EachRow(const std::string& path, const Json& table, const ReadEach& read);

/// A row by its VisitMembers (game/data/row.h), which must not stand in an unnamed namespace.
template <class Row, class Reader = RowReader> Row ReadRow(std::string_view json) {
  const Json members = ParseJson(json);
  if (!members.is_object()) throw JsonError("this is no row: " + std::string(json));
  Row row;
  Reader reader(members);
  VisitMembers(row, reader);
  return row;
}
template <class Row> std::string WriteRow(Row row) {
  RowWriter writer;
  VisitMembers(row, writer);
  return Written(writer.row);
}

}  // namespace play
