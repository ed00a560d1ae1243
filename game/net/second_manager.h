#pragma once

#include <string>

#include "engine/core/component.h"
#include "game/net/back_off.h"
#include "game/net/network_connect.h"
#include "game/profile/remembered.h"

namespace play {

/// The login: gets the player's user id from the server, as a guest by the device's uid or with a Facebook id, and
/// hands it to ServerManager. It tries until it has one, for the first time five seconds after its making.
class SecondManager : public Component {
 public:
  COMPONENT(SecondManager)
  static SecondManager& Instance();
  static constexpr Remembered localuserid{"localuserid", ""};  // the guest's id from the last login

  PlatFormType platType = PlatFormType::guest;  // the active login

  void RequestGuestUserID();
  void RequestFacebookUserID(std::string platId);  // makes that login the active one
  void ResetTime();                                // the wait for the next try begins anew

  // Ids are empty while they are unknown.
  std::string userId() const;                  // of the active login
  std::string localuuid() const;               // of the guest; until the server has answered, that of an earlier start
  bool IsPlayer(const std::string& id) const;  // by either login: today's lists may be older than his signing in
  bool hasInited() const;                      // the server has answered the active login
  bool facebook() const { return platType == PlatFormType::facebook && hasInited(); }
  /// Logged in, and the server's time is known: requests about the user can be signed.
  static bool IsReady();

  void Step() override;

 private:
  void Send(PlatFormType platform);
  void TakeUserId(PlatFormType platform, const std::string& id);

  BackOff tries_{300};
  std::string facebookId_;
  std::string guestUserId_, facebookUserId_;
};

}  // namespace play
