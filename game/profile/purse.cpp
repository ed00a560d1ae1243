/*
 * Adds to and takes from the player's balances, with one path for coins, keys and daibi. A
 * constant table gives each currency a row of member pointers, and both directions go through that
 * row: they set the balance, then raise the change event, then report to the statistics, so
 * listeners see the new balance. Payments count for missions there too, while earned coins count
 * only through the separate coin function.
 */
#include "engine/core/numbers.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/profile/price.h"
#include "game/progression/missions/tasks_manager.h"

namespace play {

/// What belongs to one currency: the balance, the event for its changes, the names in the statistics, and the missions
/// that count payments.
struct PlayerInfo::Purse {
  ProfileValue<int> PlayerInfo::* balance;
  Event<> PlayerInfo::* onChanged;  // null: there is no such event
  StatisticsEventOne addEvent, spendEvent;
  TaskTarget spendTarget;
};

const PlayerInfo::Purse& PlayerInfo::PurseOf(Currency currency) {
  using enum StatisticsEventOne;
  static constexpr std::array purses{
      // in the order of Currency; CollectUpgradeManager has the tokens of campaigns
      Purse{&PlayerInfo::coins_, &PlayerInfo::onCoinsChanged, coins_get, coins_spend, TaskTarget::SpendCoin},
      Purse{&PlayerInfo::keys_, &PlayerInfo::onKeysChanged, gems_get, gems_spend, TaskTarget::SpendKeys},
      Purse{&PlayerInfo::daibi_, nullptr, eventcoins_get, eventcoins_spend, TaskTarget::none}};
  return purses.at(static_cast<std::size_t>(currency));
}

void PlayerInfo::Add(Currency currency, int amount, std::string_view event) {
  const Purse& purse = PurseOf(currency);
  ProfileValue<int>& balance = this->*purse.balance;
  // The sum is made in 64 bits, as an int could overflow before the clamp. A negative amount adds
  // nothing.
  balance.Set(ClampToInt(std::int64_t{balance()} + std::max(amount, 0)));
  if (purse.onChanged) (this->*purse.onChanged)();
  if (!event.empty()) OrvelApp::Statistics3(purse.addEvent, event, amount);
}

void PlayerInfo::EarnCoins(int amount, std::string_view event) {
  Add(Currency::Coins, amount, event);
  if (amount > 0) TasksManager::Instance().PlayerDidThis(TaskTarget::EarnCoin, amount);
}

bool PlayerInfo::Spend(Currency currency, int price, std::string_view event, int skippedMission) {
  const Purse& purse = PurseOf(currency);
  ProfileValue<int>& balance = this->*purse.balance;
  // Refuses before anything changes: with a balance of 100, a price of 100 leaves 0, and 101
  // returns false.
  if (price < 0 || price > balance()) return false;
  balance.Set(balance() - price);
  if (purse.onChanged) (this->*purse.onChanged)();
  if (!event.empty()) OrvelApp::Statistics3(purse.spendEvent, event, price);
  if (price > 0 && purse.spendTarget != TaskTarget::none)
    TasksManager::Instance().PlayerDidThis(purse.spendTarget, price, skippedMission);
  return true;
}

bool PlayerInfo::CanPay(const Price& price) const {
  // The currency must be checked before it is dereferenced. Campaign prices fail, as their tokens
  // have no row here.
  return price.currency && price.campaign.empty() && (this->*PurseOf(*price.currency).balance)() >= price.amount;
}

}  // namespace play
