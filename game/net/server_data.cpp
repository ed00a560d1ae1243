/*
 * Creates a user's server values over several frames, then combines them into the JSON records
 * used for rankings. SetUp has to run first: it fills the values, sets `complete_` and starts
 * ReadMedals, which checks whether the medals document exists. If UpdateMedals is called too
 * early, it only notes that an upload is due, and the answer to ReadMedals triggers it. The two
 * record functions return text for the caller to upload, and use defaults for values that don't
 * exist yet.
 */
#include "game/net/server_data.h"

#include <nlohmann/json.hpp>

#include "engine/core/text.h"
#include "engine/core/weak_callback.h"
#include "game/data/constants.h"
#include "game/data/name_tools.h"
#include "game/net/facebook_manger.h"
#include "game/net/key_value_request.h"
#include "game/net/second_manager.h"
#include "game/net/server_manager.h"
#include "game/profile/player_info.h"
#include "game/social/honour/hornor_rank_info.h"
#include "game/social/rivals/highest_score_system.h"

namespace play {

namespace {

// By default, nlohmann's JSON output throws on invalid UTF-8, so a value is made valid before it
// goes into a record.
std::string ValueOr(std::optional<StringKeyValue>& value, const std::string& defaultValue = {}) {
  return value ? ToValidUtf8(value->Value()) : defaultValue;
}

}  // namespace

ServerData::ServerData(std::string id) : userId(std::move(id)), headiconID(NameTools::GetHeadID()) {}

Routine ServerData::SetUp(PlatFormType platform) {
  const bool social = platform == PlatFormType::facebook;
  // This is a copy, because the profile is used again several frames later, when `me` may have
  // changed.
  const FaceBookPerson profile = FacebookManger::Instance().me.value_or(FaceBookPerson());

  if (social) playerName.emplace(ValueKind::PlayerName, userId, profile.name);
  else playerName.emplace(ValueKind::PlayerName, userId);
  co_await NextFrame();
  if (social) {
    facebookID.emplace(ValueKind::FacebookID, userId, profile.id);
    co_await NextFrame();
  }
  countryCode.emplace(ValueKind::CountryCode, userId);
  co_await NextFrame();
  subscription.emplace(ValueKind::Subscription, userId);
  co_await NextFrame();
  playerLevel.emplace(ValueKind::PlayerLevel, userId);
  // A guest skips the frame of the Facebook id, and the second frame here makes up for it:
  // `pictureUrl` is created five frames after `playerName` on both paths.
  co_await Frames(social ? 1 : 2);
  if (social) pictureUrl.emplace(ValueKind::PictureUrl, userId, profile.picture);
  else pictureUrl.emplace(ValueKind::PictureUrl, userId);
  co_await NextFrame();

  pictureUrl->DownloadImage();
  if (PlayerInfo::Instance().transcendByLeadborad()) HighestScoreSystem::Request();
  complete_ = true;
  ReadMedals();
}

// ---- the medals document

/// Only finds out whether the server has the document. Its content isn't used.
void ServerData::ReadMedals() {
  if (!SecondManager::IsReady()) return;
  const auto answered = [this, uploadsBefore = medalsUploads_](ReplyStatus status, const Json& data) {
    const std::string user = SecondManager::Instance().userId();
    const Json* entry = Member(data, user);
    if (!entry && status == ReplyStatus::Success)
      LogMissing(NetworkConnect::Path(RequestCommand::GetAllInnerJsonData), "object or false", user);
    const bool missing = entry && *entry == false;
    // Uploads if the server answered false or a value changed too early, the latter even when the
    // read has failed. If UpdateMedals has uploaded since the read began, say the count went from
    // 0 to 1, the answer is out of date and nothing more is sent.
    if (medalsUploads_ == uploadsBefore && (missing || medalsOutdated_)) UpdateMedals();
  };
  KeyJsonValueRequest::GetAllJsonData(SecondManager::Instance().userId(), Constants::rankInfo,
                                      WeakCallback(this, answered));
}

void ServerData::UpdateMedals() {
  medalsOutdated_ = !complete_;
  if (!complete_ || !SecondManager::Instance().hasInited()) return;
  const Json document{{"playerName", ValueOr(playerName)}, {"country", ValueOr(countryCode)},
                      {"playerLvl", ValueOr(playerLevel)}, {"subscription", ValueOr(subscription)},
                      {"picturlurl", ValueOr(pictureUrl)}, {"facebookID", ValueOr(facebookID)}};
  ++medalsUploads_;
  KeyJsonValueRequest::UploadJsonData(SecondManager::Instance().userId(), Constants::rankInfo, ToJsonText(document),
                                      {});
}

// ---- records for the rankings

std::string ServerData::UpdateHornorRankInfo() {
  HornorRankInfo record{
      .hornorlevel = "0", .headiconID = ToString(headiconID), .country = ServerManager::Instance().OwnCountry()};
  // A value that doesn't exist yet leaves the record's own default in place.
  record.playerName = ValueOr(playerName, record.playerName);
  record.playerLvl = ValueOr(playerLevel, record.playerLvl);
  record.subscription = ValueOr(subscription, record.subscription);
  return record.ToJson();
}

std::string ServerData::UpdateScoringChallengeRankInfo() {
  HornorRankInfo record{.headiconID = ToString(headiconID), .country = ServerManager::Instance().OwnCountry()};
  record.playerName = ValueOr(playerName, record.playerName);
  const std::optional<FaceBookPerson>& profile = FacebookManger::Instance().me;
  // The picture comes from the Facebook profile, not from `pictureUrl`, so without a profile the
  // record keeps its default.
  if (profile && !profile->id.empty()) record.pictureUrl = profile->picture;
  return record.ToJsonScoringChallenge();
}

}  // namespace play
