#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/event.h"

namespace play {

enum class SnsEventType : int;

struct FaceBookPerson {
  std::string id, name, picture;  // `picture` is a URL
};

/// Logs the player in to the social network through the SDK, and has the player's profile and friends from there.
class FacebookManger : public RefTarget {
 public:
  static FacebookManger& Instance();

  void LoginFacebook();  // if the SDK is already logged in, raises OnFacebookLoginResult before it returns
  Event<bool> OnFacebookLoginResult;
  bool facebookHasLogin = false;  // the result of the last login

  std::optional<FaceBookPerson> me;
  std::vector<FaceBookPerson> friendsList;
  void GetFriends();               // reads `friendsList` from the SDK, and again only after a new day has begun
  std::string FriendsIds() const;  // separated by commas, the player's own id first; empty if there are no friends
  // These return an empty text if the id isn't a friend's.
  std::string GetNameAccrodingID(std::string_view id) const;
  std::string GetPictureAccrodingID(std::string_view id) const;

  static void URL();  // opens the game's page on the social network

 private:
  void OnLoginFacebook(SnsEventType type, int);
  void LoadMe();
  FaceBookPerson FindFriend(std::string_view id) const;

  int friendsReadOn_ = -1;  // the value of NewDay::dayCount when `friendsList` was read
};

}  // namespace play
