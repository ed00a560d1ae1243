#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/content/json.h"
#include "engine/core/fields.h"

namespace play {

/// One of the goods in a mail or a gift code, as the server sends it. Email and RecodeManager know what each `_id`
/// means.
struct Good {
  std::string _type, _id, _num;  // `_type` isn't used
  RECORD(Good, _type, _id, _num)

  std::optional<int> amount() const;  // nullopt unless `_num` is a number above 0
};
using Goods = std::vector<Good>;

/// Reads a list of {"goods_type", "goods_id", "goods_num"}, whose values may be texts or numbers. Skips goods without a
/// valid amount. Throws JsonError if it isn't a list.
Goods ReadGoods(const Json& list);

}  // namespace play
