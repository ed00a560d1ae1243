#pragma once

#include <any>

#include "engine/core/component.h"

namespace play {

/// The base of every cell of a rank list: band headers and ranked rows.
class RankCell : public Component {
 public:
  COMPONENT(RankCell)
  virtual void RefreshUI(const std::any& /*row*/) {}  // shows the data of one row
};

}  // namespace play
