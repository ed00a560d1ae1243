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
  std::string method = {};                 // what the reward was given for
  std::string event3 = {};                 // the name under which it is reported; empty: not reported
  std::function<void()> getCallback = {};  // called when the popup has closed
};

/// The rewards that the popup shows at the same time: in the middle, left, right, upper left and upper right.
using Grant = std::vector<FreeRewardPopupData>;

/// Gives the player rewards, with or without a popup that shows them. Grants are paid at once, but shown one by one.
struct FreeRewardManager {
  struct Award {
    RECORD(Award, type, amount)
    RewardType type;
    int amount;
  };
  using Callback = std::function<void()>;

  /// Adds a reward of any kind to the profile. Coins, keys and event tokens are reported as `event`, if it is given.
  static void PayReward(RewardType type, int amount, std::string_view event = {});
  static void PayAwards(std::initializer_list<Award> awards, std::string_view event = {});
  /// Gives the player a character, and counts it for missions and achievements. The caller has to celebrate it. Returns
  /// false if the player already owned it.
  static bool MakeCharacterOwned(CharacterType type);

  // These pay rewards and show them.
  static void SetAwards(std::initializer_list<Award> awards, Callback callback = {});  // up to five awards
  static void SetRewardType(RewardType type, std::string_view method, std::string_view event3, int amount,
                            Callback callback = {});
  static void SetFreeViewReward(RewardType type, std::string_view method, std::string_view event3,
                                Callback callback = {});  // for watching a video
  static void SetCollectReward(std::string_view method, std::string_view event3, int amount,
                               Callback callback = {});  // the campaign's tokens; does nothing without a campaign
  /// For a day whose reward is an amount, not a chest, a character or a board.
  static void SetDailyLandingAward(const DailyLandingAward& award, std::string_view method, Callback callback = {});

  // These only show rewards, which the caller has already paid.
  static void ShowAwards(std::span<const Award> awards, Callback callback = {});
  static void SetWheelReward(const WheelReward& reward, std::string_view method, bool inFront,
                             Callback callback = {});  // `inFront`: the wheel was spun in the menu
  static void SetPayInShopAward(RewardType type, int amount, Callback callback = {});
};

}  // namespace play
