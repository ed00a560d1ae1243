#pragma once

#include <vector>

#include "engine/core/component.h"
#include "game/data/reward_type.h"
#include "game/profile/timers.h"
#include "game/shop/purchases/price_tag.h"

namespace play {

struct OneOffersRewardPool {
  RECORD(OneOffersRewardPool, isVideo, reward, rewardnum, need, neednum)
  bool isVideo = false;  // it costs a video instead of a price
  RewardType reward = RewardType::coins;
  int rewardnum = 0;
  RewardType need = RewardType::coins;  // or daibi
  int neednum = 0;

  bool IsForSale() const;  // not if it costs or gives event tokens that don't last
  Currency currency() const { return need == RewardType::daibi ? Currency::EventTokens : Currency::Coins; }
};

/// The three offers of each UTC day and the day of double tokens: content/season/Offers.json.
class OffersDatas : public Component {
 public:
  COMPONENT(OffersDatas, rewardsPool, BPX2price)
  std::vector<OneOffersRewardPool> rewardsPool;
  int BPX2price = 2500;  // event tokens

  static const OffersDatas& Instance();

  // ---- today's offers: slot 1 is for a video, 2 and 3 have a price
  static constexpr int slots = 3;
  struct Slot {
    int index = 0;  // in the pool
    bool bought = false;
  };
  static Slot TodayThreeReward(int slot);
  static void SetTodayThreeReward(int slot, Slot value);
  static const OneOffersRewardPool& OfferIn(int slot);

  static void DrawIfDue();        // all on a new day, and each that isn't for sale any more, unless he has taken it
  static void Draw(int slot);     // one that is for sale and that no other slot has
  static DateTimeS& freshTime();  // of the next draw
  static DateTime GetTomorrowZeroTime(DateTime time) { return time.nextMidnight(); }

  // ---- the double day
  static DateTimeS& freshTimeBPX2();  // its end
  static bool TokensAreDoubled();
};

}  // namespace play
