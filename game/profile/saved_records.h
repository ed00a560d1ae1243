#pragma once

#include "game/profile/globals.h"
#include "game/profile/top_run_data.h"
#include "game/progression/rewards/celebration_reward.h"

namespace play {

/// Tiers of a score challenge, which the save file keeps without their fractions.
using Scores = std::vector<float>;
/// Kept one by one: one that can't be read is left out and the others stay.
using PendingRewards = std::vector<CelebrationReward>;

namespace detail {

template <class T> struct SavedRecord {
  static std::string Write(const T& record);
  static std::optional<T> Read(std::string_view text);
};
template <> struct Saved<Scores> : SavedRecord<Scores> {};
template <> struct Saved<PendingRewards> : SavedRecord<PendingRewards> {};
template <> struct Saved<TopRunData> : SavedRecord<TopRunData> {};  // as JSON

}  // namespace detail

}  // namespace play
