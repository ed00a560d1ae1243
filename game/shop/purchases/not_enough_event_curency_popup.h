#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

class Label;
class PriceTag;

/// "NotEnoughEventCoinsPopup" says how many event tokens are missing, and sells them for keys.
class NotEnoughEventCurencyPopup : public UIBaseScreen {
 public:
  COMPONENT(NotEnoughEventCurencyPopup, Title, description, amountLbl, buy)
  ACTIONS(NotEnoughEventCurencyPopup, Exchange)
  Ref<Label> Title, description, amountLbl;
  Ref<PriceTag> buy;

  static int KeysFor(int tokens);
  void Exchange();

  void Show() override;
};

}  // namespace play
