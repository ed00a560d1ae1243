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

/// Prizes of the video box; the last four are tokens of characters (CharacterOf).
ENUMERATION(LevelPrizeType, SEB = 0, MEB, LEB, Coin, Gem, Collect, Kenzo, Wembrast, Vampire, Work, None)
RewardType RewardOf(LevelPrizeType prize);  // `notset` for None

/// The player's levels in bands: what they cost and what they bring. From content/Characters/levelExp.
struct LevelExpManager {
  using PrizeEntryType = LevelPrizeType;

  struct LevelAwardStruct {
    LevelAwardType levelAwardType = LevelAwardType::Coin;
    int awardNum = 0;
    RECORD(LevelAwardStruct, levelAwardType, awardNum)
  };
  struct PrizeEntry {
    PrizeEntryType itemType = PrizeEntryType::SEB;
    float weight = 0;      // against the others of its list
    int min = 0, max = 0;  // the amount lies below max
    RECORD(PrizeEntry, itemType, weight, min, max)
  };

  struct LevelExpData {
    int minLevel = 0;
    int maxLevel = 0;                                // no longer in the band
    int expCoefficient = 0;                          // leaving level L costs this times (L − 1), and 50
    int levelupReward = 0, levelAwardAmount = 0;     // kept, read by nothing
    std::vector<LevelAwardStruct> levelAwards = {};  // of each mission
    std::vector<PrizeEntry> prizeEntries = {}, prizeEntries2 = {}, prizeEntries3 = {};  // of the video box
    RECORD(LevelExpData, minLevel, maxLevel, expCoefficient, levelupReward, levelAwardAmount, levelAwards, prizeEntries,
           prizeEntries2, prizeEntries3)

    bool Holds(float level) const {
      return static_cast<float>(minLevel) <= level && level < static_cast<float>(maxLevel);
    }
    // Each gives null for an empty list.
    const PrizeEntry* Roll() const;            // by weight
    const PrizeEntry* Roll2(int count) const;  // the coins
    const PrizeEntry* Roll3() const;           // by weight, tokens of a character that is not complete
  };

  static OrderedMap<int, LevelExpData>& levelExpDatas();  // in the order of the table

  /// The first band that holds the level; a key as high as the number of bands takes all that come to it.
  /// Null when there is none.
  static const LevelExpData* BandOf(float level);
  static float GetExpCoefficient(int level);
  static float GetNeededExp(int level);  // to reach the next one
  static OrderedMap<LevelAwardType, int> GetTaskLevelRewards(float level);
  /// The prizes of the free video box, two or three; none without a band.
  static std::vector<const PrizeEntry*> GetLevelFreeViewBox(float level, int count, bool withCollect);

  static TimeCoolDown NextTaskCoolDown();  // of four hours; no feature starts it so far

  static bool LoadFile();  // false without a table, which gives plain built-in bands; JsonError for a faulty one
  static bool SaveFile();  // for the table's authors
};

}  // namespace play
