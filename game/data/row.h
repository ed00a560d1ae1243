#pragma once

#include <nlohmann/json.hpp>

#include "engine/content/json.h"
#include "engine/core/date_time.h"
#include "engine/core/enumeration.h"

namespace play {

// Each row of the game's tables is a JSON object, written as a string. VisitMembers lists the row's members once, in
// the order of the file, for both reading and writing:
//
//   template <class Row, class Visitor> void VisitMembers(Row& row, Visitor& visit) {
//     visit("Price", row.Price);
//     …

/// Sets the members that the JSON object has, and leaves the others as they are. Throws JsonError if a value has the
/// wrong type.
class RowReader {
 public:
  explicit RowReader(const Json& row) : row_(row) {}

  void operator()(const char* name, int& value) const {
    if (const Json* member = Member(row_, name)) value = Int(*member);
  }
  void operator()(const char* name, bool& value) const {
    if (const Json* member = Member(row_, name)) value = Bool(*member);
  }
  void operator()(const char* name, std::string& value) const {
    if (const std::string* text = TextAt(name)) value = *text;
  }
  void operator()(const char* name, DateTime& value) const;
  template <Enumerated E> void operator()(const char* name, E& value) const {
    const std::string* text = TextAt(name);
    if (!text) return;
    const std::optional<E> known = FromName<E>(*text);
    if (!known) throw JsonError(std::string(name) + " can't be " + *text);
    value = *known;
  }

 protected:
  const std::string* TextAt(const char* name) const;

 private:
  const Json& row_;
};

/// Writes all members.
class RowWriter {
 public:
  Json row = Json::object();

  void operator()(const char* name, int value) { row[name] = value; }
  void operator()(const char* name, bool value) { row[name] = value; }
  void operator()(const char* name, const std::string& value) { row[name] = value; }
  void operator()(const char* name, DateTime value) { row[name] = TableText(value); }
  template <Enumerated E> void operator()(const char* name, E value) { row[name] = ToString(value); }
};

/// Returns a table's file as JSON, or nullopt if the file is missing or empty.
std::optional<Json> ReadTable(const std::string& path);
/// Writes a table into the folder Resources of the player's folder, for the table's authors.
bool WriteTable(const std::string& path, const Json& table);

}  // namespace play
