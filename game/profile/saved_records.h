#pragma once

#include "game/profile/serialize.h"
#include "game/profile/top_run_data.h"
#include "game/progression/rewards/celebration_reward.h"

namespace play {

/// The scores that the tiers of a challenge need. The save file has them without their fractions.
using Scores = std::vector<float>;
/// Each reward is read separately: one that can't be read is left out, and the others stay.
using PendingRewards = std::vector<CelebrationReward>;

namespace detail {

template <class T> struct SavedRecord {
  static std::string Write(const T& record);
  static std::optional<T> Read(std::string_view text);
};
template <> struct Serializer<Scores> : SavedRecord<Scores> {};
template <> struct Serializer<PendingRewards> : SavedRecord<PendingRewards> {};
template <> struct Serializer<TopRunData> : SavedRecord<TopRunData> {};  // as JSON

}  // namespace detail

}  // namespace play
