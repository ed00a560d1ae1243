#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/content/json.h"
#include "engine/core/fields.h"

namespace play {

/// What a mail or a gift code gives, in the server's words. Each of the two numbers its goods in its own way.
struct Good {
  std::string _type, _id, _num;  // nothing depends on `_type`
  RECORD(Good, _type, _id, _num)

  std::optional<int> amount() const;  // none when it is no number or below 1
};
using Goods = std::vector<Good>;

/// Reads a list of {"goods_type", "goods_id", "goods_num"}, texts or numbers, without those that have no amount. Throws
/// JsonError.
Goods ReadGoods(const Json& list);

}  // namespace play
