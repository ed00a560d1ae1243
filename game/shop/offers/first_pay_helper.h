#pragma once

#include "engine/core/component.h"

namespace play {

class Label;

/// The shop's banner that tells who joins the player with his first parcel. The shop's coins and
/// keys bring nobody.
class FirstPayHelper : public Component {
 public:
  COMPONENT(FirstPayHelper, row1, row2, child)
  Ref<Label> row1, row2;
  Ref<Object> child;

  bool Check();  // shows it while that character isn't owned, and says whether it does
};

}  // namespace play
