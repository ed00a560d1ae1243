#pragma once

#include <string>
#include <string_view>

#include "engine/core/enumeration.h"
#include "engine/device/http.h"

namespace play {

ENUMERATION(RequestCommand,
  GetServerTime = 0, GetUniqueUid, UploadStringData, UploadJsonData, GetStringData, GetJsonData, GetAllInnerJsonData,
  UploadScoreFixedLength, UploadScoreExpire, GetRankListByUserRankID, GetRankList, GetUserScore, GetUserRankIdx,
  UploadFile, GetFileUrl, GetFriendRankList, GetCountryCode, DeleteUserInRank, GetRankListWithScore, GetCampaignInfo,
  PullGroupCometeData, PushGroupCometeData, GetGroupScore, GetFriendsFromGroup, GetBattlePassInfo,
  PullScoringChallengeData, PushScoringChallengeData, GetScoringChallengeScore, GetPromotionGameInfo)

// Requests send the name of a PlatFormType or RankType, but the number of a RankOrder.
ENUMERATION(PlatFormType, guest = 0, facebook, twitter, google)
ENUMERATION(RankType, day = 0, week, month, allrak)
ENUMERATION(RankOrder, Desc = 1, Asc)

/// The URL and the form of each server command. NetworkRequest sends them.
struct NetworkConnect {
  static std::string Url(RequestCommand command);
  static std::string Url_AES(RequestCommand command);    // the URL for the encoded form
  static std::string_view Path(RequestCommand command);  // the path of Url_AES, for the log
  static std::string TestSuffix();                       // appended to some paths, to reach a test server

  /// Returns the command's fields in the order that the server expects. `fields` has the fields that only the caller
  /// knows, in any order. Fields that it lacks aren't sent; app id, device uid, stamp, token, version and expiry are
  /// added.
  ///   Form(RequestCommand::GetStringData, {{"user_id", id}, {"rk", "playerName"}})
  static FormFields Form(RequestCommand command, const FormFields& fields = {});
  /// Returns the encoded form: its field "ciphertext" has the fields of Form as JSON, encoded by the SDK.
  static FormFields Form_AES(RequestCommand command, const FormFields& fields = {});

  static std::string Uid();  // the device's id, which stays the same while the game is installed
  static std::string AppId();
  static std::string Version();
  static std::string Stamp();                               // the server's time, from its last answer; "-1" without one
  static std::string Token(std::string_view userId);        // must never be logged
  static std::string GetRankTag(std::string_view rankKey);  // "2" for the list of VIPs, otherwise "1"
};

}  // namespace play
