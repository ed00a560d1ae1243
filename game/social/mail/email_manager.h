#pragma once

#include <vector>

#include "engine/core/enumeration.h"
#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

struct Email;

/// How far the request for a list of mails has come.
ENUMERATION(EmailState, Success = 0, MultiSuccess, Invalid, Ing, New, None)

/// The player's mail: fetches the server's two lists, and claims what a mail holds.
///
/// A claim asks the server to delete the mail and is paid when that is confirmed. It is on disk before it is sent, so
/// one whose reply never arrives stays open until a good list tells that the mail has gone, and is paid then.
struct EmailManager {
  static void Init();  // forgets both lists and takes the present language

  // Both do nothing before the login, and nothing once their list has come, until a new day begins.
  static void Request();
  static void MultiRequest();
  static EmailState emailResult();
  static EmailState multiEmailResult();

  static const std::vector<Email>& emails();  // the personal ones
  static std::vector<Email> All();            // these, then the multi mails
  static bool Check();                        // one can be claimed; a multi mail counts only with goods

  static void Claim(const Email& mail);  // if it can be, and its claim isn't on its way
  static bool IsDeleting(const Email& mail);
  static void DeleteClaimed();  // those that the server still lists though this device has had them

  static inline Global<Event<>> onChanged;                                   // a list has come, or a mail has left it
  static inline Global<Event<const Email&, bool /*paid*/>> onClaimAnswered;  // also when its request has failed
};

}  // namespace play
