/*
 * Builds the forms for ranking, season and campaign commands, sends them, and turns most replies
 * into a status with data. The weekly lists go through FetchList, which adds the user and the
 * order; ReadList then checks the reply. GetRankList passes through HandleTopList first, so that a
 * good reply is stored and can stand in when a later one is missing. The honour and scoring
 * commands go through SendGroupRequest, mostly by way of Pull or Push. The last three functions
 * hand the raw reply to the caller.
 */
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
std::string Level() { return ToString(PlayerInfo::Instance().amountOfLevel()); }

/// The data of a ranking list is an object of rows. If there are no rows, some servers send an empty array instead.
void ReadList(RequestCommand command, const ReplyText& text, const ResultCallback& callback) {
  const std::string_view path = NetworkConnect::Path(command);
  // ReadReply calls back before it returns, so the lambda can hold `callback` and `path` by
  // reference.
  ReadReply(path, ReplyKind::RankFetch, text, [&](ReplyStatus status, const Json& data) {
    // An empty array passes without a log entry. Other data that isn't an object is logged, but
    // the callback still gets it as a success: for {"status": 1, "data": "x"} it receives the text
    // "x". So callers must check the type before they read rows.
    if (status == ReplyStatus::Success && !data.is_object() && data != Json::array())
      LogMissing(path, "object", "data");
    if (callback) callback(status, data);
  });
}

/// Stores a reply to GetRankList as the day's copy. If there is no reply, reads the copy instead.
void HandleTopList(const std::string& rankKey, const ReplyText& text, const ResultCallback& callback) {
  const bool isWeekly = rankKey == Constants::serverWeekRankTag, isVip = rankKey == Constants::serverVIPRankTag;
  // True if the request has failed or the body lacks the word "status", such as an error page
  // without it. With a key that is neither weekly nor VIP there is no copy to read, and the
  // callback isn't called.
  if (!LooksLikeEnvelope(text)) {
    // The copy is a whole reply, so ReadList reads it like a fresh one. It doesn't go back through
    // HandleTopList, which would store it again, or start another read if it were unusable.
    const auto readCopy = [callback](const std::string& copy) { ReadList(GetRankList, copy, callback); };
    if (isWeekly) Cache::ReadAllRank(readCopy);
    if (isVip) Cache::ReadVIPRun(readCopy);
    return;
  }
  // Only a success replaces the copy, so a refusal such as {"status": 0} leaves the last good list
  // in place. The text is stored with its envelope, because ReadList needs the status when it
  // reads the copy back.
  ReadList(GetRankList, text, [&](ReplyStatus status, const Json& data) {
    if (status == ReplyStatus::Success && isWeekly) Cache::WriteAllRank(*text);
    if (status == ReplyStatus::Success && isVip) Cache::WriteVIPRun(*text);
    if (callback) callback(status, data);
  });
}

void FetchList(RequestCommand command, const std::string& rankKey, RankOrder order, FormFields fields,
               ResultCallback callback) {
  if (!SecondManager::IsReady()) return;
  fields.emplace_back("user_id", UserId());
  fields.emplace_back("rank_tag", NetworkConnect::GetRankTag(rankKey));
  fields.emplace_back("order", ToString(static_cast<int>(order)));
  // The reply arrives in a later frame, when the caller's arguments may be gone, so the listener
  // copies `rankKey` and `callback`.
  NetworkRequest::Request_AES(command, NetworkConnect::Form_AES(command, fields), [=](const ReplyText& text) {
    LogInfo("requestCommand:" + ToString(command) + ",key:" + rankKey + ", GetListener:" + text.value_or(""));
    // Only GetRankList has a copy on the device. For the other lists, a missing reply reaches the
    // callback as Failed with a message.
    if (command == GetRankList) HandleTopList(rankKey, text, callback);
    else ReadList(command, text, callback);
  });
}

/// Sends a command of the honour ranking or the scoring challenge. Their forms aren't encoded.
void SendGroupRequest(RequestCommand command, const FormFields& fields, ResultCallback callback) {
  NetworkRequest::Request(command, NetworkConnect::Form(command, fields), [=](const ReplyText& text) {
    LogInfo("requestCommand:" + ToString(command) + ", UploadScoreListener:" + text.value_or(""));
    // The kinds differ in the member that holds the answer: {"status": 1, "score": 120} gives 120
    // for GetGroupScore, while the other commands look for "data". A success without the member
    // gives null.
    const ReplyKind kind = command == GetGroupScore ? ReplyKind::GroupScore : ReplyKind::Group;
    // Without a callback ReadReply returns at once, so the reply to an upload that passes none is
    // only logged.
    ReadReply(NetworkConnect::Path(command), kind, text, callback);
  });
}

