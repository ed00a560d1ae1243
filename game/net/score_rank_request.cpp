#include "game/net/score_rank_request.h"

#include <nlohmann/json.hpp>

#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/data/constants.h"
#include "game/net/cache.h"
#include "game/net/network_request.h"
#include "game/net/second_manager.h"
#include "game/net/server_manager.h"
#include "game/profile/player_info.h"

namespace play {

namespace {

using enum RequestCommand;

std::string UserId() { return SecondManager::Instance().userId(); }
std::string Level() { return Text(PlayerInfo::Instance().amountOfLevel()); }

/// The data of a ranking list is an object of rows. If there are no rows, some servers send an empty array instead.
void ReadList(RequestCommand command, const ReplyText& text, const OnAnswer& handle) {
  const std::string_view path = NetworkConnect::Path(command);
  ReadReply(path, ReplyKind::RankFetch, text, [&](ReplyStatus status, const Json& data) {
    if (status == ReplyStatus::Success && !data.is_object() && data != Json::array())
      LogMissing(path, "object", "data");
    if (handle) handle(status, data);
  });
}

/// Stores a reply to GetRankList as the day's copy. If there is no reply, reads the copy instead.
void TakeTopList(const std::string& rankKey, const ReplyText& text, const OnAnswer& handle) {
  const bool all = rankKey == Constants::serverWeekRankTag, vip = rankKey == Constants::serverVIPRankTag;
  if (!LooksLikeEnvelope(text)) {
    const auto show = [handle](const std::string& copy) { ReadList(GetRankList, copy, handle); };
    if (all) Cache::ReadAllRank(show);
    if (vip) Cache::ReadVIPRun(show);
    return;
  }
  ReadList(GetRankList, text, [&](ReplyStatus status, const Json& data) {
    if (status == ReplyStatus::Success && all) Cache::WriteAllRank(*text);
    if (status == ReplyStatus::Success && vip) Cache::WriteVIPRun(*text);
    if (handle) handle(status, data);
  });
}

void FetchList(RequestCommand command, const std::string& rankKey, RankOrder order, FormFields given, OnAnswer handle) {
  if (!SecondManager::IsReady()) return;
  given.emplace_back("user_id", UserId());
  given.emplace_back("rank_tag", NetworkConnect::GetRankTag(rankKey));
  given.emplace_back("order", Text(static_cast<int>(order)));
  NetworkRequest::Request_AES(command, NetworkConnect::Form_AES(command, given), [=](const ReplyText& text) {
    LogInfo("requestCommand:" + Text(command) + ",key:" + rankKey + ", GetListener:" + text.value_or(""));
    if (command == GetRankList) TakeTopList(rankKey, text, handle);
    else ReadList(command, text, handle);
  });
}

/// Sends a command of the seasons. Their forms aren't encoded.
void AskGroup(RequestCommand command, const FormFields& given, OnAnswer handle) {
  NetworkRequest::Request(command, NetworkConnect::Form(command, given), [=](const ReplyText& text) {
    LogInfo("requestCommand:" + Text(command) + ", UploadScoreListener:" + text.value_or(""));
    const ReplyKind kind = command == GetGroupScore ? ReplyKind::GroupScore : ReplyKind::Group;
    ReadReply(NetworkConnect::Path(command), kind, text, handle);
  });
}

void Pull(RequestCommand command, OnAnswer handle) {
  const std::string guest = SecondManager::Instance().localuuid();
  if (guest.empty()) return;
  LogInfo(UserId());
  AskGroup(command, {{"uid", guest}, {"level", Level()}}, std::move(handle));
}

void Push(RequestCommand command, int score, const char* recordName, const std::string& record, OnAnswer handle) {
  if (record.empty() || UserId().empty()) return;
  LogInfo(recordName + record);
  AskGroup(command, {{"uid", UserId()}, {"level", Level()}, {"score", Text(score)}, {"uinfo", record}},
           std::move(handle));
}

}  // namespace

// ---- the weekly lists

void ScoreRankRequest::GetRankList_Server_AES(const std::string& rankKey, RankType type, const std::string& date,
                                              int rankCount, RankOrder order, OnAnswer handle) {
  FetchList(GetRankList, rankKey, order, {{"rank_type", Text(type)}, {"date", date}, {"num", Text(rankCount)}},
            std::move(handle));
}

void ScoreRankRequest::RequestFriendRankList_Server_AES(const std::string& rankKey, RankType type,
                                                        const std::string& date, PlatFormType platType,
                                                        const std::string& platIds, RankOrder order, OnAnswer handle) {
  FetchList(GetFriendRankList, rankKey, order,
            {{"rank_type", Text(type)}, {"date", date}, {"fb_id", platIds}, {"plat", Text(platType)}},
            std::move(handle));
}

void ScoreRankRequest::RequestRankListWithScore_AES(const std::string& rankKey, RankOrder order, int startScore,
                                                    int endScore, int num, OnAnswer handle) {
  FetchList(GetRankListWithScore, rankKey, order,
            {{"num", Text(num)}, {"start_score", Text(startScore)}, {"end_score", Text(endScore)}}, std::move(handle));
}

// ---- the honour season and the scoring challenge

void ScoreRankRequest::RequestGroupCompeteData(OnAnswer handle) { Pull(PullGroupCometeData, std::move(handle)); }

void ScoreRankRequest::UploadHornorScore(int score, OnAnswer handle) {
  Push(PushGroupCometeData, score, "HornorRankInfo:", ServerManager::Instance().UpdateHornorRankInfo(),
       std::move(handle));
}

void ScoreRankRequest::GetHornorScore(OnAnswer handle) {
  if (!UserId().empty()) AskGroup(GetGroupScore, {{"uid", UserId()}}, std::move(handle));
}

void ScoreRankRequest::RequestFriendRankList_groupcompete(PlatFormType platType, const std::string& platIds,
                                                          OnAnswer handle) {
  if (SecondManager::IsReady())
    AskGroup(GetFriendsFromGroup, {{"fb_id", platIds}, {"plat", Text(platType)}}, std::move(handle));
}

void ScoreRankRequest::RequestScoringChallengeData(OnAnswer handle) {
  Pull(PullScoringChallengeData, std::move(handle));
}

void ScoreRankRequest::UploadScoringChallengeScore(int score, OnAnswer handle) {
  Push(PushScoringChallengeData, score, "ScoringChallengeInfo:", ServerManager::Instance().UpdateScoringChallengeDate(),
       std::move(handle));
}

// ---- replies that the caller reads

void ScoreRankRequest::RequestBattlePassDataAES(OnReply listener) {
  NetworkRequest::Request_AES(GetBattlePassInfo, NetworkConnect::Form(GetBattlePassInfo), std::move(listener));
}
void ScoreRankRequest::RequestGetCampaignInfo(OnReply handle) {
  NetworkRequest::Request(GetCampaignInfo, NetworkConnect::Form(GetCampaignInfo, {{"lid", "4"}}), std::move(handle));
}
void ScoreRankRequest::GetPromotionGameInfoDict(OnReply handle) {
  NetworkRequest::Request(GetPromotionGameInfo, NetworkConnect::Form(GetPromotionGameInfo), std::move(handle));
}

}  // namespace play
