#pragma once

#include <string>

#include "engine/core/component.h"
#include "engine/core/enum_array.h"
#include "game/data/reward_type.h"

namespace play {

/// What a slot of the prize wheel gives.
ENUMERATION(WheelRewardType,
  Coin = 0, Key, Scorebooster, Headstart, KenzoSymbol, WembrastSymbol, SEB, MEB, LEB, VampireSymbol, WorkSymbol)

/// A slot of the wheel, as the popup's layout defines it.
struct WheelReward {
  WheelRewardType type = WheelRewardType::Coin;
  std::string icon;
  int count = 0;
  float probability = 0;  // relative to the other slots
  RECORD(WheelReward, type, icon, count, probability)

  RewardType rewardType() const {
    using enum RewardType;
    static const EnumArray<WheelRewardType, RewardType> byType{coins,       keys,           scorebooster, headstart2000,
                                                               kenzoSymbol, wembrastSymbol, seb,          meb,
                                                               leb,         vampireSymbol,  workerSymbol};
    return byType[type];
  }
};

}  // namespace play
