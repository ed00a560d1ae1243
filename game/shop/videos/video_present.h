#pragma once

#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "game/data/reward_type.h"

namespace play {

/// One of the video shop's four presents. Its item is picked from a list each day, and is paid once, after a number of
/// videos.
struct VideoPresent {
  struct Item {
    RewardType rewardType = RewardType::coins;
    int amount = 1;
    int needCount = 1;  // the number of videos
    float weight = 0;   // percent
    RECORD(Item, rewardType, amount, needCount, weight)
  };
  std::string name;  // its preference keys begin with this
  std::vector<Item> items;
  RECORD(VideoPresent, name, items)

  bool IsOffered() const;  // at least one item is of use to the player
  /// Picks today's item from the useful ones, and resets `watched`. Does nothing if there is none.
  void PickItem() const;

  const Item& item() const;  // today's item; call this only if the present is offered
  int watched() const;
  bool completed() const { return watched() >= item().needCount; }
  bool IsOpen() const { return IsOffered() && !completed(); }
  bool IsBegun() const { return IsOpen() && watched() > 0; }

  void OnVideoWatched() const;  // the last video pays, and opens the reward's popup
};

}  // namespace play
