#pragma once

#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/motion/clip.h"

namespace play {

/// A row of turning figures that wanders through a card and is cut off at its edges.
class StreetCard : public Component {
 public:
  COMPONENT(StreetCard, figures, clip, gap, scale, turn, drift)
  std::vector<Asset<Template>> figures;
  Asset<Clip> clip;  // what they do
  float gap = 130;   // units between two
  float scale = 9;
  float turn = 60;   // degrees a second
  float drift = 20;  // units a second

 private:
  void Created() override;
  void Step() override;
  float way_ = 0;
};

}  // namespace play
