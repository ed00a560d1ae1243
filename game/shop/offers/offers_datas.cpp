/*
 * Keeps the daily offers as a stored pool index and a bought flag for each slot, and reads the
 * offers themselves from an authored table. RefreshIfDue() is the entry point: it renews the picks
 * when the timer is due, then has PickOffer() replace unsold ones that left the sale. Callers
 * should run it before they read a slot.
 */
#include "game/shop/offers/offers_datas.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "game/data/authored_table.h"
#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_manager.h"

namespace play {

DEFINE(OffersDatas)

namespace {

constexpr Preference storedSlot{"TodayThreeReward_", "0,0"};  // the index, and 1 once it is bought

struct Timers {
  DateTimeS nextPick{"OffersRewardFreshTime", MaxTimes::NextMidnight};
  DateTimeS endOfDoubleDay{"BPX2FreshTime", [] { return clock.utc() + Duration::Days(1); }};
};
Global<Timers> timers;

bool IsInAnotherSlot(int index, int slot) {
  for (int other = 1; other <= OffersDatas::slotCount; ++other)
    if (other != slot && OffersDatas::TodayThreeReward(other).index == index) return true;
  return false;
}

}  // namespace

bool OneOffersRewardPool::IsForSale() const {
  const bool isInTokens = reward == RewardType::daibi || need == RewardType::daibi;
  return !isInTokens || BattlePassManager::Instance().TokensRemainValid();
}

const OffersDatas& OffersDatas::Instance() { return AuthoredTable<OffersDatas>("season/Offers"); }

OffersDatas::Slot OffersDatas::TodayThreeReward(int slot) {
  const std::string text = storedSlot.For(slot)();
  // "7,1" is pool index 7, bought; the default "0,0" is index 0, unbought. Text without a number
  // before the comma counts as index 0.
  return {ParseInt(std::string_view(text).substr(0, text.find(','))).value_or(0), text.ends_with(",1")};
}

void OffersDatas::SetTodayThreeReward(int slot, Slot value) {
  storedSlot.For(slot).Set(ToString(value.index) + (value.bought ? ",1" : ",0"));
}

/// An update may have shortened the pool since the offer was picked.
const OneOffersRewardPool& OffersDatas::OfferIn(int slot) {
  const std::vector<OneOffersRewardPool>& pool = Instance().rewardsPool;
  // A negative index turns into a huge unsigned number, so it falls back to entry 0 just like one
  // past the end. The pool must not be empty, or at() throws.
  const auto index = static_cast<std::size_t>(TodayThreeReward(slot).index);
  return pool.at(index < pool.size() ? index : 0);
}

void OffersDatas::RefreshIfDue() {
  GameStats& stats = GameStats::Instance();
  // A positive SetDailytimespan makes the pick due that much before the stored time.
  if (freshTime().NextFreeDTime() < clock.utc() + stats.SetDailytimespan) stats.SetOffersReward();
  for (int slot = 1; slot <= slotCount; ++slot)
    if (!TodayThreeReward(slot).bought && !OfferIn(slot).IsForSale()) PickOffer(slot);
}

void OffersDatas::PickOffer(int slot) {
  std::vector<int> choice;
  for (int index = 0; const OneOffersRewardPool& offer : Instance().rewardsPool) {
    // Slot 1 takes only video offers, the others only priced ones. The index counts skipped
    // entries too, so choice holds positions in the whole pool.
    if (offer.isVideo == (slot == 1) && offer.IsForSale() && !IsInAnotherSlot(index, slot)) choice.push_back(index);
    ++index;
  }
  // Without a candidate the slot gets index 0. The bought flag starts as false again.
  SetTodayThreeReward(slot, {.index = choice.empty() ? 0 : random.OneOf(choice)});
}

DateTimeS& OffersDatas::freshTime() { return timers->nextPick; }
DateTimeS& OffersDatas::freshTimeBPX2() { return timers->endOfDoubleDay; }
bool OffersDatas::TokensAreDoubled() { return freshTimeBPX2().NextFreeDTime() >= clock.utc(); }

}  // namespace play
