/*
 * Holds the three chest tables, reads and writes them, and rolls and pays prizes from them.
 * LoadFile fills the tables, and the getters then look rows up by their enumeration key.
 * Chest::Roll draws one prize from each pool in turn, and PrizeEntryPool::Roll swaps prizes that
 * are of no use to the player. The remaining conversions handle rows in which some records are
 * stored as texts inside other records.
 */
#include "game/progression/chests/chests_data.h"

#include "engine/content/records.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/data/character_themes.h"
#include "game/data/characters.h"
#include "game/data/language_key.h"
#include "game/profile/player_info.h"
#include "game/progression/levels/experience.h"
#include "game/progression/levels/level_up_task_popup.h"
#include "game/progression/rows.h"
#include "game/progression/weighted.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

// The texts are the member names in a stored row. They have to keep matching the tables even if a
// field is renamed.
template <class Visitor> static void VisitMembers(PrizeEntryTemplate& prize, Visitor& visit) {
  visit("description", prize.description);
  visit("bg_small", prize.bg_small);
  visit("bg_large", prize.bg_large);
  visit("icon", prize.icon);
  visit("isSymbol", prize.isSymbol);
  visit("characterType", prize.characterType);
  visit("isProp", prize.isProp);
  visit("propType", prize.propType);
  visit("isExp", prize.isExp);
  visit("ExpPoint", prize.ExpPoint);
}

namespace {

constexpr const char* chestPath = "Text/Chest/chest";
constexpr const char* chestTemplatePath = "Text/Chest/chestTemplate";
constexpr const char* prizeTemplatePath = "Text/Chest/prizeEntryTemplate";

struct Tables {
  OrderedMap<ChestType, Chest> chests;
  OrderedMap<ChestType, ChestTemplate> chestTemplates;
  OrderedMap<PrizeEntryType, PrizeEntryTemplate> prizeTemplates;
};
// The getters return pointers into these maps. LoadFile clears the maps, so a pointer obtained
// before it must not be used afterwards.
Global<Tables> tables;

template <class Map, class Key> const typename Map::mapped_type* Find(const Map& map, Key key) {
  const auto found = map.find(key);
  return found == map.end() ? nullptr : &found->second;
}

/// Reads a record that is written as a text inside another record's row.
template <class T> void ReadText(const Json& row, const char* name, T& value) {
  // If the row lacks the member, `value` keeps its default.
  if (const Json* member = Member(row, name)) ReadJsonText(String(*member), value);
}

}  // namespace

// ---- prizes

PrizeEntry PrizeEntryPool::Roll() const {
  const PrizeEntry* picked = PickWeighted(prizeEntries);
  if (!picked) return {};
  // A copy, since the changes below depend on the player and must not reach the table.
  PrizeEntry prize = *picked;
  const PrizeEntryTemplate* entry = ChestsData::GetPrizeEntryTemplate(prize.itemType);
  if (entry && entry->IsRedundant()) {
    // Only the type changes: a range of 10 to 20 tokens becomes 10 to 20 keys.
    prize.itemType = PrizeEntryType::Key;
  } else if (entry && entry->isExp && PlayerInfo::Instance().amountOfLevel() >= Experience::topLevel) {
    prize.itemType = PrizeEntryType::Coin;
    // Each point of experience is worth 5 coins. With an ExpPoint of 100, a range of 1 to 3 boxes
    // becomes 500 to 1500 coins. The preview popup uses the same rate in its own constant, so
    // change both together.
    prize.min *= 5 * entry->ExpPoint;
    prize.max *= 5 * entry->ExpPoint;
  }
  return prize;
}

Price Chest::cost() const {
  if (unlockType == UnlockType::coin) return {Currency::Coins, price};
  if (unlockType == UnlockType::key) return {Currency::Keys, price};
  return {};
}

