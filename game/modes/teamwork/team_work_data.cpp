/*
 * Keeps the state of team work: a cycle of about three days, the score that the team collects in
 * it, the claimed tiers and the time until which each runner rests. AddRun raises the score and
 * sends the runner to rest; RenewCycle starts a new cycle through SetTeamWork once the old one is
 * over, a season is running and no reward waits. The progress lives in the player's saved data and
 * the team in an authored table, so the methods are static and read both afresh. Code that shows
 * or changes a rest should call RenewCycle first, because a new cycle ends every rest.
 */
#include "game/modes/teamwork/team_work_data.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/data/authored_table.h"
#include "game/data/characters.h"
#include "game/modes/worlds/special_mode.h"
#include "game/profile/player_info.h"
#include "game/profile/price.h"
#include "game/profile/save_together.h"
#include "game/profile/timers.h"
#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/shop/purchases/character_screen_manager.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(TeamWorkData)

namespace {

/// The last cycle of a season lasts until the season's end, if the rest would be too short for another cycle.
DateTime EndOfCycle() {
  const Duration cycle = Duration::Days(3);
  // An unknown season ends in the year 1.
  const Duration season = std::max(BattlePassManager::Instance().timeLeft(), Duration::Days(-1));
  // With 10 days of the season left, the cycle takes 3. With 5 left, only 2 would remain after it,
  // so it takes all 5. The limit of -1 day makes a cycle outside a season end yesterday.
  return clock.utc() + (season - cycle >= cycle ? cycle : season);
}

DateTimeS freshTime() {
  // This time is at least three days ahead, even when EndOfCycle gives yesterday.
  return {"TeamWorkFreshTime", [] { return std::max(EndOfCycle(), clock.utc() + Duration::Days(3)); }};
}

OrderedMap<CharacterType, std::string>& RestEnds() { return PlayerInfo::Instance().teamworkCharacterCD.raw(); }
void RestUntil(CharacterType type, DateTime end) { RestEnds().insert_or_assign(type, ToString(end)); }
DateTime AnHourAgo() { return clock.utc() - Duration::Hours(1); }
DateTime InHalfAnHour() { return clock.utc() + Duration::Minutes(30); }

}  // namespace

// The object is built at compile time, but the table is loaded at run time, so `table` is a
// function that fetches it when it is needed.
constinit const ScoreTiers TeamWorkData::tiers{
    .table = []() -> const DailyChallengeRewards& { return Instance().dailyChallengeRewards1; },
    .thresholds = &PlayerInfo::teamTaskScore,
    .score = GameStats::teamHistoryScore,
    .band = GameStats::teamScoreLevel,
    .claims = {GameStats::teamChallengeReward, StatisticsEventOne::data_team, "team", 8, true},
    .currentDailyRewardAni = {Preference{"XcurrentTeamRewardAni", 0.0f}, Preference{"YcurrentTeamRewardAni", 0.0f},
                              Preference{"ZcurrentTeamRewardAni", 0.0f}},
    .popup = "TeamWorkPopup"};

// ---- the tables

const TeamWorkData& TeamWorkData::Instance() { return AuthoredTable<TeamWorkData>("modes/TeamWork"); }

std::string TeamWorkData::ValidationError() const {
  // runner() falls back to the courier, so the team must contain him.
  if (TeamCharacters.empty() || TeamCharacters.front().type != CharacterType::courier)
    return "the team has to begin with the courier, whom everybody owns";
  for (const auto& [type] : TeamCharacters) {
    // The rests are stored by type, so two entries for one runner would share a single rest.
    if (std::ranges::count(TeamCharacters, type, &OneTeamCharacter::type) > 1)
      return ToString(type) + " is named twice";
    if (type == CharacterType::courier || !Characters::characterData().contains(type)) continue;
    if (const Price price = PriceOf(type); !price.currency || !price.campaign.empty())
      return ToString(type) + " can't be bought for coins, keys or event tokens; is it the season that gives him?";
  }
  return dailyChallengeRewards1.ValidationError(scoreTierCount);
}

void TeamWorkData::Created() {
  // An error is only logged; the table stays in use.
  if (const std::string error = ValidationError(); !error.empty()) LogError("the table of team work: " + error);
}

// ---- the cycle

DateTime TeamWorkData::NextFreeDTime() { return freshTime().NextFreeDTime(); }

void TeamWorkData::SetTeamWork() {
  freshTime().SetFreeTime(EndOfCycle());
  firstShowHowToPlay.Set(1);
  for (const Preference<int>& each : {LastSelectCharacter, clickteam, AutoShowStartPopup}) each.Set(0);
  // Clearing first drops runners who are no longer in the team; then each member gets an end that
  // has already passed.
  RestEnds().clear();
  for (const CharacterType type : team()) RestUntil(type, AnHourAgo());
  tiers.claims.bits.Set(0);
  tiers.score.Set(0);
  GameStats::freshTeamScoreLevel();
  // Saves last, so that the new end, the cleared claims and the score are stored together.
  SaveTogether();
}

