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

// The server gets the names of these two, and the number of the third.
ENUMERATION(PlatFormType, guest = 0, facebook, twitter, google)
ENUMERATION(RankType, day = 0, week, month, allrak)
ENUMERATION(RankOrder, Desc = 1, Asc)

/// The address and the form of each server command. It sends nothing: NetworkRequest does.
struct NetworkConnect {
  static std::string Url(RequestCommand command);
  static std::string Url_AES(RequestCommand command);    // where its encoded form goes
  static std::string_view Path(RequestCommand command);  // of that address, for the log
  static std::string TestSuffix();                       // follows some paths, to reach a test server's

  /// The command's fields in the order that the server expects. The caller gives, in any order, those that only it
  /// knows; a field that is missing isn't sent. App id, device uid, stamp, token, version and expiry are filled in.
  ///   Form(RequestCommand::GetStringData, {{"user_id", id}, {"rk", "playerName"}})
  static FormFields Form(RequestCommand command, const FormFields& given = {});
  /// The fields of Form as JSON, encoded by the SDK into "ciphertext".
  static FormFields Form_AES(RequestCommand command, const FormFields& given = {});

  static std::string Uid();  // of the device; the same for as long as the game is installed
  static std::string AppId();
  static std::string Version();
  static std::string Stamp();                         // the last server time; "-1" while there is none
  static std::string Token(std::string_view userId);  // never to be logged
  static std::string GetRankTag(std::string_view rankKey);
};

}  // namespace play
