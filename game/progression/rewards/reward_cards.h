#pragma once

#include <string_view>
#include <vector>

#include "engine/core/component.h"

namespace play {

class Widget;

/// Lays out what the player has won on the cards below it, three in a row. Each card is a RewardIcon.
class RewardCards : public Component {
 public:
  COMPONENT(RewardCards, pitch, frame)
  glm::vec2 pitch{180, 190};  // from one to the next
  Ref<Widget> frame;          // grows by each further row

  struct Reward {
    std::string_view icon;
    int amount = 0;
  };
  void Show(const std::vector<Reward>& rewards);  // as many as there are cards

  void Created() override;

 private:
  int frameHeight_ = 0;  // for one row
};

}  // namespace play