void GameStats::freshTeamScoreLevel() { TeamWorkData::tiers.BeginPeriod(); }

bool TeamWorkData::CycleIsOver() { return NextFreeDTime() < clock.utc(); }

/// An unclaimed video tier delays the next cycle only while the popup with the tiers is open, and no longer once the
/// player goes on to choose a runner. Otherwise players who watch no videos would never get a new cycle.
void TeamWorkData::RenewCycle() {
  // Outside a season the old cycle stays, because EndOfCycle would give the new one an end in the
  // past.
  if (!CycleIsOver() || !BattlePassManager::Instance().IsInBattlePass()) return;
  const std::string_view choice = SpecialMode::Of(World::TeamWork).preparePopup;
  const bool mayWatch = tiers.IsPopupOpen() && !UIScreenController::Instance().IsPopupAlreadyQueued(choice);
  if (!Has_chan_RewardToGet_InTask(mayWatch)) SetTeamWork();
}

// After the end of the cycle, a run still counts if no reward holds up the next one. While a
// reward waits, the old score stays as it is.
bool TeamWorkData::RunCounts() { return !CycleIsOver() || !Has_chan_RewardToGet_InTask(false); }

void TeamWorkData::AddRun(int score) {
  // Adds no more than is missing from the last threshold: at 900 of 1000, a run of 250 adds 100.
  tiers.score.Add(std::min(score, tiers.Threshold(scoreTierCount - 1) - tiers.score()));
  RestUntil(static_cast<CharacterType>(PlayerInfo::Instance().currentCharacter()), InHalfAnHour());
}

// ---- the tiers

int TeamWorkData::GetLastHighestLevel() {
  // Finds the first tier that is still unclaimed, or the number of tiers if there is none. The
  // video tier is passed over, so a player who skips the video still moves on.
  int tier = 0;
  while (tier < tiers.count() && (tier == Tier::videoTier || tiers.claims.IsClaimed(tier))) ++tier;
  return tier;
}

bool TeamWorkData::Has_chan_RewardToGet_InTask(bool insideVideoReward) {
  return AnyIsReady(tiers.All(), insideVideoReward);
}

bool TeamWorkData::AllRewardWasGot() { return GetLastHighestLevel() == scoreTierCount; }

ModeProgress TeamWorkData::Progress() {
  using enum EventButtonState;
  // A waiting reward comes before the finished state. The video tier is left out here too, so it
  // doesn't ask for attention.
  return {Has_chan_RewardToGet_InTask(false) ? GetReward
          : AllRewardWasGot()                ? FinishGetALL
                                             : Normal,
          tiers.score(), tiers.Threshold(GetLastHighestLevel())};
}

// ---- the team

void TeamWorkData::Highlight(CharacterType type) {
  *selectCharacterType = type;
  *selectCharacterSkin = CharacterScreenManager::GetLastSelectedThemeForCharacterType(type);
}

std::vector<CharacterType> TeamWorkData::team() {
  std::vector<CharacterType> types;
  for (const auto& [type] : Instance().TeamCharacters) types.push_back(type);
  return types;
}

CharacterType TeamWorkData::runner() {
  const std::vector<CharacterType> all = team();
  // The stored number may name a runner who isn't in the team, so it is looked up before it is
  // used.
  const auto chosen = std::ranges::find(all, static_cast<CharacterType>(LastSelectCharacter()));
  return chosen != all.end() ? *chosen : CharacterType::courier;
}

/// A runner without a readable entry is rested. No runner rests for more than half an hour, even if the clock was wrong
/// before.
DateTime TeamWorkData::EndOfRest(CharacterType type) {
  // An entry that lies five hours ahead becomes half an hour from now. The result has to be
  // written back, or the limit would move along with the clock and such a rest would last the full
  // five hours.
  const DateTime end = std::min(ParseDateTime(RestEnds()[type]).value_or(AnHourAgo()), InHalfAnHour());
  RestUntil(type, end);
  return end;
}

// This also writes the entry, through EndOfRest, so even a mere question can change the player's
// data.
bool TeamWorkData::IsRested(CharacterType type) { return EndOfRest(type) <= clock.utc(); }

void TeamWorkData::EndRest(CharacterType type) {
  // An hour ago instead of now, so the runner counts as rested even if the clock is set back a
  // little.
  RestUntil(type, AnHourAgo());
  SaveTogether();
}

}  // namespace play
