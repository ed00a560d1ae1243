/*
 * Converts three kinds of records to text and back, as the Write and Read of their serializers.
 * Scores borrow the format of integer lists, rewards are joined with semicolons, and run data is
 * JSON. Scores and run data that can't be read give std::nullopt, but rewards always give a list,
 * even an empty one.
 */
#include "game/profile/saved_records.h"

#include "engine/content/records.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"

namespace play::detail {

template <> std::string SavedRecord<Scores>::Write(const Scores& scores) {
  std::vector<int> integers;
  for (const float score : scores) integers.push_back(Truncate(score));
  return Serialize(integers);
}
template <> std::optional<Scores> SavedRecord<Scores>::Read(std::string_view text) {
  const std::optional<std::vector<int>> integers = Deserialize<std::vector<int>>(text);
  // An empty text gives std::nullopt, not an empty list, because the integer list's reader refuses
  // it.
  return integers ? std::optional(Scores(integers->begin(), integers->end())) : std::nullopt;
}

template <> std::string SavedRecord<PendingRewards>::Write(const PendingRewards& rewards) {
  std::string text;
  for (const CelebrationReward& reward : rewards) text += (text.empty() ? "" : ";") + reward.ToString();
  return text;
}
template <> std::optional<PendingRewards> SavedRecord<PendingRewards>::Read(std::string_view text) {
  PendingRewards rewards;
  for (const std::string& piece : Split(text, ';')) {
    if (piece.empty()) continue;
    const std::optional<CelebrationReward> reward = CelebrationReward::FromString(piece);
    // A reward that can be read but has no origin is dropped and logged as well.
    if (reward && reward->origin != CelebrationRewardOrigin::Notset) rewards.push_back(*reward);
    else LogError("a pending reward in the save file can't be read: " + piece);
  }
  return rewards;
}

template <> std::string SavedRecord<TopRunData>::Write(const TopRunData& data) { return ToJson(data); }
template <> std::optional<TopRunData> SavedRecord<TopRunData>::Read(std::string_view text) {
  try {
    return FromJson<TopRunData>(text);
  } catch (const std::exception&) {
    return {};
  }
}

}  // namespace play::detail
