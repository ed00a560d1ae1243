#pragma once

#include "engine/core/component.h"
#include "game/data/prop_type.h"

namespace play {

class BuyButtonIngame;
class Label;
class Sprite;
class UITierHelper;

/// A row of the upgrade screen: one power-up, its tier, and the price of the next tier.
class UpgradeHelper : public Component {
 public:
  COMPONENT(UpgradeHelper, type, powerupIcon, titleLbl, decriptionLbl, scoreLbl, button, tierHelper)
  PropType type = PropType::_notset;
  Ref<Sprite> powerupIcon;
  Ref<Label> titleLbl, decriptionLbl;
  OptionalRef<Label> scoreLbl;  // only for the score booster: what it adds to the multiplier
  OptionalRef<BuyButtonIngame> button;
  OptionalRef<UITierHelper> tierHelper;

  void InitPermanent();  // fills the row
  void RefreshTitle();
  void RefreshUpgrade(PropType changed);  // after a tier was bought; does nothing before InitPermanent

 private:
  void ShowTexts();
  bool hasInited_ = false;
};

}  // namespace play
