#pragma once

#include "engine/core/component.h"

namespace play {

class Label;

/// The player's purse at the top of a screen. It has no level, no picture and no way to the shop yet.
class CoinBoxSizer : public Component {
 public:
  COMPONENT(CoinBoxSizer, _coinsParent, _keysParent, coinAmountLabel, keyAmountLabel)
  Ref<Object> _coinsParent, _keysParent;  // the two parts; what is won flies to them
  Ref<Label> coinAmountLabel, keyAmountLabel;

  void Init(bool fundsEnabled, bool coinsEnabled, bool keysEnabled, bool updateAutomatically);
  void Refresh();

  void Enabled() override;
  void Disabled() override;

 private:
  void Follow();
  bool updateAutomatically_ = true;
};

}  // namespace play
