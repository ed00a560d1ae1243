/*
 * Shows and pays the prizes of past honour seasons and scoring challenges, one at a time. The
 * popup's argument chooses between the two. Show only looks at the first prize, and closes the
 * popup at once if there is nothing to show. GetHornorReward closes it and then takes that prize
 * from the list and pays it. TodayOpen limits the honour prize to one showing a day, unless it is
 * claimed, and closePop becomes true when a challenge prize is done with.
 */
#include "game/social/honour/hornor_reward_popup.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/scoring/scoring_challenge_data.h"
#include "game/platform/orvel_app.h"
#include "game/presentation/audio/audio_player.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/social/honour/honour_table.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(HornorRewardPopup)

namespace {

using Challenge = ScoringChallengeData;

constexpr int maxRewardedRank = 10;

// The subscription lives as long as the program, so the daily limit also ends if the day changes
// while the game runs.
const Subscription newDay(NewDay::utc, [] { *HornorRewardPopup::TodayOpen = false; });

/// Only English adds an ending, as in "1st". The texts of the other languages say "place" instead.
std::string RankText(int rank) {
  if (Strings::Language() != "English") return ToString(rank);
  constexpr const char* best[] = {"1st", "2nd", "3rd"};
  // `rank` must be at least 1. Rank 2 gives "2nd", 7 gives "7th", and 23 stays "23", because the
  // ending is added only up to rank 10.
  return rank <= std::ssize(best) ? best[rank - 1] : ToString(rank) + (rank <= maxRewardedRank ? "th" : "");
}

void ReportChallengeAwards(const std::vector<FreeRewardManager::Award>& awards) {
  // The rank is derived from the number of awards: five awards mean rank 1, and two mean rank 4.
  // Other numbers report no rank.
  if (awards.size() >= 2 && awards.size() <= 5)
    OrvelApp::Statistics2(Format("get_challenge_{0}st_reward_palyer", 6 - awards.size()), 0);
  for (const auto& award : awards) OrvelApp::Statistics2("get_gems_reward_scoring_challenge", award.amount);
}

}  // namespace

void HornorRewardTip::Check() {
  UIScreenController& screens = UIScreenController::Instance();
  // The check of the queue prevents a second popup for the same prize when Check is called
  // repeatedly.
  if (HornorScore::IsHasHornorRankReward() && !screens.IsPopupAlreadyQueued("HornorRewardPopup"))
    screens.PushPopup("HornorRewardPopup", HornorRewardPopup::ShowWhat::Honour);
}

// ---- the result

void HornorRewardPopup::Show() {
  UIBaseScreen::Show();
  const bool honour = Arguments<ShowWhat>() == ShowWhat::Honour;
  hornorIcon->object().SetActive(honour);
  scoreIcon->object().SetActive(!honour);
  // ShowChallenge may turn these on again, so they must be reset before it is called.
  moreIcons->SetActive(false);
  if (!(honour ? ShowHonour() : ShowChallenge())) return Close();
  AudioPlayer::Instance().PlaySoundAfter("Get_reward_sfx", 0.1f, true);
}

bool HornorRewardPopup::ShowHonour() {
  const std::vector<SeasonPrize> prizes = HornorScore::prizes();
  // The order matters: TodayOpen is set only if there is a prize. Otherwise, an empty list would
  // use up the day's showing.
  if (prizes.empty() || std::exchange(*TodayOpen, true)) return false;
  const auto& [level, score, goods] = prizes.front();
  hornorIcon->SetSprite(HonourMedal(level) + "_large");
  Scorelab->SetText(AmountText(score));
  Ranktip->SetText(
      Format(Strings::Get(LanguageKey::RANK_HORNOR_TIP_MY), Strings::Get(HornorScore::GetRankHornorKey(level))));
  return true;
}

bool HornorRewardPopup::ShowChallenge() {
  const std::vector<SeasonPrize> prizes = Challenge::prizes();
  if (prizes.empty()) {
    // Nothing can be claimed, so the unsettled season is marked as having no reward here, and
    // closePop is set because GetHornorReward won't run.
    if (Challenge::RewardIsUnsettled()) Challenge::HasReward.For(Challenge::last_season()).Set(0);
    *closePop = true;
    return false;
  }
  const auto& [rank, score, goods] = prizes.front();
  const bool hasGoods = !goods.empty();
  // A prize with goods shows the box of its rank, where rank 7 shares number 4. A prize without
  // goods shows box 1 together with moreIcons.
  scoreIcon->SetSprite("score_reward_" + ToString(hasGoods ? std::min(rank, 4) : 1));
  moreIcons->SetActive(!hasGoods);
  Scorelab->SetText(AmountText(score));
  const LanguageKey key =
      rank <= maxRewardedRank ? LanguageKey::SCORE_CHALLENGE_END : LanguageKey::SCORE_CHALLENGE_END2;
  Ranktip->SetText(Format(Strings::Get(key), RankText(rank)));
  return true;
}

// ---- the reward

void HornorRewardPopup::GetHornorReward() {
  // A second tap while the popup closes would otherwise claim another prize.
  if (!isActive() || isClosing()) return;
  // Read before Close, so the choice doesn't depend on what closing does to the arguments.
  const ShowWhat showWhat = Arguments<ShowWhat>();
  *closePop = false;
  Close();
  if (showWhat == ShowWhat::Honour) ClaimHonour();
  else ClaimChallenge();
}

void HornorRewardPopup::ClaimHonour() {
  const auto [level, score, goods] = HornorScore::SetHornorRankReward();
  // Without goods, TodayOpen keeps its value and no further prize is offered.
  if (goods.empty()) return;
  constexpr TaskTarget counted[] = {TaskTarget::ChampionRankCount, TaskTarget::DiamondRankCount,
                                    TaskTarget::GoldenRankCount};
  // Only the three best levels count for missions: level 1 is counted[0], and level 4 is skipped.
  // Levels start at 1.
  if (level <= std::ssize(counted)) TasksManager::Instance().PlayerDidThis(counted[level - 1], 1);
  const auto [type, amount] = goods.front();
  OrvelApp::Statistics2("get_coins_reward_chest_highscore", amount);
  *TodayOpen = false;
  // When the player has taken this reward, Check offers the next one.
  FreeRewardManager::SetRewardType(type, "GetHornorReward", "rank", amount, HornorRewardTip::Check);
}

void HornorRewardPopup::ClaimChallenge() {
  // TakeFirst removes the prize that ShowChallenge displayed, so a later call gets the next one.
  const std::vector<FreeRewardManager::Award> awards = Challenge::prizes.TakeFirst().goods;
  OrvelApp::Statistics2("get_challenge_reward_palyer", 0);
  SaveTogether();
  // A prize may consist of a rank alone. No awards are shown then, so closePop is set here instead
  // of by the callback of ShowAwards.
  if (awards.empty()) {
    OrvelApp::Statistics2("get_challenge_11th_50th_reward_palyer", 0);
    *closePop = true;
    return;
  }
  for (const auto [type, amount] : awards) FreeRewardManager::PayReward(type, amount, "challenge");
  // closePop turns true only when ShowAwards calls back, after each award has been paid above.
  FreeRewardManager::ShowAwards(awards, [] { *closePop = true; });
  ReportChallengeAwards(awards);
}

}  // namespace play
