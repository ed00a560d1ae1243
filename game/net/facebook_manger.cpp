/*
 * Takes a login from the SDK to the friends list, the player's profile and the request for a user
 * id. LoginFacebook uses an existing session at once or waits for an SDK event, and both ways end
 * in OnLoginFacebook. That method loads the data before it raises OnFacebookLoginResult, so
 * listeners can already use `me` and `friendsList` if the SDK supplied them. Text from the SDK
 * that isn't the expected JSON array or object leaves the earlier data in place.
 */
#include "game/net/facebook_manger.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/content/settings.h"
#include "engine/core/delay.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "game/net/image_downloader.h"
#include "game/net/image_manager.h"
#include "game/net/reply.h"
#include "game/net/second_manager.h"
#include "game/platform/tavro_sdk.h"
#include "game/platform/tavro_sdk_listener.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"

namespace play {

namespace {

Global<FacebookManger> instance;

FaceBookPerson PersonOf(const Json& object) {
  const auto text = [&](std::string_view name) {
    const Json* member = Member(object, name);
    return member && !member->is_null() ? TextOf(*member) : "";
  };
  return {text("id"), text("name"), text("picture")};
}

// A missing member is accepted and becomes an empty text in PersonOf, but one of another type
// rules the entry out: {"id": "7"} passes, {"id": 7} doesn't.
bool IsPerson(const Json& entry) {
  return entry.is_object() && std::ranges::all_of(std::array{"id", "name", "picture"}, [&](const char* name) {
           return !Member(entry, name) || Member(entry, name)->is_string();
         });
}

}  // namespace

FacebookManger& FacebookManger::Instance() { return *instance; }

void FacebookManger::LoginFacebook() {
  if (TavroSdk::Instance().IsLogin()) {
    LogInfo("Facebook: HadLogined");
    return OnLoginFacebook(SnsEventType::LoginSuccess, 0);
  }
  LogInfo("Facebook: Login");
  TavroSdkListener::OnSNSEvent->Once(this, &FacebookManger::OnLoginFacebook);
  TavroSdk::Instance().Login();
}

void FacebookManger::OnLoginFacebook(SnsEventType type, int) {
  // Matters when LoginFacebook calls this directly: a subscription left by an earlier attempt
  // would otherwise handle a later event as well.
  TavroSdkListener::OnSNSEvent->Remove(this);
  facebookHasLogin = type == SnsEventType::LoginSuccess;
  LogInfo("Facebook Login:" + ToString(facebookHasLogin));
  if (facebookHasLogin) {
    PlayerInfo::Instance().hasFacebookLogin.Set(true);
    GetFriends();
    // Must come before the check below, which reads the id from `me`. `me` stays unset if the SDK
    // has never given a usable profile.
    LoadMe();
    if (me && !me->id.empty()) SecondManager::Instance().RequestFacebookUserID(me->id);
    else LogWarning("The SDK's \"me\" has no \"id\": the server can't be told who has signed in");
  } else {
    SecondManager::Instance().RequestGuestUserID();
  }
  OnFacebookLoginResult(facebookHasLogin);
}

void FacebookManger::GetFriends() {
  // Only a list with entries is kept for the day; while it is empty, each call asks the SDK again.
  if ((!friendsList.empty() && friendsReadOn_ == *NewDay::dayCount) || !TavroSdk::Instance().IsLogin()) return;
  const std::string text = TavroSdk::Instance().GetFriends();
  if (text.empty()) return;
  LogInfo("Facebook Friends:" + text);
  const Json list = JsonOrNull(text);
  if (!list.is_array() || list.empty()) return;
  friendsReadOn_ = *NewDay::dayCount;
  friendsList.clear();
  for (const Json& entry : list)
    if (IsPerson(entry)) friendsList.push_back(PersonOf(entry));
}

void FacebookManger::LoadMe() {
  const std::string text = TavroSdk::Instance().Me();
  LogInfo("Facebook Me:" + text);
  // An unusable text keeps the previous profile, whose picture is then still checked below.
  if (const Json profile = JsonOrNull(text); text.size() > 5 && profile.is_object()) me = PersonOf(profile);
  if (me && !ImageManager::Instance().ContainsKey(me->picture))
    CoroutineC::StartCoroutineC(
        ImageDownloader{.url = me->picture, .maxSide = ImageManager::playerPictureSide}.Download());
}

std::string FacebookManger::FriendsIds() const {
  if (friendsList.empty()) return {};
  std::vector<std::string> ids;
  // Without a profile the text has only the friends: "2,3" instead of "1,2,3" for a player with
  // the id 1.
  if (me) ids.push_back(me->id);
  for (const FaceBookPerson& each : friendsList) ids.push_back(each.id);
  return Join(ids, ",");
}

std::string FacebookManger::GetNameAccrodingID(std::string_view id) const { return FindFriend(id).name; }
std::string FacebookManger::GetPictureAccrodingID(std::string_view id) const { return FindFriend(id).picture; }

// Returns a copy, which stays valid when GetFriends refills the list. An unknown id gives a person
// whose fields are all empty.
FaceBookPerson FacebookManger::FindFriend(std::string_view id) const {
  const auto found = std::ranges::find(friendsList, id, &FaceBookPerson::id);
  return found == friendsList.end() ? FaceBookPerson() : *found;
}

void FacebookManger::URL() { OpenExternalUrl(Setting("socialPage")); }

}  // namespace play
