/*
 * Keeps the data of the logged-in user and passes reads, uploads and synchronised values on to it.
 * The shared state is `current_`: RequestUserInformation or TempUserInformation points it at a
 * ServerData and starts that object's SetUp routine, and the calls for the user's values then go
 * through it. While it is null, uploads and synchronising do nothing, and the name, country and
 * picture URL come from preferences stored under the last user id. Data about other players sits
 * in separate maps that don't depend on `current_`.
 */
#include "game/net/server_manager.h"

#include "engine/core/delay.h"
#include "engine/core/global.h"
#include "game/net/country_code_update.h"
#include "game/net/facebook_manger.h"
#include "game/net/image_manager.h"
#include "game/net/second_manager.h"
#include "game/net/serve_time_update.h"

namespace play {

namespace {

Global<ServerManager> serverManager;

}  // namespace

ServerManager& ServerManager::Instance() { return *serverManager; }

// ---- the user

void ServerManager::RequestUserInformation(PlatFormType platForm, const std::string& userId) {
  // If the id is empty, a Facebook login is under way, and will call this function again.
  if (!ServeTimeUpdate::Instance().ChechCanRequestDatas() || userId.empty()) return;
  // A user who was set up earlier is found again here and only becomes the current one, so SetUp
  // isn't started twice on the same object. A map never moves its elements, so `current_` stays
  // valid while other users are added.
  const auto [user, isNew] = users_.try_emplace(userId, userId);
  current_ = &user->second;
  if (!isNew) return;
  UserID.Set(userId);
  if (platForm == PlatFormType::guest || platForm == PlatFormType::facebook)
    CoroutineC::StartCoroutineC(current_->SetUp(platForm));
}

// Each call adds a new object, in a list because its elements keep their address when more are
// added. These objects stay out of `users_`, so a later RequestUserInformation with the same id
// still counts as new and runs its own SetUp.
void ServerManager::TempUserInformation() {
  if (UserID().empty()) return;
  current_ = &temporaryUsers_.emplace_back(UserID());
  CoroutineC::StartCoroutineC(current_->SetUp(PlatFormType::guest));
}

// ---- the user's values

StringKeyValue* ServerManager::ValueOf(std::optional<StringKeyValue> ServerData::* member) const {
  // There are two reasons for null: no current user, or a user whose optional value is still
  // empty. Otherwise the pointer leads into the optional itself, so changes made through it reach
  // the user's data.
  return current_ && current_->*member ? &*(current_->*member) : nullptr;
}

std::string ServerManager::GetPlayerName() const {
  const std::optional<FaceBookPerson>& profile = FacebookManger::Instance().me;
  // Both conditions are needed: a Facebook profile may be present although the login doesn't count
  // as a Facebook one, and then its name isn't used.
  if (profile && SecondManager::Instance().facebook()) return profile->name;
  return PlayerName() ? PlayerName()->Value() : "player04525";
}

std::string ServerManager::OwnName() const {
  // This repeats the cases in which GetPlayerName has a real source. Without the check, its
  // made-up "player04525" would hide the stored name.
  const bool isKnown = PlayerName() || (FacebookManger::Instance().me && SecondManager::Instance().facebook());
  return isKnown ? GetPlayerName() : storedName.For(UserID())();
}

/// The look-up of this start may have failed, or may not have been answered yet.
std::string ServerManager::OwnCountry() const {
  const std::string& found = CountryCodeUpdate::Instance().Code();
  // The fresh look-up wins over the stored country. With an empty look-up and "SE" stored the
  // result is "SE"; with "NotSet" stored, the next line turns it into an empty string.
  const std::string country = found.empty() ? storedCountry.For(UserID())() : found;
  return country == "NotSet" ? "" : country;
}

std::string ServerManager::OwnPictureUrl() const {
  return PictureUrl() ? PictureUrl()->Value() : storedPictureUrl.For(UserID())();
}
Asset<Texture> ServerManager::OwnPicture() const { return ImageManager::Instance().GetTexture(OwnPictureUrl()); }

bool ServerManager::CanUploadPlayerName() const {
  // UploadKeyValue drops everything before `hasInited`, so a name chosen earlier would be lost.
  return PlayerName() && !SecondManager::Instance().facebook() && SecondManager::Instance().hasInited();
}

void ServerManager::RequestPlayerName() {
  if (StringKeyValue* name = PlayerName()) name->RequestIfUnknown();
}

void ServerManager::UploadPlayerName(const std::string& playerName) {
  // Without force, choosing the present name again sends nothing. The subscription and the level
  // below are sent even if they equal the local value.
  if (StringKeyValue* name = PlayerName()) name->UploadKeyValue(playerName, false);
}
void ServerManager::UploadSubscription(const std::string& value) {
  if (StringKeyValue* vip = ValueOf(&ServerData::subscription)) vip->UploadKeyValue(value, true);
}
void ServerManager::UploadPlayerLevel(const std::string& value) {
  if (StringKeyValue* level = ValueOf(&ServerData::playerLevel)) level->UploadKeyValue(value, true);
}

void ServerManager::SynchronisePlayerName(const std::string& playerName) {
  if (StringKeyValue* name = PlayerName()) name->Synchronise(playerName);
}
void ServerManager::SynchroniseCountryCode(const std::string& countryCode) {
  if (StringKeyValue* country = CountryCode()) country->Synchronise(countryCode);
}
void ServerManager::SynchronisePictrueUrl(const std::string& url) {
  if (StringKeyValue* picture = PictureUrl()) picture->Synchronise(url);
}

void ServerManager::SynchroniseRankIDGlobal(int rankId) {
  // Only stores the rank. Whoever wants listeners to hear of it must call OnRankIDChange as well.
  if (current_) current_->rankID_global = rankId;
}

void ServerManager::UploadPlayerNameWhenOutofExpire() {
  if (StringKeyValue* name = PlayerName()) name->UploadWithLocalValue();
}
void ServerManager::UploadCountryCodeWhenOutofExpire() {
  if (StringKeyValue* country = CountryCode()) country->UploadWithLocalValue();
}
void ServerManager::UploadPictrueUrlWhenOutofExpire() {
  if (StringKeyValue* picture = PictureUrl()) picture->UploadWithLocalValue();
}

void ServerManager::UpdateMedals() {
  if (current_) current_->UpdateMedals();
}
std::string ServerManager::UpdateHornorRankInfo() { return current_ ? current_->UpdateHornorRankInfo() : ""; }
std::string ServerManager::UpdateScoringChallengeDate() {
  return current_ ? current_->UpdateScoringChallengeRankInfo() : "";
}

// StringKeyValue::DownloadImage calls this, either at once for a picture that is already loaded or
// after a successful download.
void ServerManager::OnPictureURLChange() {
  LogInfo("OnPictureURLChange");
  pictureChanged_();
}

// ---- other players

TopRunInfo& ServerManager::GetTopRunInfo(const std::string& userId) {
  // Callers get a reference they can write to, so the entry for the empty id is reset on each
  // call. Otherwise one caller's changes would show up for the next unknown player.
  if (userId.empty()) infos_[userId] = {};
  return infos_[userId];
}

// Looks up without `operator[]`, which would add an empty row for an unknown player.
TopRun* ServerManager::Find(Rows& rows, const std::string& userId) {
  const auto found = rows.find(userId);
  return found == rows.end() ? nullptr : &found->second;
}

}  // namespace play
