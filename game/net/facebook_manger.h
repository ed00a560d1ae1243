#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/event.h"

namespace play {

enum class SnsEventType : int;

struct FaceBookPerson {
  std::string id, name, picture;  // the picture's address
};

/// The social login through the SDK, with the player's profile and friends there.
class FacebookManger : public Listener {
 public:
  static FacebookManger& Instance();

  void LoginFacebook();  // answers inside the call when the SDK is logged in already
  Event<bool> OnFacebookLoginResult;
  bool facebookHasLogin = false;  // the last result

  std::optional<FaceBookPerson> me;
  std::vector<FaceBookPerson> friendsList;
  void GetFriends();               // from the SDK, once a day
  std::string FriendsIds() const;  // joined by commas, the player's own first; empty without friends
  // Empty for an id that is no friend's
  std::string GetNameAccrodingID(std::string_view id) const;
  std::string GetPictureAccrodingID(std::string_view id) const;

  static void URL();  // opens the game's page there

 private:
  void OnLoginFacebook(SnsEventType type, int);
  void Me();
  FaceBookPerson Friend(std::string_view id) const;

  int friendsReadOn_ = -1;  // NewDay::begun at that time
};

}  // namespace play
