#pragma once

#include <vector>

#include "engine/core/component.h"
#include "game/data/reward_type.h"
#include "game/profile/timers.h"
#include "game/shop/purchases/price_tag.h"

namespace play {

/// An offer that can be picked for a day.
struct OneOffersRewardPool {
  RECORD(OneOffersRewardPool, isVideo, reward, rewardnum, need, neednum)
  bool isVideo = false;  // it costs a video instead of a price
  RewardType reward = RewardType::coins;
  int rewardnum = 0;
  RewardType need = RewardType::coins;  // the currency of the price: coins or daibi
  int neednum = 0;

  /// Offers that cost or give event tokens are for sale only while BattlePassManager::TokensRemainValid() is true.
  bool IsForSale() const;
  Currency currency() const { return need == RewardType::daibi ? Currency::EventTokens : Currency::Coins; }
};

/// The three offers of each UTC day, and the double day, on which the pass's tokens count twice:
/// content/season/Offers.json.
class OffersDatas : public Component {
 public:
  COMPONENT(OffersDatas, rewardsPool, BPX2price)
  std::vector<OneOffersRewardPool> rewardsPool;
  int BPX2price = 2500;  // of the double day, in event tokens

  static const OffersDatas& Instance();

  // ---- today's offers: slot 1 is for a video, 2 and 3 have a price
  static constexpr int slotCount = 3;
  struct Slot {
    int index = 0;  // in the pool
    bool bought = false;
  };
  static Slot TodayThreeReward(int slot);
  static void SetTodayThreeReward(int slot, Slot value);
  static const OneOffersRewardPool& OfferIn(int slot);

  /// Picks all offers on a new day. On any other day, replaces offers that are no longer for sale, unless the player
  /// has taken them.
  static void RefreshIfDue();
  static void PickOffer(int slot);  // picks one that is for sale and isn't in another slot
  static DateTimeS& freshTime();    // the time of the next pick
  static DateTime GetTomorrowZeroTime(DateTime time) { return time.nextMidnight(); }

  // ---- the double day
  static DateTimeS& freshTimeBPX2();  // the end of the double day
  static bool TokensAreDoubled();
};

}  // namespace play
