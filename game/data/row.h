#pragma once

#include <nlohmann/json.hpp>

#include "engine/content/json.h"
#include "engine/core/date_time.h"
#include "engine/core/enumeration.h"

namespace play {

// The rows of the game's tables are JSON objects in texts. A row lists its members once, in their order in the file,
// for reading as well as writing:
//
//   template <class Row, class Visitor> void VisitMembers(Row& row, Visitor& visit) {
//     visit("Price", row.Price);
//     …

/// Sets the members that the object has and leaves the others. What is of the wrong kind throws JsonError.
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
  template <Enumerated E> void operator()(const char* name, E value) { row[name] = Text(value); }
};

/// The table file as JSON; nothing when there is none or it is empty.
std::optional<Json> ReadTable(const std::string& path);
/// Writes a table for its authors, into the folder Resources of the player's folder.
bool WriteTable(const std::string& path, const Json& table);

}  // namespace play
