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
  /// If the server doesn't answer, `callback` gets the device's copy of the list. Without a copy, it is never called.
  static void GetRankList_Server_AES(const std::string& rankKey, RankType type, const std::string& date, int rankCount,
                                     RankOrder order, ResultCallback callback);
  static void RequestFriendRankList_Server_AES(const std::string& rankKey, RankType type, const std::string& date,
                                               PlatFormType platType, const std::string& platIds, RankOrder order,
                                               ResultCallback callback);
  static void RequestRankListWithScore_AES(const std::string& rankKey, RankOrder order, int startScore, int endScore,
                                           int num, ResultCallback callback);

  // ---- the honour season and the scoring challenge
  // RequestGroupCompeteData and RequestScoringChallengeData send the guest's id, even after a Facebook login.
  static void RequestGroupCompeteData(ResultCallback callback);
  static void UploadHornorScore(int score, ResultCallback callback = {});
  static void GetHornorScore(ResultCallback callback);
  static void RequestFriendRankList_groupcompete(PlatFormType platType, const std::string& platIds,
                                                 ResultCallback callback);
  static void RequestScoringChallengeData(ResultCallback callback);
  static void UploadScoringChallengeScore(int score, ResultCallback callback = {});  // `score`: the season's total

  // ---- requests that are always sent, and whose reply the caller reads
  static void RequestBattlePassDataAES(ReplyCallback listener);
  static void RequestGetCampaignInfo(ReplyCallback callback);
  static void GetPromotionGameInfoDict(ReplyCallback callback);
};

}  // namespace play
