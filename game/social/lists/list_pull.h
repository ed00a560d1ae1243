#pragma once

#include <functional>

#include "engine/core/enumeration.h"
#include "engine/core/ref_target.h"
#include "engine/core/routine.h"
#include "game/net/reply.h"

namespace play {

/// How the wait for a list has ended; `None` while it lasts.
ENUMERATION(PullListResult, NetError = 0, NoData, DataError, ServerError, Success, TimeOut, None)

/// Waits for a list from the server, and shows "RankLoadingPopup" meanwhile. The wait goes on when the player closes
/// that popup or leaves the list, and it always ends. A reply that arrives after the wait still fills the list.
class ListPull : public RefTarget {
 public:
  PullListResult result = PullListResult::None;  // a reply's handler sets it to end the wait with a failure
  double pullListTime = 0;                       // real time of the last Begin

  /// Waits until `hasArrived()` is true (Success), `result` is set, or the time is up (TimeOut). Then closes the popup
  /// and calls `onEnded`, in the next frame at the earliest. If the reply arrives soon after a TimeOut, calls `onEnded`
  /// again, with Success. A new wait cancels the previous one. `sendRequest` sends the request. It is called at once,
  /// and again after the login if the player isn't logged in yet, because no request is sent before that.
  void Begin(float seconds, std::function<bool()> hasArrived, std::function<void(PullListResult)> onEnded,
             std::function<void()> sendRequest = {});

  bool IsRecent() const;  // the wait began less than a minute ago
  bool IsFresh() const { return result == PullListResult::Success && IsRecent(); }

  /// Ends the wait with NetError or NoData. If `showMessage`, also shows the player a message.
  void Fail(ReplyStatus status, bool showMessage);
  /// Shows a message that the list has arrived, unless the popup with last season's prize is open or about to open.
  static void ShowSuccess();

 private:
  static Routine Wait(Ref<ListPull> pull, float seconds, std::function<bool()> hasArrived,
                      std::function<void(PullListResult)> onEnded, std::function<void()> sendRequest);

  RoutineHandle wait_;
};

}  // namespace play
