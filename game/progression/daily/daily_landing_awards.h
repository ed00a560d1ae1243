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
  int characterThemeIndex = 0;  // other than 0: this outfit instead of the character
  HelmType helmetType{};

  RewardType rewardType() const;      // `notset` for a chest, a character or a board
  LanguageKey characterName() const;  // of the outfit, if it is one

  /// A name that means nothing is logged, and its member stays as it is in a new award.
  static DailyLandingAward Parse(std::string_view json);
  static std::string ToJson(const DailyLandingAward& award);
};

/// The login calendar: content/Text/dailyLanding. Its first half is a player's first days, its second half the days
/// that repeat after them.
struct DailyLandingAwards {
  static std::vector<DailyLandingAward>& firstAwards();
  static std::vector<DailyLandingAward>& awards();
  static const DailyLandingAward* GetDailyLandingAwardByID(int day, bool first);  // from day 1; null outside

  static bool LoadFile();  // false without a table; JsonError for a faulty one
  static bool SaveFile();  // for the table's authors
};

}  // namespace play
