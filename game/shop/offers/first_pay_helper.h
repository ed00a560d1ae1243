#pragma once

#include "engine/core/component.h"

namespace play {

class Label;

/// The banner that shows which character comes with the player's first pack. Buying the shop's coins or keys brings no
/// character.
class FirstPayHelper : public Component {
 public:
  COMPONENT(FirstPayHelper, row1, row2, child)
  Ref<Label> row1, row2;
  Ref<Object> child;

  bool Check();  // shows the banner until the player owns that character; returns whether it is shown
};

}  // namespace play
