#include "game/social/mail/good.h"

#include <nlohmann/json.hpp>

namespace play {

Goods ReadGoods(const Json& list) {
  if (!list.is_array()) throw JsonError("the goods are no list");
  Goods goods;
  for (const Json& each : list) {
    const auto text = [&](std::string_view name) {
      const Json* member = Member(each, name);
      return member ? String(*member) : std::string();
    };
    goods.push_back({text("goods_type"), text("goods_id"), text("goods_num")});
  }
  return goods;
}

}  // namespace play
