/*
 * Converts a reward to a line of comma-separated items and back. Both directions rely on the same
 * fixed positions, so a change to the order in one has to be made in the other, and profiles
 * already saved would no longer be read correctly.
 */
#include "game/progression/rewards/celebration_reward.h"

#include "engine/core/text.h"

namespace play {

std::string CelebrationReward::ToString() const {
  using play::ToString;  // the member hides it
  // "helmPower" is a fixed word that only fills position 6, so that the items after it keep their
  // places.
  const std::string items[] = {ToString(origin),
                               ToString(rewardType),
                               ToString(amount),
                               ToString(characterType),
                               ToString(characterThemeIndex),
                               ToString(helmType),
                               "helmPower",
                               ToString(powerupType),
                               ToString(Uid),
                               ToString(rank),
                               ToString(score)};
  return Join(items, ",") + ",";
}

std::optional<CelebrationReward> CelebrationReward::FromString(std::string_view text) {
  const std::vector<std::string> items = Split(text, ',');
  // The comma at the end can add an empty twelfth item, so more than eleven are accepted and the
  // rest is ignored.
  if (items.size() < 11) return {};
  bool valid = true;
  // A failed read leaves the field at its default and clears `valid`, and a single failure rejects
  // the whole reward.
  const auto take = [&](auto& field, const auto& read) {
    if (read) field = *read;
    else valid = false;
  };
  CelebrationReward reward;
  take(reward.origin, FromNameOrNumber<CelebrationRewardOrigin>(items[0]));
  take(reward.rewardType, FromNameOrNumber<CelebrationRewardType>(items[1]));
  take(reward.amount, ParseInt(items[2]));
  take(reward.characterType, FromNameOrNumber<CharacterType>(items[3]));
  take(reward.characterThemeIndex, ParseInt(items[4]));
  take(reward.helmType, FromNameOrNumber<HelmType>(items[5]));
  // Reading skips from 5 to 7, because item 6 holds no value.
  take(reward.powerupType, FromNameOrNumber<PropType>(items[7]));
  take(reward.Uid, ParseLong(items[8]));
  take(reward.rank, ParseInt(items[9]));
  take(reward.score, ParseInt(items[10]));
  return valid ? std::optional(reward) : std::nullopt;
}

}  // namespace play
