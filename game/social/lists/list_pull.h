#pragma once

#include <functional>

#include "engine/core/enumeration.h"
#include "engine/core/listener.h"
#include "engine/core/routine.h"
#include "game/net/reply.h"

namespace play {

/// How the wait for a list has ended; `None` while it lasts.
ENUMERATION(PullListResult, NetError = 0, NoData, DataError, ServerError, Success, TimeOut, None)

/// A list's wait for the server, behind "RankLoadingPopup". It goes on when the player closes that popup or leaves the
/// list, and always ends. An answer that comes later still fills the list.
class ListPull : public Listener {
 public:
  PullListResult result = PullListResult::None;  // a reply's handler sets it to end the wait with a failure
  double pullListTime = 0;                       // real time of the last Begin

  /// Waits until `arrived` holds (Success), `result` is set or the seconds are over (TimeOut). Then it closes the popup
  /// and calls `ended`, at the earliest in the next frame; after a TimeOut once more, with Success, if the answer comes
  /// while its request lasts. A wait that is still under way is dropped. `ask` sends the request, at once and, since
  /// before the login none is sent, when that has come.
  void Begin(float seconds, std::function<bool()> arrived, std::function<void(PullListResult)> ended,
             std::function<void()> ask = {});

  bool IsRecent() const;  // begun within the last minute
  bool IsFresh() const { return result == PullListResult::Success && IsRecent(); }

  /// Ends the wait with NetError or NoData, and tells the player if `onShow`.
  void Fail(ReplyStatus status, bool onShow);
  /// Tells the player that the list has come, unless it has brought last season's prize, which then stands over it.
  static void TellSuccess();

 private:
  static Routine Wait(Ref<ListPull> pull, float seconds, std::function<bool()> arrived,
                      std::function<void(PullListResult)> ended, std::function<void()> ask);

  RoutineHandle wait_;
};

}  // namespace play
