/*
 * Goods are kept as the texts that came, and an amount is parsed anew whenever it is needed.
 */
#include "game/social/mail/good.h"

#include <nlohmann/json.hpp>

#include "engine/core/text.h"

namespace play {

std::optional<int> Good::amount() const {
  const std::optional<int> number = ParseInt(_num);
  return number && *number > 0 ? number : std::nullopt;
}

Goods ReadGoods(const Json& list) {
  if (!list.is_array()) throw JsonError("the goods aren't a list");
  Goods goods;
  for (const Json& each : list) {
    const auto text = [&](std::string_view name) {
      const Json* member = Member(each, name);
      return member && !member->is_null() ? TextOf(*member) : std::string();
    };
    const Good good{text("goods_type"), text("goods_id"), text("goods_num")};
    // A missing or null member has become an empty text, which gives no amount; "0" and "-3" are
    // dropped here too.
    if (good.amount()) goods.push_back(good);
  }
  return goods;
}

}  // namespace play
