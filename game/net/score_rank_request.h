#pragma once

#include <string>

#include "game/net/network_connect.h"
#include "game/net/reply.h"

namespace play {

/// Requests for rankings, seasons and campaigns. If a request lacks something that it needs (a login, the server's
/// time, a user id), it isn't sent and never calls back. So code that waits for an answer needs a time limit.
struct ScoreRankRequest {
  // ---- the weekly lists. `rankKey` is "allrank" or "viprank", `date` is ServeTimeUpdate::Date().
  // The data of an answer is an object that has a row under each user id, in the order of the ranks.
  /// If the server doesn't answer, `handle` gets the device's copy of the list. Without a copy, it is never called.
  static void GetRankList_Server_AES(const std::string& rankKey, RankType type, const std::string& date, int rankCount,
                                     RankOrder order, OnAnswer handle);
  static void RequestFriendRankList_Server_AES(const std::string& rankKey, RankType type, const std::string& date,
                                               PlatFormType platType, const std::string& platIds, RankOrder order,
                                               OnAnswer handle);
  static void RequestRankListWithScore_AES(const std::string& rankKey, RankOrder order, int startScore, int endScore,
                                           int num, OnAnswer handle);

  // ---- the honour season and the scoring challenge
  // RequestGroupCompeteData and RequestScoringChallengeData send the guest's id, even after a Facebook login.
  static void RequestGroupCompeteData(OnAnswer handle);
  static void UploadHornorScore(int score, OnAnswer handle = {});
  static void GetHornorScore(OnAnswer handle);
  static void RequestFriendRankList_groupcompete(PlatFormType platType, const std::string& platIds, OnAnswer handle);
  static void RequestScoringChallengeData(OnAnswer handle);
  static void UploadScoringChallengeScore(int score, OnAnswer handle = {});  // `score`: the season's total

  // ---- requests that are always sent, and whose reply the caller reads
  static void RequestBattlePassDataAES(OnReply listener);
  static void RequestGetCampaignInfo(OnReply handle);
  static void GetPromotionGameInfoDict(OnReply handle);
};

}  // namespace play
