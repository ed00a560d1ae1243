#include "game/season/pass/battle_pass_manager.h"

#include <charconv>
#include <nlohmann/json.hpp>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/net/score_rank_request.h"
#include "game/profile/player_info.h"
#include "game/run/game_stats.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/screens/menu/boards/helm_screen.h"
#include "game/screens/menu/characters/character_screen.h"
#include "game/season/pass/battle_pass_btn.h"
#include "game/season/pass/battle_pass_popup.h"
#include "game/startup/global_init.h"

namespace play {

namespace {

Global<BattlePassManager> battlePassManager;

}  // namespace

BattlePassManager& BattlePassManager::Instance() { return *battlePassManager; }
BattlePassManager::BattlePassManager() : CurSeasonName(GlobalInit::BattlePassSeasonName) {}

std::string BattlePassManager::title() const {
  return Format(Strings::Get(LanguageKey::BP_SEASON), CurSeasonName.substr(CurSeasonName.rfind('n') + 1));
}

// ---- the server's answer

void BattlePassManager::RequestBattlePassInfo() {
  if (campaignInfoFromServer() || clock.gameTime < packTime_) return;
  constexpr double secondsBetweenRequests = 30;
  packTime_ = clock.gameTime + secondsBetweenRequests;
  ScoreRankRequest::RequestBattlePassDataAES([](const ReplyText& reply) { Instance().Analysis(reply); });
}

bool BattlePassManager::Analysis(const std::optional<std::string>& reply) {
  LogInfo("BattlePass" + reply.value_or(""));
  const Json answer = JsonOrNull(reply.value_or(""));
  const Json* message = Member(answer, "msg");
  const Json* data = Member(answer, "data");
  if (!message || TextOf(*message) != "success" || !data || !data->is_object()) return false;

  // No season lies behind the first one, so the menu has no event tokens to cash in.
  if (OnLineSeasonName().empty()) GlobalInit::SetLastBattlePassSeasonName(CurSeasonName);
  isUnlockSeasonCharacter.Set(PlayerInfo::Instance().IsUnlockCharacterType(GlobalInit::SuperRunCharReward) ? 1 : 0);
  BeginNewSeason();
  if (const Json* season = Member(*data, "season")) OnLineSeasonName.Set("Season" + TextOf(*season));
  if (const Json* start = Member(*data, "start_time")) Local_startPackTime.Set(TextOf(*start));
  if (const Json* end = Member(*data, "end_time")) Local_endPackTime.Set(TextOf(*end));
  *CharacterScreen::forceRefreshOnCharacterScreen = *HelmScreen::forceRefreshOnHelmetScreen = true;
  SetDaiBi_0.Set(0);
  BattlePassBtn::CheckState();
  OnSeasonReported();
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
  const std::int64_t ticksEach = stamp.size() == digitsOfSeconds ? Span::ticksPerSecond : Span::ticksPerSecond / 1000;
  return DateTime::FromUnixSeconds(0) + clock.zone + Span{count * ticksEach};
}

// ---- what follows from it

Span BattlePassManager::timeLeft() const { return endPackTime() - clock.local(); }

bool BattlePassManager::IsInBattlePass() const {
  const bool runs = campaignInfoFromServer() && startPackTime() < clock.local() && clock.local() < endPackTime();
  if (runs) SetDaiBi_0.Set(0);
  return runs;
}

bool BattlePassManager::TokensAreOnTrack() const {
  return IsInBattlePass() && PlayerInfo::Instance().tutorialStep() >= TutorialStep::AfterShopClick;
}

bool BattlePassManager::isOver() const {
  return BattlePassBtn::btstate() == EventButtonState::Finish || endPackTime() < clock.local();
}

}  // namespace play
