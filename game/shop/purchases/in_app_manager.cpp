/*
 * Turns a shortage of coins, keys or event tokens into the popup that reports it. `PurseOf` maps
 * the type to a balance getter, texts and a popup name, and the other functions go through it so
 * that title, amount and popup agree. The missing amount isn't stored: each call to `amount` reads
 * the player's balance again.
 */
#include "game/shop/purchases/in_app_manager.h"

#include "engine/core/text.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

struct Purse {
  int (PlayerInfo::*balance)() const;
  LanguageKey title, one, several;
  const char* popup;
};

// The entries are static, so the returned reference stays valid. A type other than `Coin` or
// `charge` falls back to keys.
const Purse& PurseOf(InAppDataType type) {
  using enum LanguageKey;
  static constexpr Purse coins{&PlayerInfo::amountOfCoins, NOT_ENOUGH_COINS, PURCHASE_COINS_ONE_NO_INTERNET,
                               PURCHASE_COINS_MULTIPLE_NO_INTERNET, "NotEnoughCurencyPopup"};
  static constexpr Purse keys{&PlayerInfo::amountOfKeys, NOT_ENOUGH_KEYS, PURCHASE_KEYS_ONE_NO_INTERNET,
                              PURCHASE_KEYS_MULTIPLE_NO_INTERNET, "NotEnoughCurencyPopup"};
  static constexpr Purse tokens{&PlayerInfo::amountOfDaibi, NOT_ENOUGH_EVENT_COINS,
                                PURCHASE_EVENT_COINS_ONE_NO_INTERNET, PURCHASE_EVENT_COINS_MULTIPLE_NO_INTERNET,
                                "NotEnoughEventCoinsPopup"};
  return type == InAppDataType::Coin ? coins : type == InAppDataType::charge ? tokens : keys;
}

}  // namespace

// With a cost of 500 and a balance of 320 this is 180. It is 0 or negative once the balance covers
// the cost.
int InAppManagerPopupData::amount() const { return cost - (PlayerInfo::Instance().*PurseOf(type).balance)(); }

std::string InAppManagerPopupData::popupTitle() const { return Strings::Get(PurseOf(type).title); }

std::string InAppManagerPopupData::popupDescription() const {
  const Purse& purse = PurseOf(type);
  return Format(Strings::Get(amount() > 1 ? purse.several : purse.one), "[C8283C]" + AmountText(amount()) + "[-]");
}

void InAppManager::SetupNativePopup(int cost, bool isPopup, InAppData::DataType type) {
  InAppManagerPopupData shortage{type, cost};
  const UIScreenController& screens = UIScreenController::Instance();
  // The name must be read before the push, while the popup in which the purchase began is still
  // the current one.
  if (isPopup && screens.isShowingPopup()) shortage.openers.push_back(screens.GetCurrentPopupName());
  SetupNativePopup(shortage);
}

void InAppManager::SetupNativePopup(const InAppManagerPopupData& shortage) {
  UIScreenController::Instance().PushPopup(PurseOf(shortage.type).popup, shortage);
}

}  // namespace play
