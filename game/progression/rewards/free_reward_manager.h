#pragma once

#include <functional>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/character_type.h"
#include "game/data/reward_type.h"
#include "game/progression/daily/daily_landing_awards.h"
#include "game/progression/wheel/wheel_reward.h"

namespace play {

/// One reward that the popup "GetFreeRewardPopup" shows.
struct FreeRewardPopupData {
  RewardType rewardType = RewardType::notset;
  int num = 0;
  std::string method = {};                 // what it was given for
  std::string event3 = {};                 // how the popup reports it; empty: not at all
  std::function<void()> getCallback = {};  // once the popup has closed
};

/// What one opening of that popup shows: the reward in the middle, then left, right, upper left and upper right.
using Grant = std::vector<FreeRewardPopupData>;

/// Gives the player rewards, with or without the popup that shows them. Grants are paid at once and shown one after
/// the other.
struct FreeRewardManager {
  struct Award {
    RECORD(Award, type, amount)
    RewardType type;
    int amount;
  };
  using Callback = std::function<void()>;

  /// The one switch from a kind of reward to the profile. Coins, keys and event tokens are reported under `pos`, if
  /// given.
  static void PayReward(RewardType type, int amount, std::string_view pos = {});
  static void GetAwards(std::initializer_list<Award> awards, std::string_view pos = {});
  /// Gives the character and counts it for missions and achievements; the caller celebrates. False if it was owned.
  static bool MakeCharacterOwned(CharacterType type);

  // Pay and show
  static void SetAwards(std::initializer_list<Award> awards, Callback callback = {});  // up to five
  static void SetRewardType(RewardType type, std::string_view method, std::string_view event3, int amount,
                            Callback callback = {});
  static void SetFreeViewReward(RewardType type, std::string_view method, std::string_view event3,
                                Callback callback = {});  // for a video
  static void SetCollectReward(std::string_view method, std::string_view event3, int amount,
                               Callback callback = {});  // nothing without a campaign
  /// For a day that brings an amount: no chest, character or board.
  static void SetDailyLandingAward(const DailyLandingAward& award, std::string_view method, Callback callback = {});

  // Show what the caller has paid
  static void ShowAwards(std::span<const Award> awards, Callback callback = {});
  static void SetWheelReward(const WheelReward& reward, std::string_view method, bool inFront,
                             Callback callback = {});  // inFront: spun in the menu
  static void SetPayInShopAward(RewardType type, int amount, Callback callback = {});
};

}  // namespace play
