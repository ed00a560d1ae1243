#pragma once

#include <string>

#include "game/net/network_connect.h"
#include "game/net/reply.h"

namespace play {

/// The requests of rankings, seasons and campaigns. A request that lacks what it needs (a login, the server's time, a
/// user id) isn't sent and never calls back, so whoever waits for an answer needs a time limit.
struct ScoreRankRequest {
  // ---- the weekly lists. `rankKey` is "allrank" or "viprank", `date` is ServeTimeUpdate::Date().
  // Their data is an object of rows by user id, in rank order.
  /// When the server doesn't answer, it gives the device's copy if there is one.
  static void GetRankList_Server_AES(const std::string& rankKey, RankType type, const std::string& date, int rankCount,
                                     RankOrder order, OnAnswer handle);
  static void RequestFriendRankList_Server_AES(const std::string& rankKey, RankType type, const std::string& date,
                                               PlatFormType platType, const std::string& platIds, RankOrder order,
                                               OnAnswer handle);
  static void RequestRankListWithScore_AES(const std::string& rankKey, RankOrder order, int startScore, int endScore,
                                           int num, OnAnswer handle);

  // ---- the honour season and the scoring challenge. Pulls name the guest, also after a Facebook login.
  static void RequestGroupCompeteData(OnAnswer handle);
  static void UploadHornorScore(int score, OnAnswer handle = {});
  static void GetHornorScore(OnAnswer handle);
  static void RequestFriendRankList_groupcompete(PlatFormType platType, const std::string& platIds, OnAnswer handle);
  static void RequestScoringChallengeData(OnAnswer handle);
  static void UploadScoringChallengeScore(int score, OnAnswer handle = {});  // the season's total

  // ---- always sent; the caller reads the reply itself
  static void RequestBattlePassDataAES(OnReply listener);
  static void RequestGetCampaignInfo(OnReply handle);
  static void GetPromotionGameInfoDict(OnReply handle);
};

}  // namespace play
