/*
 * Carries out purchases for coins, keys, event tokens and campaign tokens. Most go through `Pay`,
 * which refuses a missing price, opens the shortage popup if the balance is too low, and otherwise
 * takes the money and saves. Only after that are the goods added and the result reported to the
 * requester. Characters follow their own path with `RefuseIfShort` and `Spend`, because a callback
 * has to run between the check and the payment.
 */
#include "game/shop/purchases/purchase_handler.h"

#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/data/character_themes.h"
#include "game/data/helmets.h"
#include "game/data/upgrades.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/progression/notifications_observer.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/shop/purchases/character_screen_manager.h"
#include "game/shop/purchases/in_app_manager.h"
#include "game/shop/purchases/price_tag.h"
#include "game/track/powerups/helmet_manager.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

PlayerInfo& Player() { return PlayerInfo::Instance(); }
void Report(TaskTarget target, int magnitude) { TasksManager::Instance().PlayerDidThis(target, magnitude); }

/// Returns true if the player has too little, and then opens the popup that says what is missing.
bool RefuseIfShort(const Price& price, bool isPopup) {
  if (price.currency == Currency::CampaignTokens) {
    // A balance equal to the price is enough. Campaign tokens have a popup of their own, so they
    // never reach the code for the other currencies.
    if (CollectUpgradeManager::Instance().GetTokens(price.campaign) >= price.amount) return false;
    UIScreenController::Instance().PushPopup("ActiviteCollectionPopup");
    return true;
  }
  using enum InAppDataType;
  const InAppDataType type = price.currency == Currency::Coins ? Coin : price.currency == Currency::Keys ? Key : charge;
  // Builds a shortage only to let it compare the price with the right balance; 0 or less means
  // that the player can pay.
  if (InAppManagerPopupData{type, price.amount}.amount() <= 0) return false;
  InAppManager::SetupNativePopup(price.amount, isPopup, type);
  return true;
}

// The currency must be set, because it is dereferenced. Callers either pass one or have tested the
// price with `IsOnSale`.
void Spend(const Price& price, std::string_view event = {}) {
  if (price.currency == Currency::CampaignTokens)
    CollectUpgradeManager::Instance().AddTokens(price.campaign, -price.amount);
  else Player().Spend(*price.currency, price.amount, event);
  SaveTogether();
}

/// Returns false if the player has too little, or if there is no price, which the tables mark with -1.
bool Pay(const Price& price, bool isPopup, std::string_view event = {}) {
  // The test for a negative amount comes first, so a thing without a price fails quietly and opens
  // no popup.
  if (price.amount < 0 || RefuseIfShort(price, isPopup)) return false;
  Spend(price, event);
  return true;
}

bool SellBoard(HelmType type, bool isPopup, IPurchaseHandler& requester) {
  const Price price = PriceOf(type);
  const bool isOnSale = PurchaseHandler::IsOnSale(price);
  if (!isOnSale) LogWarning("Cannot buy helmet with unlocktype: " + ToString(Helmets::helmData().at(type).unlockType));
  // `Pay` has to stay last: a board that isn't on sale or is already unlocked must neither cost
  // anything nor open a popup. Each way out calls the requester exactly once.
  if (!isOnSale || HelmetManager::isHelmetUnlocked(type) || !Pay(price, isPopup)) {
    requester.PurchaseFailure();
    return false;
  }
  Player().UnlockHelmet(type);
  requester.PurchaseSuccessful();
  return true;
}

int NextTierPrice(PropType type) {
  const Upgrade& upgrade = Upgrades::upgrades().at(type);
  const int next = Player().GetCurrentTier(type) + 1;
  // With 6 tiers, a player on tier 4 gets the price of tier 5, and one on tier 5 gets -1, which
  // `Pay` refuses.
  return next < upgrade.numberOfTiers ? upgrade.getPrice(next) : -1;
}

void RaiseTier(PropType type) {
  Player().IncreasePowerupTier(type);
  Report(TaskTarget::HaveUpgrades, 1);
  SaveTogether();
}

}  // namespace

// ---- characters and boards

bool PurchaseHandler::IsOnSale(const Price& price) {
  // A price with a campaign also needs that campaign's pack to be live; a price without one needs
  // only a currency.
  return price.currency && (price.campaign.empty() || CollectUpgradeManager::Instance().GetLivePack(price.campaign));
}

