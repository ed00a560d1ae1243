#pragma once

#include <any>

#include "engine/core/component.h"

namespace play {

/// The base class of all cells in rank lists: headings and players' rows.
class RankCell : public Component {
 public:
  COMPONENT(RankCell)
  virtual void RefreshUI(const std::any& /*row*/) {}  // shows the data of one row
};

}  // namespace play
