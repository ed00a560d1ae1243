#pragma once

#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "game/data/reward_type.h"

namespace play {

/// One of the video shop's four presents: drawn from its list each day, and paid once after so many videos.
struct VideoPresent {
  struct Item {
    RewardType rewardType = RewardType::coins;
    int amount = 1;
    int needCount = 1;  // videos
    float weight = 0;   // percent
    RECORD(Item, rewardType, amount, needCount, weight)
  };
  std::string name;  // begins its preference keys
  std::vector<Item> items;
  RECORD(VideoPresent, name, items)

  bool IsOffered() const;  // one of its items is of use to the player
  void Draw() const;       // today's item among those, with no video watched; nothing without one

  const Item& item() const;  // today's; only of a present that is offered
  int watched() const;
  bool completed() const { return watched() >= item().needCount; }
  bool IsOpen() const { return IsOffered() && !completed(); }
  bool IsBegun() const { return IsOpen() && watched() > 0; }

  void CountVideo() const;  // the last one pays, and opens the reward's popup
};

}  // namespace play
