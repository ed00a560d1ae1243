/*
 * Keeps the table of boards and their order on the screen, and converts both from and to JSON.
 * Load fills the shared `tables`, which helmData and helmOrder hand out by reference, so a later
 * Load changes what their callers see. A row is a string that itself contains JSON: Parse and
 * ToJson both go through VisitMembers, with a reader or a writer as the visitor, so that the two
 * directions can't drift apart.
 */
#include "game/data/helmets.h"

#include "engine/core/global.h"
#include "engine/core/log.h"
#include "game/data/language_key.h"
#include "game/data/row.h"

namespace play {

namespace {

const std::string path = "Text/Helm";

struct Tables {
  OrderedMap<HelmType, Helmets::Helm> rows;
  std::vector<HelmType> order;
};
Global<Tables> tables;

/// Logs unknown names of enumeration members and reads them as the first member. So one mistake doesn't cost a board.
struct HelmReader : RowReader {
  using RowReader::RowReader;
  using RowReader::operator();
  // For enumerations this replaces the reader of RowReader, which throws. Numbers, flags, texts
  // and dates still go to RowReader through the using-declaration, so a faulty date does throw. A
  // member that the row lacks keeps its default.
  template <Enumerated E> void operator()(const char* name, E& value) const {
    const std::string* text = TextAt(name);
    if (!text) return;
    const std::optional<E> known = FromName<E>(*text);
    if (!known) LogError(*text + " is not one of " + Kind(E{}) + "!");
    value = known.value_or(E{});
  }
  // The overload is chosen by the type of the enumeration; the value is ignored. A member of Helm
  // with another enumeration type needs its own overload here, or HelmReader doesn't compile.
  static const char* Kind(LanguageKey) { return "StringID"; }
  static const char* Kind(HelmUnlockType) { return "UnlockType"; }
  static const char* Kind(Quality) { return "qualityType"; }
};

/// Returns the board with this name, for a new entry of a table. If there is no such board, or the table already has
/// it, logs that and returns nullopt.
template <class Predicate> std::optional<HelmType> ParseNewBoard(const std::string& name, const Predicate& isInTable) {
  const std::optional<HelmType> type = FromName<HelmType>(name);
  if (!type) LogError(name + " is not a membor of HelmType!");
  else if (isInTable(*type)) LogError(name + " has exist!");
  else return type;
  return {};
}

}  // namespace

// Row is Helm for reading and const Helm for writing. The quoted names are the keys in the table,
// so a changed spelling no longer finds the values in existing files.
template <class Row, class Visitor> void Helmets::Helm::VisitMembers(Row& row, Visitor& visit) {
  visit("name", row.name);
  visit("helmModelName", row.helmModelName);
  visit("price", row.price);
  visit("unlockType", row.unlockType);
  visit("level", row.level);
  visit("description", row.description);
  visit("useMagent", row.useMagent);
  visit("useSuperShoes", row.useSuperShoes);
  visit("sleep", row.sleep);
  visit("speed", row.speed);
  visit("effect", row.effect);
  visit("hasOnlineSettings", row.hasOnlineSettings);
  visit("defaultExpirationDate", row.defaultExpirationDate);
  visit("defaultStartDate", row.defaultStartDate);
  visit("BattlePassSeason", row.BattlePassSeason);
  visit("useMutiplier", row.useMutiplier_);
  visit("qualityType", row.qualityType);
}

const OrderedMap<HelmType, Helmets::Helm>& Helmets::helmData() { return tables->rows; }
const std::vector<HelmType>& Helmets::helmOrder() { return tables->order; }

bool Helmets::Load() {
  // Nothing is restored on failure: the rows before the faulty one stay, and the order is still
  // that of an earlier Load if the first table fails.
  tables->rows.clear();
  const std::optional<Json> rows = ReadTable(path);
  if (!rows || !rows->is_object() || rows->empty()) return false;
  for (const auto& [name, value] : rows->items()) {
    const std::optional<HelmType> type =
        ParseNewBoard(name, [](HelmType board) { return tables->rows.contains(board); });
    if (!type) return false;
    // The value is a JSON string, not an object: String() takes the text out, and Parse reads the
    // object in it.
    tables->rows.insert_or_assign(*type, Helm::Parse(String(value)));
  }

  tables->order.clear();
  const std::optional<Json> order = ReadTable(path + "Order");
  if (!order || !order->is_array() || order->empty()) return false;
  for (const Json& value : *order) {
    const std::optional<HelmType> type =
        ParseNewBoard(String(value), [](HelmType board) { return std::ranges::count(tables->order, board) > 0; });
    if (!type) return false;
    tables->order.push_back(*type);
  }
  return true;
}

bool Helmets::Save() {
  // Without this check, a call before Load would replace the files with empty tables.
  if (tables->rows.empty() || tables->order.empty()) return false;
  Json rows = Json::object(), order = Json::array();
  for (const auto& [type, board] : tables->rows) rows[ToString(type)] = Helm::ToJson(board);
  for (const HelmType type : tables->order) order.push_back(ToString(type));
  // The order is written only if writing the rows succeeded.
  return WriteTable(path, rows) && WriteTable(path + "Order", order);
}

Helmets::Helm Helmets::Helm::Parse(std::string_view json) {
  const Json members = ParseJson(json);
  if (!members.is_object()) throw JsonError("a board's row has to be an object: " + std::string(json));
  Helm helm;
  HelmReader reader(members);
  VisitMembers(helm, reader);
  return helm;
}

std::string Helmets::Helm::ToJson(const Helm& helm) {
  RowWriter writer;
  VisitMembers(helm, writer);
  return ToJsonText(writer.row);
}

}  // namespace play
