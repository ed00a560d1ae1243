/*
 * Writes the two text rows of a first-purchase banner and hides it once the player has unlocked
 * the bonus character of PurchaseGrant.
 */
#include "game/shop/offers/first_pay_helper.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/characters.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/shop/purchases/purchase_grants.h"

namespace play {

DEFINE(FirstPayHelper)

bool FirstPayHelper::Check() {
  constexpr CharacterType bonus = PurchaseGrant::firstPurchaseBonus;
  const std::string& name = Strings::Get(Characters::characterData().at(bonus).name);
  row1->SetText(Format(Strings::Get(LanguageKey::UI_SCREEN_SHOP_FIRST_BUY_TIP1), name));
  row2->SetText(Strings::Get(LanguageKey::UI_SCREEN_SHOP_FIRST_BUY_TIP2));
  // Both rows are filled even if the banner ends up hidden. The result is read back from child
  // after this switch.
  child->SetActive(!PlayerInfo::Instance().IsUnlockCharacterType(bonus));
  return child->active();
}

}  // namespace play