void PurchaseHandler::PurchaseCharacter(CharacterType characterType, int themeIndex, bool isPopup,
                                        const std::function<void()>& buySuccessCallBack) {
  const Characters::Model& row = Characters::characterData().at(characterType);
  // Null means that the character itself is for sale rather than an outfit, which decides below
  // both the ownership test and what is unlocked.
  const CharacterTheme* outfit = CharacterThemes::GetThemeForCharacter(characterType, themeIndex);
  const Price price = PriceOf(characterType, themeIndex);
  const bool isOnSale = IsOnSale(price);
  if (!isOnSale) LogWarning("Cannot buy character with unlocktype: " + ToString(row.unlockType));
  const bool owned = outfit ? Player().IsThemeUnlockedForCharacter(characterType, themeIndex)
                            : Player().IsUnlockCharacterType(characterType);
  // The shortage is tested last because it may open a popup, which would be wrong for something
  // owned or not on sale.
  if (!isOnSale || owned || RefuseIfShort(price, isPopup)) return CharacterScreenManager::CharacterPurchaseFailure();

  // Runs once the purchase is certain but before the balance changes, so the callback still sees
  // the old balance.
  if (buySuccessCallBack) buySuccessCallBack();
  Spend(price);
  // Progress on the character's task counts only if it was bought for coins.
  if (price.currency == Currency::Coins && row.taskTargetKey != TaskTarget::none) Report(row.taskTargetKey, 1);
  if (outfit) Player().UnlockTheme(characterType, themeIndex);
  else FreeRewardManager::MakeCharacterOwned(characterType);
  NotificationsObserver::NotifyNotificationDataChange(NotificationType::CharacterCanUnlock);
  CharacterScreenManager::CharacterPurchaseSuccessful(characterType, themeIndex, true);
}

void PurchaseHandler::PurchaseHelmetTheme(HelmType helmetType, IPurchaseHandler& requester) {
  // The requester has already been told of the success when the animation starts.
  if (SellBoard(helmetType, false, requester)) UIScreenController::Instance().ShowUnlockAnimationForHelmet(helmetType);
}

void PurchaseHandler::PurchaseHelmet(HelmType helmetType, IPurchaseHandler& requester) {
  SellBoard(helmetType, true, requester);
}

// ---- consumables, tiers and chests

void PurchaseHandler::PurchaseUpgrade(PropType type, bool isPopup, IPurchaseHandler& requester, int number) {
  // Only these three types are kept in stock and sold by number.
  const bool hasStock = type == PropType::helmet || type == PropType::headstart2000 || type == PropType::scorebooster;
  // The total is the price at index 0 times the number: 3 pieces at 300 cost 900. A number below 1
  // is refused before that, as it would make the total 0 or negative.
  if (!hasStock || number < 1 || !Pay({Currency::Coins, Upgrades::upgrades().at(type).getPrice(0) * number}, isPopup))
    return requester.PurchaseFailure();
  Player().IncreaseUpgradeAmount(type, number);
  if (type == PropType::headstart2000) Report(TaskTarget::HaveHeadStartLarge, number);
  requester.PurchaseSuccessful();
}

void PurchaseHandler::PurchaseUpgradeTiers(PropType type, bool isPopup, IPurchaseHandler& requester) {
  // At the highest tier the price is -1, so this ends in a failure without a popup.
  if (!Pay({Currency::Coins, NextTierPrice(type)}, isPopup)) return requester.PurchaseFailure();
  RaiseTier(type);
  requester.PurchaseSuccessful();
  (*OnUpgradePurchase)(type);
}

void PurchaseHandler::PurchaseUpgradeFreeTiers(PropType type) {
  // Nothing is paid, but the price still tells whether there is a next tier. At the highest one,
  // nothing is raised and no event is sent.
  if (NextTierPrice(type) < 0) return;
  RaiseTier(type);
  (*OnUpgradePurchase)(type);
}

// Takes only the payment; the chest isn't opened here, so the requester acts on the success call.
// An unknown chest type ends in failure.
void PurchaseHandler::PurchaseChest(ChestType chestType, IPurchaseHandler& requester) {
  const Chest* chest = ChestsData::GetChest(chestType);
  // Chests that the shop opens for a video or for free are sold for coins, too.
  const bool isPaid = chest && Pay({chest->cost().currency.value_or(Currency::Coins), chest->price}, true);
  if (isPaid) requester.PurchaseSuccessful();
  else requester.PurchaseFailure();
}

// True means that the amount has already been taken, so the caller must then deliver what it
// charged for.
bool PurchaseHandler::Charge(Currency currency, int amount, std::string_view event) {
  return Pay({currency, amount}, true, event);
}

// Opens the popup whatever the balance is, despite the name, so the caller must have found the
// shortage first.
void PurchaseHandler::PurchaseKeysIfNeeded(int amountToSaveMe) {
  InAppManager::SetupNativePopup(amountToSaveMe, true, InAppDataType::Key);
}
void PurchaseHandler::PurchaseCoinsIfNeeded(int amountToSaveMe) {
  InAppManager::SetupNativePopup(amountToSaveMe, true, InAppDataType::Coin);
}

}  // namespace play
