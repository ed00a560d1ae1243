/*
 * Keeps the player's progress through the stages of this mode in stored preferences, and derives
 * targets, rewards and states from them. A run adds to one score, which is compared with the
 * current stage's targets, scaled by the stored level band. Reached steps are claimed as bits of
 * one number. The next stage opens on its day or for keys, and both ways clear the bits but keep
 * the score, since the targets go on rising from stage to stage. A new season starts again from
 * zero.
 */
#include "game/modes/crazy/crazy_runner.h"

#include <algorithm>
#include <array>
#include <ranges>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "game/data/characters.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/tiers/tier.h"
#include "game/modes/worlds/special_mode.h"
#include "game/platform/orvel_app.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/profile/timers.h"
#include "game/run/game.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/shop/purchases/purchase_handler.h"
#include "game/startup/global_init.h"
#include "game/track/powerups/helmet_manager.h"

namespace play {

namespace {

using enum RewardType;

// clang-format off
/// The targets by stage and step, before they are multiplied.
constexpr int targets[CrazyRunner::lastStage + 1][CrazyRunner::stepCount] = {
    {  15000,   15000,   45000,   90000,  150000,  210000},
    { 270000,  270000,  330000,  390000,  450000,  510000},
    { 570000,  570000,  630000,  690000,  750000,  810000},
    { 870000,  870000,  930000,  990000, 1050000, 1110000},
    {1170000, 1170000, 1230000, 1290000, 1350000, 1410000}};

/// The rewards by stage and step, in the order in which they are paid.
constexpr CrazyRunner::Pair rewards[CrazyRunner::lastStage + 1][CrazyRunner::stepCount][3] = {
    {{{daibi, 150}, {helmet, 3}},
     {{daibi, 300}, {headstart2000, 1}},
     {{daibi, 200}, {scorebooster, 1}},
     {{daibi, 250}, {headstart2000, 1}},
     {{daibi, 350}, {helmet, 4}, {bp_icon, 5}},
     {{daibi, 500}, {scorebooster, 1}, {bp_icon, 10}}},
    {{{daibi, 250}, {headstart2000, 1}},
     {{daibi, 400}, {helmet, 5}},
     {{daibi, 300}, {scorebooster, 1}},
     {{daibi, 350}, {helmet, 4}},
     {{daibi, 500}, {headstart2000, 1}, {bp_icon, 5}},
     {{daibi, 750}, {helmet, 5}, {bp_icon, 10}}},
    {{{daibi, 350}, {scorebooster, 1}},
     {{daibi, 500}, {headstart2000, 1}},
     {{daibi, 400}, {helmet, 3}},
     {{daibi, 450}, {headstart2000, 1}},
     {{daibi, 500}, {scorebooster, 1}, {bp_icon, 5}},
     {{bp_helmet, 1}}},
    {{{daibi, 550}, {scorebooster, 1}},
     {{daibi, 600}, {headstart2000, 1}},
     {{daibi, 600}, {helmet, 4}},
     {{daibi, 650}, {headstart2000, 1}},
     {{daibi, 700}, {helmet, 5}, {bp_icon, 5}},
     {{daibi, 750}, {scorebooster, 2}, {bp_icon, 10}}},
    {{{daibi, 800}, {headstart2000, 1}},
     {{daibi, 700}, {scorebooster, 1}},
     {{daibi, 900}, {helmet, 5}},
     {{daibi, 1000}, {headstart2000, 1}},
     {{daibi, 1000}, {scorebooster, 1}, {bp_icon, 5}},
     {{bp_role, 1}}}};
// clang-format on

/// The bit of `claimedSteps` after the bits of the steps. It says that this stage has paid the season's board. Without
/// it, the claimed step would show the keys that players get if they already have the board.
constexpr int boardBit = CrazyRunner::stepCount;

/// From 1 to 7, since levels end at 30.
int BandOfPlayer() {
  constexpr std::array levels{7, 11, 15, 19, 23, 27, 39};  // the band grows by 1 above each of these levels
  const int level = PlayerInfo::Instance().amountOfLevel();
  // Level 12 is above 7 and 11, which gives band 3. Level 11 is above 7 alone, which gives band 2.
  return 1 + static_cast<int>(std::ranges::count_if(levels, [level](int threshold) { return threshold < level; }));
}

/// Sets the band for the player's level. If that raises the targets, the score is raised to at least the last target of
/// the stage before.
void UpdateBand() {
  const int band = BandOfPlayer(), stage = std::min(CrazyRunner::stage(), CrazyRunner::lastStage);
  if (band > 1 && band != CrazyRunner::band.Or(0) && stage >= 1) {
    // If a player enters the second stage and moves from band 1 to band 2, the last target before
    // it grows from 210000 to 420000. The score is raised to 420000, or else the player would have
    // to earn the difference again.
    const int minScore = CrazyRunner::calculateByCRMutiply(band, targets[stage - 1][CrazyRunner::stepCount - 1]);
    CrazyRunner::Score.Set(std::max(CrazyRunner::Score(), minScore));
  }
  // This must come after the comparison above, which needs the old band.
  CrazyRunner::band.Set(band);
}

/// `counter` counts the stages that began in this way: `stagesOpened` or `stagesBought`.
void BeginNextStage(const Preference<int>& counter) {
  // The counter goes first, because UpdateBand() reads stage() and must see the new one. Only then
  // is `stage - 1` the stage that has just ended.
  counter.Add(1);
  CrazyRunner::claimedSteps.Set(0);
  CrazyRunner::skipPrice.Set(2);
  CrazyRunner::clickcrazy.Set(0);
  UpdateBand();
}

bool HasNextStage() { return CrazyRunner::stage() >= 0 && CrazyRunner::stage() < CrazyRunner::lastStage; }

const Subscription newDay(NewDay::local, [] { CrazyRunner::AutoShowStartPopup.Set(0); });

}  // namespace

// ---- steps

std::string CrazyRunner::StageText(int ahead) { return Format("{0}/{1}", stage() + 1 + ahead, lastStage + 1); }

// The factors are in thirds to stay in whole numbers: band 3 turns 15000 into 15000 * 10 / 3 =
// 50000. The product comes before the division to keep the result exact, and even 1410000 * 30
// fits an int.
int CrazyRunner::calculateByCRMutiply(int band, int score) {
  constexpr int thirds[] = {3, 6, 10, 14, 18, 24, 30};
  return band >= 1 && band <= std::ssize(thirds) ? score * thirds[band - 1] / 3 : 0;
}

// The stage is a sum of two stored counters, so it is clamped to the table. The step isn't, so
// callers must pass 0 to stepCount - 1.
int CrazyRunner::S(int step) { return calculateByCRMutiply(band(), targets[std::clamp(stage(), 0, lastStage)][step]); }

int CrazyRunner::FirstUnclaimedStep() {
  int step = 0;
  while (step < stepCount && CR(step)) ++step;
  return step;
}

bool CrazyRunner::StageIsDone() { return std::ranges::all_of(std::views::iota(0, stepCount), CRnotVideo); }

ModeProgress CrazyRunner::Progress() {
  // Stops at the last step, so that S(next) stays within the table. In the first stage with band
  // 1, a score of 50000 passes 15000, 15000 and 45000, and the target shown is 90000.
  int next = 0;
  while (next < stepCount - 1 && C(next)) ++next;
  // StageIsClaimed() must be asked first. If it is true, FirstUnclaimedStep() returns stepCount,
  // for which there is no target.
  const bool canClaim = !StageIsClaimed() && C(FirstUnclaimedStep());
  const bool isBeyond = canClaim && Score() > S(FirstUnclaimedStep());
  using enum EventButtonState;
  return {StageIsClaimed() ? FinishGetALL : canClaim ? GetReward : Normal, Score(), S(next), isBeyond};
}

std::vector<CrazyRunner::Pair> CrazyRunner::GR(int stageNumber, int step) {
  std::vector<Pair> stepRewards;
  if (stageNumber < 1 || stageNumber > lastStage + 1 || step < 0 || step >= stepCount) return stepRewards;
  for (const Pair& reward : rewards[stageNumber - 1][step]) {
    // Players who already own the board get keys instead. Once this stage has paid the board, its
    // bit keeps the board in the list, although the player now owns it.
    if (reward.i == bp_helmet && HelmetManager::isHelmetUnlocked(GlobalInit::SuperRunHelmReward) && !CR(boardBit))
      stepRewards.push_back({keys, 10});
    else if (reward.i == bp_role && BattlePassManager::isUnlockSeasonCharacter() == 1)
      stepRewards.push_back({keys, 20});
    else if (reward.i != notset) stepRewards.push_back(reward);
  }
  return stepRewards;
}

Tier CrazyRunner::StepAsTier(int step) {
  // Static, because the returned tier keeps a pointer to it.
  static constexpr TierClaims claims{claimedSteps, StatisticsEventOne::data_crazy, "crazy", 11};
  TierRewards stepRewards;
  for (const auto [type, amount] : GR(stage() + 1, step)) stepRewards.push_back({type, amount});
  // This looks at the rewards after GR() has swapped them. If keys replace the board, the extra
  // bit isn't requested, and GR() goes on listing keys.
  const bool givesBoard =
      std::ranges::find(stepRewards, bp_helmet, &FreeRewardManager::Award::type) != stepRewards.end();
  return {.claims = &claims,
          .bit = step,
          .furtherBits = givesBoard ? 1 << boardBit : 0,
          .isVideo = step == videoStep,
          .name = Format("{0}_{1}", stage() + 1, step + 1),
          .rewards = std::move(stepRewards),
          .isReached = [step, ofStage = stage()] { return stage() == ofStage && C(step); }};
}

namespace {

const std::string& NameOfRunner() {
  return Strings::Get(Characters::characterData().at(GlobalInit::SuperRunCharReward).name);
}

}  // namespace

// GR() decides whether the last prize is the runner or, for players who have unlocked the season's
// character, keys.
std::string CrazyRunner::PrizeText() {
  if (stage() == lastStage && CR(stepCount - 1)) return {};
  const Pair prize = LastPrize();
  return Format(
      Strings::Get(LanguageKey::EVENT_CRAZY_RUNNER_POPUP_BOTTOM_INFO),
      prize.i == keys ? Format(Strings::Get(LanguageKey::CELEBRATION_POPUP_KEYS_AMOUNT), prize.j) : NameOfRunner());
}

std::string CrazyRunner::Rules() { return Format(Strings::Get(LanguageKey::EVENT_CRAZY_RUNNER_RULES), NameOfRunner()); }

// ---- runs

void CrazyRunner::StartGame() {
  Game& game = *Game::Instance();
  game.TriggerPause(false);
  game.StartGame();
}

void CrazyRunner::AddRun(int score) {
  // The sum is made in 64 bits so that it can't overflow before it is capped. With a last target
  // of 210000, a run of 50000 on top of 200000 leaves 210000, and the surplus isn't carried into
  // the next stage.
  Score.Set(static_cast<int>(std::min<std::int64_t>(std::int64_t{Score()} + score, S(stepCount - 1))));
  timeCoolDown().SetFreeTime();
}

TimeCoolDown CrazyRunner::timeCoolDown() {
  constexpr int twoHours = 7200;
  return {"CrazyRunnerCD", twoHours, false};
}

/// A player who has won everything doesn't have to wait any more.
bool CrazyRunner::IsReady() { return IsComplete() || timeCoolDown().IsCoolingDownOver(); }

bool CrazyRunner::RunCounts() { return IsComplete() || !C(stepCount - 1); }

bool CrazyRunner::SkipCoolDownForKeys() {
  // The price doubles only after a successful payment: 2, 4, 8 and so on. BeginNextStage() sets it
  // back to 2.
  if (!PurchaseHandler::Charge(Currency::Keys, skipPrice(), "crazy_cd")) return false;
  skipPrice.Set(skipPrice() * 2);
  timeCoolDown().ForceCoolingDownOver();
  return true;
}

// ---- stages

Duration CrazyRunner::TimeToNextStage(const Calendar& calendar) {
  // The current stage is the index of the day on which the next one opens: with {1, 3, 5, 7}, the
  // third stage waits for day 5. A bought stage counts as well, and so moves the wait on to a
  // later day. The result is zero or negative once the day has come.
  const int days = calendar.days[std::clamp(stage(), 0, lastStage - 1)];
  return BattlePassManager::Instance().startPackTime() + Duration::Days(days) - clock.local();
}

bool CrazyRunner::OpenStageOnItsDay(const Calendar& calendar) {
  // At most one stage opens in a call, even if several days have passed. The new stage starts with
  // no claims, so `isDone` has to be earned again.
  if (!HasNextStage() || !calendar.isDone() || TimeToNextStage(calendar) > Duration()) return false;
  BeginNextStage(stagesOpened);
  return true;
}

bool CrazyRunner::BuyNextStage() {
  // The charge comes last, so that no keys are taken if there is no next stage or the current one
  // isn't done.
  if (!HasNextStage() || !StageIsDone() || !PurchaseHandler::Charge(Currency::Keys, stagePrice, "crazy_level"))
    return false;
  BeginNextStage(stagesBought);
  return true;
}

void CrazyRunner::BeginNewSeason() {
  firstShowHowToPlay.Set(1);
  for (const Preference<int>* progress : {&clickcrazy, &Score, &stagesOpened, &LastLevel, &stagesBought})
    progress->Set(0);
  claimedSteps.Set(0);
  timeCoolDown().ForceCoolingDownOver();
  // The score and both stage counters are zero by now, so there is no earlier target to raise the
  // score to, and the band is set directly.
  band.Set(BandOfPlayer());
}

void CrazyRunner::MigrateOnce() {
  constexpr Preference migrated{"CrazyRunnerNew"};
  if (migrated.IsSet()) return;
  // The mark is set after the work. If the game stops in between, the update runs again, which
  // does no harm because it never lowers the score.
  UpdateBand();
  migrated.Set(1);
}

}  // namespace play
