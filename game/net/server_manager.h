#pragma once

#include <list>
#include <map>
#include <string>

#include "engine/core/event.h"
#include "game/net/server_data.h"
#include "game/profile/preference.h"
#include "game/social/ranks/top_run.h"

namespace play {

/// Gives the rest of the game the logged-in user's values on the server. There is no user until both the login and the
/// server's time have arrived. Until then, nothing is sent, and every function returns a default.
class ServerManager {
 public:
  static ServerManager& Instance();
  static constexpr Preference UserID{"UserID", ""};  // the user whose data was set up last
  // One for each user: storedName.For(UserID()) is the player's name while offline.
  static constexpr Preference storedName{"Network_PlayerName_", "player"};
  static constexpr Preference storedPictureUrl{"Network_PictureUrl_", ""};
  static constexpr Preference storedCountry{"Network_CountryCode_", "NotSet"};

  // ---- the user
  void RequestUserInformation(PlatFormType platForm, const std::string& userId);  // makes this user the current one
  void TempUserInformation();  // makes the last start's user the current one, with the stored values
  ServerData* currentServerData() const { return current_; }

  // ---- the user's values; null until they have been created
  StringKeyValue* PlayerName() const { return ValueOf(&ServerData::playerName); }
  StringKeyValue* CountryCode() const { return ValueOf(&ServerData::countryCode); }
  StringKeyValue* PictureUrl() const { return ValueOf(&ServerData::pictureUrl); }
  std::string GetPlayerName() const;  // the player's name; a made-up one until the user's values have been created
  std::string OwnName() const;        // the player's name; until then, the name that this device has stored
  std::string OwnCountry() const;     // "SE", as it was last looked up; empty while unknown
  // The player's own picture, even while offline. OwnPicture() is null until it has been downloaded.
  std::string OwnPictureUrl() const;
  Asset<Texture> OwnPicture() const;
  bool CanUploadPlayerName() const;  // whether the player can choose a new name now
  int headiconID() const { return current_ ? current_->headiconID : 1; }
  int RankID_Global() const { return current_ ? current_->rankID_global : 0; }  // the player's rank among the friends
  // Scores and ranks of the weekly and VIP lists aren't stored here: only the lists have them.

  void RequestPlayerName();
  void UploadPlayerName(const std::string& playerName);
  void UploadSubscription(const std::string& value);  // "yes" or "no"
  void UploadPlayerLevel(const std::string& value);   // the level, which others see, not the segment
  // These take over a value that the server is known to have, because a ranking list shows it.
  void SynchronisePlayerName(const std::string& playerName);
  void SynchroniseCountryCode(const std::string& countryCode);
  void SynchronisePictrueUrl(const std::string& url);
  void SynchroniseRankIDGlobal(int rankId);
  // These upload the player's value again, because the server may have lost it.
  void UploadPlayerNameWhenOutofExpire();
  void UploadCountryCodeWhenOutofExpire();
  void UploadPictrueUrlWhenOutofExpire();

  void UpdateMedals();
  // The player's record, to be uploaded with a score; empty if there is no user
  std::string UpdateHornorRankInfo();
  std::string UpdateScoringChallengeDate();

  // ---- other players, from the ranking lists. If a list has several rows of one user, the first one counts.
  TopRunInfo& GetTopRunInfo(const std::string& userId);  // created on first use; always defaults if the id is empty
  TopRunInfo& GetTopRunInfo(const TopRun& topRun) { return GetTopRunInfo(topRun.userId); }
  static TopRunInfo GetFBRunInfo(const std::string& /*userId*/) { return {}; }
  void AddGlobalTopRun(const TopRun& topRun) { global_.emplace(topRun.userId, topRun); }
  void AddFriendTopRun(const TopRun& topRun) { friends_.emplace(topRun.userId, topRun); }
  void AddVipTopRun(const TopRun& topRun) { vip_.emplace(topRun.userId, topRun); }
  TopRun* GetGlobalTopRun(const std::string& userId) { return Find(global_, userId); }
  TopRun* GetFriendTopRun(const std::string& userId) { return Find(friends_, userId); }
  TopRun* GetVipTopRun(const std::string& userId) { return Find(vip_, userId); }

  // ---- changes. A method that is registered twice is called only once: RegisterOnScoreChange(this, &Row::Refresh)
  void RegisterOnPlayerNameChange(auto* owner, auto method) { Register(nameChanged_, owner, method); }
  void RegisterOnScoreChange(auto* owner, auto method) { Register(scoreChanged_, owner, method); }
  void RegisterOnRankIDChange(auto* owner, auto method) { Register(rankChanged_, owner, method); }
  void RegisterOnCountryCodeChange(auto* owner, auto method) { Register(countryChanged_, owner, method); }
  void RegisterOnPictrueUrlChange(auto* owner, auto method) { Register(pictureChanged_, owner, method); }
  void UnregisterOnPlayerNameChange(auto* owner, auto method) { nameChanged_.Remove(owner, method); }
  void UnregisterOnScoreChange(auto* owner, auto method) { scoreChanged_.Remove(owner, method); }
  void UnregisterOnRankIDChange(auto* owner, auto method) { rankChanged_.Remove(owner, method); }
  void UnregisterOnCountryCodeChange(auto* owner, auto method) { countryChanged_.Remove(owner, method); }
  void UnregisterOnPictrueUrlChange(auto* owner, auto method) { pictureChanged_.Remove(owner, method); }
  // These call the registered methods.
  void OnPlayerNameChange() { nameChanged_(); }
  void OnScoreChange() { scoreChanged_(); }
  void OnRankIDChange() { rankChanged_(); }
  void OnCountryCodeChange() { countryChanged_(); }
  void OnPictureURLChange();  // call it when the picture is in ImageManager

 private:
  using Rows = std::map<std::string, TopRun>;
  static TopRun* Find(Rows& rows, const std::string& userId);
  static void Register(Event<>& event, auto* owner, auto method) {
    event.Remove(owner, method);
    event.Add(owner, method);
  }
  StringKeyValue* ValueOf(std::optional<StringKeyValue> ServerData::* member) const;

  std::map<std::string, ServerData> users_;
  std::list<ServerData> temporaryUsers_;
  ServerData* current_ = nullptr;
  std::map<std::string, TopRunInfo> infos_;
  Rows global_, friends_, vip_;
  Event<> nameChanged_, scoreChanged_, rankChanged_, countryChanged_, pictureChanged_;
};

}  // namespace play
