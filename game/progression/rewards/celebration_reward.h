#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enumeration.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/data/prop_type.h"

namespace play {

/// Where a celebrated reward came from.
ENUMERATION(CelebrationRewardOrigin,
  Notset = 0, Chest, SuperChest, CharacterUnlock, HelmetUnlock, NewHighScore, ChestMini, CharacterAndHelmetUnlock)

/// What the reward is.
ENUMERATION(CelebrationRewardType,
  _notset = 0, coins, powerup, symbol, trophy, medal, keys, specialHelm, character, highscore, topRun, characterHelm,
  trialCharacter, trialHelm)

/// A reward that waits for its full-screen celebration. The queue is saved in the profile.
struct CelebrationReward {
  CelebrationRewardOrigin origin = CelebrationRewardOrigin::Notset;
  CelebrationRewardType rewardType = CelebrationRewardType::_notset;
  int amount = 0;
  CharacterType characterType{};
  int characterThemeIndex = 0;  // the outfit; 0 is the default look
  HelmType helmType{};
  PropType powerupType = PropType::_notset;
  std::int64_t Uid = 0;  // identifies the reward within the queue
  int rank = 1;          // stored, but not used
  int score = 0;

  bool operator==(const CelebrationReward&) const = default;

  /// Writes eleven items, each followed by a comma, and never a ";", which separates the rewards in the profile.
  std::string ToString() const;
  static std::optional<CelebrationReward> FromString(std::string_view text);
};

}  // namespace play