std::vector<PrizeEntry> Chest::Roll() const {
  std::vector<PrizeEntry> prizes;
  for (const PrizeEntryPool& pool : PrizeEntryses) {
    // Pools are used from the front: with 3 pools and an entryCount of 2, the last pool is never
    // drawn. With fewer pools than entryCount, the chest just has fewer prizes.
    if (static_cast<int>(prizes.size()) >= entryCount) break;
    PrizeEntry& prize = prizes.emplace_back(pool.Roll());
    // Replaces the range by one amount, stored in both fields: a range of 5 to 8 gives 5, 6 or 7.
    // Code that pays or shows a rolled prize relies on this and reads only `min`.
    prize.min = prize.max = random.From(prize.min).Below(prize.max);
  }
  return prizes;
}

// The flags are tested in a fixed order and the first true one decides. A prize with no flag, such
// as one from an empty row, pays nothing.
void PrizeEntryTemplate::PayoutReward(int amount) const {
  PlayerInfo& player = PlayerInfo::Instance();
  if (isSymbol) return player.CollectSymbol(characterType, amount);
  if (isProp) return player.IncreaseUpgradeAmount(propType, amount);
  if (!isExp) return;

  // Widened before the multiplication, so that a large amount times ExpPoint doesn't overflow an
  // int.
  player.AddExp(std::int64_t{amount} * ExpPoint);
  if (!player.hadLevelup) return;
  UIScreenController& screens = UIScreenController::Instance();
  if (screens.IsPopupAlreadyQueued("BattlePassPopup")) screens.ClosePopupplus("BattlePassPopup");
  LevelUp_TaskPopup::QueueIfDue();
}

// Prizes other than tokens are never redundant; experience at the top level is handled separately
// in PrizeEntryPool::Roll.
bool PrizeEntryTemplate::IsRedundant() const { return isSymbol && PlayerInfo::Instance().CheckSymbol(characterType); }

int PrizeEntryTemplate::Total() const {
  if (!isSymbol) return -1;
  const PlayerInfo& player = PlayerInfo::Instance();
  // The character itself comes first; its outfits count only once its collection is complete.
  if (!player.IsCollectionComplete(characterType)) return Characters::characterData().at(characterType).Price;
  const std::vector<CharacterTheme>* outfits = CharacterThemes::TryGetCustomThemesForChar(characterType);
  // Outfits are numbered from 1, so outfit 1 is element 0 of the list. The first locked one in
  // list order sets the price, and a character without a list skips the loop.
  for (int outfit = 1; outfits && outfit <= static_cast<int>(outfits->size()); ++outfit)
    if (!player.IsThemeUnlockedForCharacter(characterType, outfit))
      return outfits->at(static_cast<std::size_t>(outfit - 1)).price;
  return -1;
}

int PrizeEntryTemplate::Have() const {
  return isSymbol ? PlayerInfo::Instance().GetCollectedSymbols(characterType) : -1;
}

// ---- rows

PrizeEntryTemplate PrizeEntryTemplate::Parse(std::string_view json) { return ReadRow<PrizeEntryTemplate>(json); }
std::string PrizeEntryTemplate::ToJson(const PrizeEntryTemplate& prize) { return WriteRow(prize); }

// "one", "two" and each feature are JSON texts inside strings, so they are parsed a second time.
// "features" is itself such a text, with its features as texts inside it: three levels in all.
ChestTemplate ChestTemplate::Parse(std::string_view json) {
  const Json row = ParseJson(json);
  ChestTemplate chest;
  const RowReader reader(row);
  reader("description", chest.description);
  ReadText(row, "one", chest.one);
  ReadText(row, "two", chest.two);
  if (const Json* list = Member(row, "features"))
    for (const Json& feature : ParseJson(String(*list))) ReadJsonText(String(feature), chest.features.emplace_back());
  return chest;
}

std::string ChestTemplate::ToJson(const ChestTemplate& chest) {
  Json list = Json::object();
  // The size before the insertion is the key, so the features are stored under "0", "1", "2" and
  // so on. Parse ignores these keys and reads only the values.
  for (const Feature& feature : chest.features)
    list[ToString(list.size())] = play::ToJson(feature, EnumFormat::AsNumbers);
  RowWriter writer;
  writer("description", chest.description);
  writer("one", play::ToJson(chest.one));
  writer("two", play::ToJson(chest.two));
  writer("features", ToJsonText(list));
  return ToJsonText(writer.row);
}

// ---- the tables

