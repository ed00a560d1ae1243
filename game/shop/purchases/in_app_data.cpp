/*
 * Keeps two tables of products keyed by bill id: one compiled in with full product data, and one
 * read from "Text/Prices" that has little more than prices. Each table fills itself in its
 * constructor, and both are private to this code, which doesn't change them afterwards. `Find`
 * asks the compiled table first and the price table second, so a bill id present in both yields
 * the compiled product. `PriceOf` goes through `Find` and follows the same order.
 */
#include "game/shop/purchases/in_app_data.h"

#include <nlohmann/json.hpp>

#include "engine/core/global.h"
#include "engine/core/text.h"
#include "game/data/row.h"

namespace play {

namespace {

// The bill id isn't a field: it is the row's position in `rows`. The first two rows are equal but
// hold the ids 0 and 1, so removing or inserting a row before the end shifts the id of each row
// after it.
struct Row {
  const char* title;
  InAppDataType type;
  const char* icon;
  int coins, keys;
  const char* price;
  // Stays 0 for the coin and key rows, which state only the price text.
  float priceAmount = 0;
  int scoreBoosters = 0;
};
using enum InAppDataType;
// clang-format off
constexpr Row rows[] = {  // by bill id
    {"7500coins",      Coin, "jinbi1",            7'500,    0, "$0.99"},
    {"7500coins",      Coin, "jinbi1",            7'500,    0, "$0.99"},
    {"40000coins",     Coin, "jinbi2",           40'000,    0, "$4.99"},
    {"90000coins",     Coin, "jinbi3",           90'000,    0, "$9.99"},
    {"200000coins",    Coin, "jinbi4",          200'000,    0, "$19.99"},
    {"550000coins",    Coin, "jinbi5",          550'000,    0, "$49.99"},
    {"1250000coins",   Coin, "jinbi6",        1'250'000,    0, "$99.99"},
    {"10gems",         Key,  "diamond1",              0,   10, "$0.99"},
    {"55gems",         Key,  "diamond2",              0,   55, "$4.99"},
    {"110gems",        Key,  "diamond3",              0,  110, "$9.99"},
    {"250gems",        Key,  "diamond4",              0,  250, "$19.99"},
    {"700gems",        Key,  "diamond5",              0,  700, "$49.99"},
    {"1600gems",       Key,  "diamond6",              0, 1600, "$99.99"},
    {"scoreboost",     pack, "buzhidao",         50'000,   20, "$4.99", 4.99f, 5},
    {"doublecoins",    pack, "buzhidao",              0,    0, "$4.99", 4.99f},
    {"noads1",         pack, "RemoveAd",              0,    0, "$4.99", 4.99f},
    {"noads2",         pack, "RemoveAd",         40'000,    0, "$4.99", 4.99f},
    {"samira",         pack, "samira",                0,    0, "$7.99", 7.99f},
    {"speed",          pack, "speed",                 0,    0, "$7.99", 7.99f},
    {"lunaver",        pack, "lunaver",               0,    0, "$7.99", 7.99f},
    {"slamdunk",       pack, "slamdunk",              0,    0, "$9.99", 9.99f},
    {"starlightBoard", pack, "starlightBoard",        0,    0, "$1.99", 1.99f},
};
// clang-format on

struct Products : OrderedMap<int, InAppProfile> {
  Products() {
    // `row` must be a reference into `rows`, because its address gives the index: "10gems" stands
    // at index 7 and so becomes bill id 7. A copy would have an unrelated address.
    for (const Row& row : rows)
      (*this)[static_cast<int>(&row - rows)] = {.amountOfCoins = row.coins,
                                                .amountOfKeys = row.keys,
                                                .amountOfScoreboosters = row.scoreBoosters,
                                                .title = std::string("com.lomtra.") + row.title,
                                                .iconName = row.icon,
                                                .type = row.type,
                                                .isConsumable = true,
                                                .priceAmount = row.priceAmount,
                                                .price = row.price};
  }
};
Global<Products> products;

struct OtherPrices : OrderedMap<int, InAppProfile> {
  OtherPrices() {
    // Without the table the map stays empty, and `Find` then knows only the compiled products.
    const std::optional<Json> table = ReadTable("Text/Prices");
    if (!table) return;
    // Each key must be a whole number and each row must have both members. The entries have no
    // title and no amounts, so they serve for showing a price, not for telling what is granted.
    for (const auto& [billId, row] : table->items())
      (*this)[ParseInt(billId).value()] = {
          .type = pack,
          .priceAmount = static_cast<float>(Number(RequiredMember(row, "priceAmount"))),
          .price = String(RequiredMember(row, "price"))};
  }
};
Global<OtherPrices> otherPrices;

}  // namespace

// Works on a copy, so the original keeps its values. The price text survives; only the number is
// cleared.
InAppProfile InAppProfile::getInAppProfileClone(const InAppProfile& objectToClone) {
  InAppProfile clone = objectToClone;
  clone.isConsumable = false;
  clone.priceAmount = 0;
  return clone;
}

const OrderedMap<int, InAppProfile>& InAppData::inAppData() { return *products; }

// The pointer leads to the entry inside the table, which keeps ownership. The caller must test it
// for null.
const InAppProfile* InAppData::Find(int billId) {
  if (products->contains(billId)) return &products->at(billId);
  return otherPrices->contains(billId) ? &otherPrices->at(billId) : nullptr;
}

std::string InAppData::PriceOf(int billId) {
  const InAppProfile* product = Find(billId);
  return product ? product->price : std::string();
}

}  // namespace play
