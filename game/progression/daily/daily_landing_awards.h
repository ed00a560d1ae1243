#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enumeration.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/data/reward_type.h"
#include "game/progression/chests/chests_data.h"

namespace play {

ENUMERATION(DailyLandingRewardType, Coins = 0, Chest, Keys, Character, Helmet, ScoreBooster, HeadSprint)

/// One day of the login calendar.
struct DailyLandingAward {
  DailyLandingRewardType type = DailyLandingRewardType::Coins;
  int Amount = 1;
  ChestType chestType = ChestType::Normal;
  CharacterType characterType = CharacterType::none;
  int characterThemeIndex = 0;  // if not 0, the reward is this outfit, not the character
  HelmType helmetType{};

  RewardType rewardType() const;      // `notset` for a chest, a character or a board
  LanguageKey characterName() const;  // the outfit's name, if the reward is an outfit

  /// If the text has an unknown name, such as that of a character, logs an error and leaves the member at its default.
  static DailyLandingAward Parse(std::string_view json);
  static std::string ToJson(const DailyLandingAward& award);
};

/// The login calendar, from content/Text/dailyLanding. The first half of the table has a player's first days. The
/// second half has the days after them, which repeat.
struct DailyLandingAwards {
  static std::vector<DailyLandingAward>& firstAwards();
  static std::vector<DailyLandingAward>& awards();
  /// `day` counts from 1. `first`: it is one of the player's first days. Returns null if the table has no such day.
  static const DailyLandingAward* GetDailyLandingAwardByID(int day, bool first);

  static bool LoadFile();  // false if the table is missing; throws JsonError if it is faulty
  static bool SaveFile();  // for people who edit the table
};

}  // namespace play
