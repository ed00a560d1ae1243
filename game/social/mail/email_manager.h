#pragma once

#include <vector>

#include "engine/core/enumeration.h"
#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

struct Email;

/// How far the request for a list of mails has come: `Ing` while it is on its way, `Success` or `MultiSuccess` when the
/// personal mails or the multi mails have arrived.
ENUMERATION(EmailState, Success = 0, MultiSuccess, Invalid, Ing, New, None)

/// The player's mail. Fetches the server's two lists, and claims the goods of a mail.
///
/// To claim a mail, the game asks the server to delete it, and pays as soon as the server confirms that. The claim is
/// saved before it is sent. If the reply never arrives, the claim stays open until a valid list no longer has the mail,
/// and is paid then.
struct EmailManager {
  static void Init();  // clears both lists; new requests use the current language

  // Each requests one of the lists. They do nothing before the login, or once the list has arrived. On a new day, both
  // lists are requested again.
  static void Request();
  static void MultiRequest();
  static EmailState emailResult();
  static EmailState multiEmailResult();

  static const std::vector<Email>& emails();  // the personal mails
  static std::vector<Email> All();            // the personal mails, then the multi mails
  static bool Check();  // whether any mail can be claimed; a multi mail counts only if it has goods

  static void Claim(const Email& mail);  // does nothing if the mail can't be claimed, or if its claim is on the way
  static bool IsDeleting(const Email& mail);
  static void DeleteClaimed();  // deletes mails that the server still lists, although this device has claimed them

  static inline Global<Event<>> onChanged;  // a list has arrived, or a mail was removed from one
  static inline Global<Event<const Email&, bool /*paid*/>> onClaimAnswered;  // raised even if the request has failed
};

}  // namespace play
