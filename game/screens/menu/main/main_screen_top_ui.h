#pragma once

#include "engine/core/component.h"

namespace play {

class Bar;
class Label;

/// The header of the main menu: the player's level, coins and keys. The player's picture is a PlayerHead.
class MainScreenTopUI : public Component {
 public:
  COMPONENT(MainScreenTopUI, coinAmountLabel, keyAmountLabel, levelAmountLabel, expSlider)
  Ref<Label> coinAmountLabel, keyAmountLabel, levelAmountLabel;
  Ref<Bar> expSlider;

  void Enabled() override;
  void Disabled() override;

 private:
  void OnCoinsChanged();
  void OnKeysChanged();
  void OnLevelChanged();
  void OnExpChanged();
};

}  // namespace play
