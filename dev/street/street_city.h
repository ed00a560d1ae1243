#pragma once

#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"

namespace play {

/// Models that follow one another along the street, the same place again and again.
struct StreetRow {
  RECORD(StreetRow, models, first, every, x, up, turn)
  std::vector<Asset<Template>> models;  // in turn
  float first = 0, every = 40;
  float x = 0, up = 0;
  float turn = 0;  // degrees
};

/// What stands beside the street in one city, and its air. A Light beside it has the rest of its colours.
class StreetCity : public Component {
 public:
  COMPONENT(StreetCity, horizon, skyBottom, skyTop, rows)
  Ref<Object> horizon;
  glm::vec4 skyBottom{1}, skyTop{1};
  std::vector<StreetRow> rows;

 private:
  void Created() override;
  void Enabled() override;
  void Disabled() override;
};

}  // namespace play
