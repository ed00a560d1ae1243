/*
 * Turns the table of a challenge into the thresholds of one period and answers how far a score has
 * come. BeginPeriod fixes the band from the player's level, and RewardsScore derives the
 * thresholds from it. Threshold, GetHighestLevel and count all go through RewardsScore, so they
 * agree with the stored band. At and All wrap the tiers for lists and claiming.
 */
#include "game/modes/tiers/score_tiers.h"

#include <algorithm>
#include <array>

#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "game/profile/player_info.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

// ---- the table

int OneDailyChallengeReward::PointsIn(int band) const {
  const std::array thousands{minLevelA, minLevelB, minLevelC, minLevelD, minLevelE, minLevelF, minLevelG};
  // The band is clamped to 1 to 7. In band 3, a `minLevelC` of 12 gives 12,000 points.
  return 1000 * thousands.at(static_cast<std::size_t>(std::clamp(band, 1, ScoreTiers::bandCount) - 1));
}

std::string DailyChallengeRewards::ValidationError(int tierCount) const {
  if (std::ssize(rewards) != tierCount) return Format("it needs {0} score tiers", tierCount);
  for (int band = 1; band <= ScoreTiers::bandCount; ++band) {
    // Starting from 0, thresholds must rise strictly within a band. The exception is the video
    // tier, which must equal the tier before it: 5, 8, 8 is accepted just when the third is the
    // video tier.
    int below = 0;
    for (int tier = 0; const OneDailyChallengeReward& row : rewards) {
      const int points = row.PointsIn(band);
      if (tier == Tier::videoTier ? points != below : points <= below)
        return Format("score tier {0} is out of order in band {1}", tier, band);
      below = points;
      ++tier;
    }
  }
  return {};
}

// ---- a period

bool ScoreTiers::IsPopupOpen() const {
  const UIBaseScreen* screen = UIScreenController::Instance().GetScreenFromCache(popup);
  return screen && screen->isActive() && !screen->isClosing();
}

// Level 7 gives band 1, level 8 gives 2, and from level 28 on it stays at 7.
int ScoreTiers::BandOf(int playerLevel) { return std::clamp(playerLevel / 4, 1, bandCount); }

void ScoreTiers::BeginPeriod() const {
  const auto& [reached, shownTiers, shownScore] = currentDailyRewardAni;
  for (const Preference<float>& each : {reached, shownTiers, shownScore}) each.Set(0);
  // The band has to be set before RewardsScore is called, which reads it. That call is made for
  // its side effect: it puts the new thresholds into the profile before the save.
  band.Set(BandOf(PlayerInfo::Instance().amountOfLevel()));
  RewardsScore();
  PlayerInfo::Instance().SaveIfImmediatelyDirty();
}

const std::vector<float>& ScoreTiers::RewardsScore() const {
  // This is the profile's own vector, emptied and refilled at each call. Don't call count() or
  // Threshold() while iterating over the result, because they change it.
  std::vector<float>& scores = (PlayerInfo::Instance().*thresholds).raw();
  scores.clear();
  if (!band.IsSet()) return scores;
  const int ofPeriod = band();
  for (const OneDailyChallengeReward& row : table().rewards)
    scores.push_back(static_cast<float>(row.PointsIn(ofPeriod)));
  std::ranges::sort(scores);
  return scores;
}

int ScoreTiers::Threshold(int tier) const {
  const std::vector<float>& all = RewardsScore();
  // The 0 for a missing tier also serves ProgressTo, where the first tier starts from
  // Threshold(-1).
  return tier >= 0 && tier < std::ssize(all) ? Truncate(all[static_cast<std::size_t>(tier)]) : 0;
}

int ScoreTiers::GetHighestLevel() const {
  const int points = score();
  return static_cast<int>(std::ranges::count_if(RewardsScore(), [=](float each) { return points >= Truncate(each); }));
}

int ScoreTiers::getcurrentPayed() const {
  for (int tier = 0; tier < count(); ++tier)
    if (!claims.IsClaimed(tier)) return tier;
  return 0;
}

float ScoreTiers::ProgressTo(int tier, float points) const {
  const auto from = static_cast<float>(Threshold(tier - 1)), to = static_cast<float>(Threshold(tier));
  // From 10,000 to 20,000, a score of 15,000 gives 0.5. If both ends are equal, as at the video
  // tier, the result is 1 or 0 and the division by zero isn't reached.
  if (points >= to) return 1;
  return points > from ? (points - from) / (to - from) : 0;
}

Tier ScoreTiers::At(int tier) const {
  // The tier points to these claims, and `isReached` captures this object and asks for the current
  // score at each call. So the ScoreTiers must outlive the tier. An index beyond the table throws.
  return {.claims = &claims,
          .bit = tier,
          .isVideo = tier == Tier::videoTier,
          .name = ToString(tier + 1),
          .rewards = table().rewards.at(static_cast<std::size_t>(tier)).Rewards(),
          .isReached = [this, tier] { return tier < GetHighestLevel(); }};
}

std::vector<Tier> ScoreTiers::All() const {
  std::vector<Tier> all;
  for (int tier = 0; tier < count(); ++tier) all.push_back(At(tier));
  return all;
}

}  // namespace play
