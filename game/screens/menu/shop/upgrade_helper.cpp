/*
 * Fills one power-up's row and keeps its texts, tier and buy button current. InitPermanent has to
 * run first, because it gives the tier row and the button their type; until then RefreshUpgrade
 * does nothing. The button, the tier row and the score label may each be absent.
 */
#include "game/screens/menu/shop/upgrade_helper.h"

#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/strings.h"
#include "game/data/upgrades.h"
#include "game/profile/player_info.h"
#include "game/screens/menu/shop/ui_tier_helper.h"
#include "game/shop/purchases/buy_button_ingame.h"
#include "game/ui/language.h"

namespace play {

DEFINE(UpgradeHelper)

void UpgradeHelper::InitPermanent() {
  powerupIcon->SetSprite(Upgrades::upgrades().at(type).iconName);
  powerupIcon->aspect = Aspect::ByWidth;
  ShowTexts();
  if (tierHelper) tierHelper->SetupTiers(type);
  if (button) button->initBuyButton(type);
  hasInited_ = true;
}

void UpgradeHelper::ShowTexts() {
  const Upgrade& upgrade = Upgrades::upgrades().at(type);
  const int bonus = Truncate(PlayerInfo::Instance().GetPowerupDuration(PropType::scorebooster));
  // Only the score booster's name takes the bonus, so its title must be written again when its
  // tier changes.
  titleLbl->SetText(Language::Capitals(type == PropType::scorebooster ? Format(Strings::Get(upgrade.name), bonus)
                                                                      : Strings::Get(upgrade.name)));
  decriptionLbl->SetText(Strings::Get(upgrade.description));
}

void UpgradeHelper::RefreshTitle() {
  ShowTexts();
  if (type == PropType::scorebooster && scoreLbl)
    scoreLbl->SetText(Format("+{0}", Truncate(PlayerInfo::Instance().GetPowerupDuration(type))));
}

void UpgradeHelper::RefreshUpgrade(PropType changed) {
  if (!hasInited_) return;
  if (tierHelper) tierHelper->ResetTiers();
  // The flag is false for the row whose type was passed in and true for the others.
  if (button) button->Reload(type != changed);
}

}  // namespace play
