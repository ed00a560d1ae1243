#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "engine/core/ordered_map.h"
#include "game/data/reward_type.h"

namespace play {

class TimeCoolDown;

/// What a completed mission is worth.
ENUMERATION(LevelAwardType, Coin = 0, Exp, Gem)

/// Prizes of the video box. Collect is the campaign's tokens. Kenzo, Wembrast, Vampire and Work are tokens of
/// characters (see CharacterOf).
ENUMERATION(LevelPrizeType, SEB = 0, MEB, LEB, Coin, Gem, Collect, Kenzo, Wembrast, Vampire, Work, None)
RewardType RewardOf(LevelPrizeType prize);  // `notset` for None

/// What the player's levels cost and bring. Levels are grouped into bands, which content/Characters/levelExp defines.
struct LevelExpManager {
  using PrizeEntryType = LevelPrizeType;

  struct LevelAwardStruct {
    LevelAwardType levelAwardType = LevelAwardType::Coin;
    int awardNum = 0;
    RECORD(LevelAwardStruct, levelAwardType, awardNum)
  };
  struct PrizeEntry {
    PrizeEntryType itemType = PrizeEntryType::SEB;
    float weight = 0;      // relative to the other entries of the list
    int min = 0, max = 0;  // the amount is at least `min` and less than `max`
    RECORD(PrizeEntry, itemType, weight, min, max)
  };

  struct LevelExpData {
    int minLevel = 0;
    int maxLevel = 0;                             // the first level above the band
    int expCoefficient = 0;                       // getting from level L to the next costs this times (L - 1), plus 50
    int levelupReward = 0, levelAwardAmount = 0;  // in the table, but not used
    std::vector<LevelAwardStruct> levelAwards = {};                                     // for each completed mission
    std::vector<PrizeEntry> prizeEntries = {}, prizeEntries2 = {}, prizeEntries3 = {};  // prizes of the video box
    RECORD(LevelExpData, minLevel, maxLevel, expCoefficient, levelupReward, levelAwardAmount, levelAwards, prizeEntries,
           prizeEntries2, prizeEntries3)

    bool Contains(float level) const {
      return static_cast<float>(minLevel) <= level && level < static_cast<float>(maxLevel);
    }
    // These return null if the list is empty.
    const PrizeEntry* Roll() const;            // picked by weight
    const PrizeEntry* Roll2(int count) const;  // the entry for coins, whatever `count` is
    const PrizeEntry* Roll3() const;           // picked by weight from the tokens that the player still needs
  };

  static OrderedMap<int, LevelExpData>& levelExpDatas();  // in the order of the table

  /// Returns the first band that has the level, or null. A band whose key is at least the number of bands has all
  /// levels that no earlier band has.
  static const LevelExpData* BandOf(float level);
  static float GetExpCoefficient(int level);
  static float GetNeededExp(int level);  // to reach the next level
  static OrderedMap<LevelAwardType, int> GetTaskLevelRewards(float level);
  /// The prizes of the free video box: three if `withCollect`, otherwise two. They are null if no band has the level.
  /// `count` has no effect.
  static std::vector<const PrizeEntry*> GetLevelFreeViewBox(float level, int count, bool withCollect);

  static TimeCoolDown NextTaskCoolDown();  // lasts four hours; nothing in the game starts it yet

  /// If the table is missing, uses built-in bands and returns false. If it is empty or isn't an object, keeps the old
  /// bands and returns false. Throws JsonError if a row is faulty.
  static bool LoadFile();
  static bool SaveFile();  // for people who edit the table
};

}  // namespace play