OrderedMap<ChestType, Chest>& ChestsData::chests() { return tables->chests; }
OrderedMap<ChestType, ChestTemplate>& ChestsData::chestTemplates() { return tables->chestTemplates; }
OrderedMap<PrizeEntryType, PrizeEntryTemplate>& ChestsData::prizeEntryTemplates() { return tables->prizeTemplates; }

const Chest* ChestsData::GetChest(ChestType type) { return Find(tables->chests, type); }
const ChestTemplate* ChestsData::GetChestTemplate(ChestType type) { return Find(tables->chestTemplates, type); }
const PrizeEntryTemplate* ChestsData::GetPrizeEntryTemplate(PrizeEntryType type) {
  return Find(tables->prizeTemplates, type);
}

namespace {

// The number of pools matches the entryCount of 3, so whoever edits the tables starts from a
// consistent chest.
Chest EmptyChest(ChestType type) { return {type, UnlockType::coin, 0, 3, std::vector<PrizeEntryPool>(3)}; }
// The key is unused; it is there so that the function fits the `empty` parameter of LoadTable.
template <class Row, class Key> Row Empty(Key) { return {}; }

/// Loads the rows in the order of the enumeration, and skips names that it doesn't have.
template <class Key, class Row>
bool LoadTable(OrderedMap<Key, Row>& rows, const char* path, Row (*parse)(std::string_view), Row (*empty)(Key)) {
  // The old rows go first, so if reading or parsing throws, this table is left empty rather than
  // outdated.
  rows.clear();
  const std::optional<Json> file = ReadTable(path);
  if (!file) {
    // Keeps what follows the last slash: "Text/Chest/chest" gives "chest".
    const std::string_view name = std::string_view(path).substr(std::string_view(path).rfind('/') + 1);
    LogError(Format("The {0} file is not exist at /{0}.", name));
    for (const Key key : EnumValues<Key>())
      if (key != Key::None) rows.insert_or_assign(key, empty(key));
    return false;
  }
  if (!file->is_object()) throw JsonError(std::string(path) + " isn't an object");
  // Rows are gathered in file order first, then moved over in enumeration order: a file with Gold
  // before Normal still yields Normal, Gold. A kind that the file lacks gets no row here, unlike
  // when the whole file is missing, so its getter returns null.
  OrderedMap<Key, Row> read;
  EachRow(path, *file, [&](const std::string& name, const std::string& row) {
    if (const std::optional<Key> key = FromName<Key>(name)) read.insert_or_assign(*key, parse(row));
  });
  for (const Key key : EnumValues<Key>())
    if (const Row* row = Find(read, key)) rows.insert_or_assign(key, *row);
  return true;
}

template <class Key, class Row>
bool SaveTable(const OrderedMap<Key, Row>& rows, const char* path, std::string (*write)(const Row&)) {
  Json file = Json::object();
  for (const auto& [key, row] : rows) file[ToString(key)] = write(row);
  return WriteTable(path, file);
}

}  // namespace

bool ChestsData::LoadFile() {
  // Three separate statements, so that each table is loaded even if an earlier one is missing.
  // Joined directly with &&, the first failure would leave the later tables unloaded.
  const bool chests = LoadTable(tables->chests, chestPath, FromJson<Chest>, EmptyChest);
  const bool looks = LoadTable(tables->chestTemplates, chestTemplatePath, ChestTemplate::Parse, Empty);
  const bool prizes = LoadTable(tables->prizeTemplates, prizeTemplatePath, PrizeEntryTemplate::Parse, Empty);
  return chests && looks && prizes;
}

bool ChestsData::SaveFile() {
  // A lambda doesn't match a function pointer when template arguments are deduced, which is why
  // the call below names its types.
  const auto writeChest = [](const Chest& chest) { return ToJson(chest, EnumFormat::AsNumbers); };
  // Stops at the first table that can't be written; those written before it stay written.
  return SaveTable<ChestType, Chest>(tables->chests, chestPath, writeChest) &&
         SaveTable(tables->chestTemplates, chestTemplatePath, ChestTemplate::ToJson) &&
         SaveTable(tables->prizeTemplates, prizeTemplatePath, PrizeEntryTemplate::ToJson);
}

}  // namespace play