// The id may come from an earlier start, since localuuid() falls back on the stored one. So this
// can be sent before the server has answered the login.
void Pull(RequestCommand command, ResultCallback callback) {
  const std::string guest = SecondManager::Instance().localuuid();
  if (guest.empty()) return;
  LogInfo(UserId());
  SendGroupRequest(command, {{"uid", guest}, {"level", Level()}}, std::move(callback));
}

// Unlike Pull, this sends the id of the active login, so a Facebook player's score goes under the
// Facebook id.
void Push(RequestCommand command, int score, const char* recordName, const std::string& record,
          ResultCallback callback) {
  // For a Facebook login the id is empty until the server answers, whereas a guest may still have
  // the stored one.
  if (record.empty() || UserId().empty()) return;
  LogInfo(recordName + record);
  SendGroupRequest(command, {{"uid", UserId()}, {"level", Level()}, {"score", ToString(score)}, {"uinfo", record}},
                   std::move(callback));
}

}  // namespace

// ---- the weekly lists

void ScoreRankRequest::GetRankList_Server_AES(const std::string& rankKey, RankType type, const std::string& date,
                                              int rankCount, RankOrder order, ResultCallback callback) {
  FetchList(GetRankList, rankKey, order, {{"rank_type", ToString(type)}, {"date", date}, {"num", ToString(rankCount)}},
            std::move(callback));
}

void ScoreRankRequest::RequestFriendRankList_Server_AES(const std::string& rankKey, RankType type,
                                                        const std::string& date, PlatFormType platType,
                                                        const std::string& platIds, RankOrder order,
                                                        ResultCallback callback) {
  FetchList(GetFriendRankList, rankKey, order,
            {{"rank_type", ToString(type)}, {"date", date}, {"fb_id", platIds}, {"plat", ToString(platType)}},
            std::move(callback));
}

void ScoreRankRequest::RequestRankListWithScore_AES(const std::string& rankKey, RankOrder order, int startScore,
                                                    int endScore, int num, ResultCallback callback) {
  FetchList(GetRankListWithScore, rankKey, order,
            {{"num", ToString(num)}, {"start_score", ToString(startScore)}, {"end_score", ToString(endScore)}},
            std::move(callback));
}

// ---- the honour season and the scoring challenge

void ScoreRankRequest::RequestGroupCompeteData(ResultCallback callback) {
  Pull(PullGroupCometeData, std::move(callback));
}

void ScoreRankRequest::UploadHornorScore(int score, ResultCallback callback) {
  // The record is built before Push checks the user id, so ServerManager is asked for it even when
  // nothing is sent.
  Push(PushGroupCometeData, score, "HornorRankInfo:", ServerManager::Instance().UpdateHornorRankInfo(),
       std::move(callback));
}

void ScoreRankRequest::GetHornorScore(ResultCallback callback) {
  if (!UserId().empty()) SendGroupRequest(GetGroupScore, {{"uid", UserId()}}, std::move(callback));
}

void ScoreRankRequest::RequestFriendRankList_groupcompete(PlatFormType platType, const std::string& platIds,
                                                          ResultCallback callback) {
  // The form names no user, yet this is sent only with a login and the server's time. The other
  // requests of this group check no more than an id and a record.
  if (SecondManager::IsReady())
    SendGroupRequest(GetFriendsFromGroup, {{"fb_id", platIds}, {"plat", ToString(platType)}}, std::move(callback));
}

void ScoreRankRequest::RequestScoringChallengeData(ResultCallback callback) {
  Pull(PullScoringChallengeData, std::move(callback));
}

void ScoreRankRequest::UploadScoringChallengeScore(int score, ResultCallback callback) {
  Push(PushScoringChallengeData, score, "ScoringChallengeInfo:", ServerManager::Instance().UpdateScoringChallengeDate(),
       std::move(callback));
}

// ---- replies that the caller reads

void ScoreRankRequest::RequestBattlePassDataAES(ReplyCallback listener) {
  // The listener gets the raw text, or nullopt if the request fails, so it has to read any
  // envelope itself.
  NetworkRequest::Request_AES(GetBattlePassInfo, NetworkConnect::Form(GetBattlePassInfo), std::move(listener));
}
void ScoreRankRequest::RequestGetCampaignInfo(ReplyCallback callback) {
  NetworkRequest::Request(GetCampaignInfo, NetworkConnect::Form(GetCampaignInfo, {{"lid", "4"}}), std::move(callback));
}
void ScoreRankRequest::GetPromotionGameInfoDict(ReplyCallback callback) {
  NetworkRequest::Request(GetPromotionGameInfo, NetworkConnect::Form(GetPromotionGameInfo), std::move(callback));
}

}  // namespace play
