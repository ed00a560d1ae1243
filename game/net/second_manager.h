#pragma once

#include <string>

#include "engine/core/component.h"
#include "game/net/back_off.h"
#include "game/net/network_connect.h"
#include "game/profile/preference.h"

namespace play {

/// The login. Gets the player's user id from the server, for the device's uid (as a guest) or for a Facebook id, and
/// passes it to ServerManager. The first request is sent after five seconds, and repeated until there is an id.
class SecondManager : public Component {
 public:
  COMPONENT(SecondManager)
  static SecondManager& Instance();
  static constexpr Preference localuserid{"localuserid", ""};  // the guest's id from the last login

  PlatFormType platType = PlatFormType::guest;  // the active login

  void RequestGuestUserID();
  void RequestFacebookUserID(std::string platId);  // makes the Facebook login the active one
  void ResetTime();                                // restarts the wait for the next try

  // Ids are empty while they are unknown.
  std::string userId() const;     // the id of the active login
  std::string localuuid() const;  // the guest's id; before the server's answer, the one from an earlier start
  bool IsPlayer(const std::string& id) const;  // true for either login's id, since today's lists may have the old one
  bool hasInited() const;                      // the server has answered the active login
  bool facebook() const { return platType == PlatFormType::facebook && hasInited(); }
  /// Whether the player is logged in and the server's time is known. Requests about the user need both for their token.
  static bool IsReady();

  void Step() override;

 private:
  void RequestUserId(PlatFormType platform);
  void SetUserId(PlatFormType platform, const std::string& id);

  BackOff backOff_{300};
  std::string facebookId_;
  std::string guestUserId_, facebookUserId_;
};

}  // namespace play
