#include "game/season/pass/battle_pass_manager.h"

#include <charconv>
#include <nlohmann/json.hpp>
#include <utility>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/modes/tiers/unclaimed_rewards.h"
#include "game/net/score_rank_request.h"
#include "game/net/serve_time_update.h"
#include "game/profile/player_info.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/run/game_stats.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/screens/menu/boards/helm_screen.h"
#include "game/screens/menu/characters/character_screen.h"
#include "game/season/pass/battle_pass_popup.h"
#include "game/startup/global_init.h"

namespace play {

namespace {

Global<BattlePassManager> battlePassManager;

bool IsTime(std::string_view stamp) { return BattlePassManager::ConvertToDateTime(stamp) != DateTime(); }

/// The rewards that the player has earned in the special modes but not collected. Points of the pass are left out,
/// because the pass ends with its season, and event tokens become coins.
TierRewards UnclaimedRewardsOfModes() {
  std::vector<Tier> tiers = TeamWorkData::tiers.All();
  for (int step = 0; step < CrazyRunner::stepCount; ++step) tiers.push_back(CrazyRunner::StepAsTier(step));
  TierRewards rewards = ReadyRewardsIn(tiers);
  std::erase_if(rewards, [](const auto& reward) { return reward.type == RewardType::bp_icon; });
  for (auto& reward : rewards)
    if (reward.type == RewardType::daibi) reward.type = RewardType::coins;
  return Summed(rewards);
}

int TakeAllEventTokens() {
  PlayerInfo& player = PlayerInfo::Instance();
  const int tokens = player.amountOfDaibi();
  return tokens > 0 && player.Spend(Currency::EventTokens, tokens) ? tokens : 0;
}

}  // namespace

BattlePassManager& BattlePassManager::Instance() { return *battlePassManager; }
BattlePassManager::BattlePassManager() : CurSeasonName(GlobalInit::BattlePassSeasonName) {}

int BattlePassManager::SeasonNumber(std::string_view season) {
  return ParseInt(season.substr(season.rfind('n') + 1)).value_or(0);
}

std::string BattlePassManager::title() const {
  return Format(Strings::Get(LanguageKey::BP_SEASON), SeasonNumber(CurSeasonName));
}

// ---- the server's answer

void BattlePassManager::RequestBattlePassInfo() {
  if (campaignInfoFromServer() || clock.realTime < nextRequestTime_) return;
  constexpr double secondsBetweenRequests = 30;
  nextRequestTime_ = clock.realTime + secondsBetweenRequests;
  ScoreRankRequest::RequestBattlePassDataAES([](const ReplyText& reply) {
    // A late reply to an earlier request must not reset what the player has earned since the season was confirmed.
    if (!Instance().campaignInfoFromServer()) Instance().Analysis(reply);
  });
}

bool BattlePassManager::Analysis(const std::optional<std::string>& reply) {
  LogInfo("BattlePass" + reply.value_or(""));
  const Json answer = JsonOrNull(reply.value_or(""));
  const Json* message = Member(answer, "msg");
  const Json* data = Member(answer, "data");
  const Json* end = data ? Member(*data, "end_time") : nullptr;
  const auto lacks = [&](std::string_view kind, std::string_view field) {
    if (reply) LogMissing(NetworkConnect::Path(RequestCommand::GetBattlePassInfo), kind, field);
    return false;
  };
  if (!message || TextOf(*message) != "success") return lacks("\"success\" as", "msg");
  if (!data || !data->is_object()) return lacks("object", "data");
  if (!end || !IsTime(TextOf(*end))) return lacks("time", "end_time");  // without it, the season would count as over

  const bool hasRunner = PlayerInfo::Instance().IsUnlockCharacterType(GlobalInit::SuperRunCharReward);
  // Set this first: if the player has the runner, the unclaimed rewards have to bring keys instead.
  isUnlockSeasonCharacter.Set(hasRunner ? 1 : 0);
  UnclaimedRewards::Add(UnclaimedRewardsOfModes());
  if (UnclaimedRewards::Contains(RewardType::bp_role)) isUnlockSeasonCharacter.Set(1);
  const std::string before = OnLineSeasonName();
  BeginNewSeason();
  if (const Json* season = Member(*data, "season")) OnLineSeasonName.Set("Season" + TextOf(*season));
  if (before != OnLineSeasonName()) {
    if (!before.empty()) tokensOfLastSeason.Add(TakeAllEventTokens());
    SetDaiBi_0.Set(0);
  }
  if (OnLineSeasonName() != CurSeasonName)
    LogInfo(Format("The server has {0}, this version {1}: the season is over", OnLineSeasonName(), CurSeasonName));
  if (const Json* start = Member(*data, "start_time")) Local_startPackTime.Set(TextOf(*start));
  Local_endPackTime.Set(TextOf(*end));
  answered_ = true;
  constexpr double hour = 3600;
  nextRequestTime_ = clock.realTime + hour;
  CheckForChange();
  return true;
}

void BattlePassManager::BeginNewSeason() const {
  GameStats::SetBattlePassNewSeaon(true);
  GameStats::SetBattlePassCollectNum(0);
  GameStats::SetBattlePassRewardIdx(-1);
  BattlePassPopup::LastGetLevel.Set(1);
  CrazyRunner::BeginNewSeason();
  TeamWorkData::SetTeamWork();
  OnLineSeasonName.Set(CurSeasonName);
}

DateTime BattlePassManager::ConvertToDateTime(std::string_view stamp) {
  constexpr std::size_t digitsOfSeconds = 10, digitsOfMilliseconds = 13;
  if (stamp.size() != digitsOfSeconds && stamp.size() != digitsOfMilliseconds) return {};
  std::int64_t count = 0;
  const char* end = stamp.data() + stamp.size();
  if (std::from_chars(stamp.data(), end, count).ptr != end) return {};
  const std::int64_t ticksEach =
      stamp.size() == digitsOfSeconds ? Duration::ticksPerSecond : Duration::ticksPerSecond / 1000;
  return DateTime::FromUnixSeconds(0) + clock.zone + Duration{count * ticksEach};
}

// ---- what follows from it

/// Checks the end as well, because earlier versions could store a season without one.
bool BattlePassManager::campaignInfoFromServer() const {
  return OnLineSeasonName() == CurSeasonName && IsTime(Local_endPackTime());
}

bool BattlePassManager::IsAwaited() const {
  return SeasonNumber(OnLineSeasonName()) < SeasonNumber(CurSeasonName) || !IsTime(Local_endPackTime());
}

/// If the server named an earlier season before the game was updated, that says nothing about this build's season.
SeasonState BattlePassManager::state() const {
  using enum SeasonState;
  if (IsAwaited() && !answered_) return Unknown;
  if (!campaignInfoFromServer() || endPackTime() <= clock.local()) return Over;
  return startPackTime() < clock.local() ? Running : Upcoming;
}

void BattlePassManager::CheckForChange() {
  const SeasonState before = std::exchange(lastState_, state());
  if (lastState_ == before) return;
  // The selection screens have to be refreshed, because they offer some runners and boards only during the season.
  *CharacterScreen::forceRefreshOnCharacterScreen = *HelmScreen::forceRefreshOnHelmetScreen = true;
  if (before == SeasonState::Running) ServeTimeUpdate::Instance().RequestServerTime();  // TokensHaveExpired needs it
  OnStateChange();
}

LanguageKey BattlePassManager::whyClosed() const {
  switch (state()) {
    case SeasonState::Unknown: return LanguageKey::UI_TOP_TIP_NET_ERROR;
    case SeasonState::Upcoming: return LanguageKey::ABNORMAL_DATE;
    default: return LanguageKey::BP_TIME_END;
  }
}

void BattlePassManager::ShowWhyClosed() const { UISliderInController::OnErrorMessage(Strings::Get(whyClosed())); }

Duration BattlePassManager::timeLeft() const { return endPackTime() - clock.local(); }

bool BattlePassManager::IsInBattlePass() const {
  const bool isRunning = state() == SeasonState::Running;
  if (isRunning) SetDaiBi_0.Set(0);
  return isRunning;
}

bool BattlePassManager::RunsHaveTokens() const {
  return IsInBattlePass() && PlayerInfo::Instance().tutorialStep() >= TutorialStep::AfterShopClick;
}

/// Not while the server still names an earlier season: when it names this one, tokens bought until then become coins.
bool BattlePassManager::TokensRemainValid() const { return !isOver() && (!IsAwaited() || OnLineSeasonName().empty()); }

/// Asks the server's clock, too: the device's may be wrong, and coins never become tokens again.
bool BattlePassManager::TokensHaveExpired() const {
  const ServeTimeUpdate& server = ServeTimeUpdate::Instance();
  return isOver() && SetDaiBi_0() == 0 && server.ServerTimeValid() && endPackTime() - clock.zone <= server.Now();
}

int BattlePassManager::ExpiredTokens() const {
  return tokensOfLastSeason() + (TokensHaveExpired() ? PlayerInfo::Instance().amountOfDaibi() : 0);
}

int BattlePassManager::TakeExpiredTokens() {
  int tokens = tokensOfLastSeason();
  tokensOfLastSeason.Delete();
  if (!TokensHaveExpired()) return tokens;
  SetDaiBi_0.Set(1);
  return tokens + TakeAllEventTokens();
}

}  // namespace play
