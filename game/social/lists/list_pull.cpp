/*
 * Runs one wait at a time as a routine that polls `hasArrived` in each frame. Begin() resets
 * `result` and starts Wait(), and Fail() can end it from a reply's handler by setting `result`.
 */
#include "game/social/lists/list_pull.h"

#include "engine/core/clock.h"
#include "engine/core/delay.h"
#include "game/net/network_request.h"
#include "game/net/second_manager.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

constexpr std::string_view loadingPopup = "RankLoadingPopup";

}  // namespace

void ListPull::Begin(float seconds, std::function<bool()> hasArrived, std::function<void(PullListResult)> onEnded,
                     std::function<void()> sendRequest) {
  // The old wait must stop before `result` is reset, or it would carry on beside the new one.
  CoroutineC::StopCoroutineC(wait_);
  result = PullListResult::None;
  pullListTime = clock.realTime;
  UIScreenController& screens = UIScreenController::Instance();
  if (!screens.IsPopupAlreadyQueued(loadingPopup)) screens.PushPopup(loadingPopup);
  wait_ = CoroutineC::StartCoroutineC(
      Wait(this, seconds, std::move(hasArrived), std::move(onEnded), std::move(sendRequest)));
}

Routine ListPull::Wait(Ref<ListPull> pull, float seconds, std::function<bool()> hasArrived,
                       std::function<void(PullListResult)> onEnded, std::function<void()> sendRequest) {
  bool beforeLogin = !SecondManager::IsReady();
  if (sendRequest) sendRequest();
  const auto checkArrival = [&] {
    // Clearing the flag makes sure that the login causes just one more request.
    if (sendRequest && beforeLogin && SecondManager::IsReady()) {
      beforeLogin = false;
      sendRequest();
    }
    return hasArrived();
  };
  for (co_await NextFrame(); pull && pull->result == PullListResult::None; co_await NextFrame()) {
    seconds -= clock.realFrameTime;
    // Arrival is tested before the time, so a list that comes in the very last frame is a Success.
    const bool success = checkArrival();
    if (!success && seconds > 0) continue;
    pull->result = success ? PullListResult::Success : PullListResult::TimeOut;
    break;
  }
  UIScreenController::Instance().ClosePopupplus(loadingPopup);
  // The popup is closed even if the pull is gone, but `onEnded` may use the pull's owner and isn't
  // called then.
  if (!pull) co_return;
  const bool mayComeLater = pull->result == PullListResult::TimeOut;
  onEnded(pull->result);
  // After any result but TimeOut the end is now, so the loop below doesn't run.
  const double end = clock.realTime + (mayComeLater ? NetworkRequest::limits.timeLimit : 0);
  for (co_await NextFrame(); pull && clock.realTime < end; co_await NextFrame()) {
    if (!checkArrival()) continue;
    pull->result = PullListResult::Success;
    onEnded(PullListResult::Success);
    break;
  }
}

bool ListPull::IsRecent() const { return clock.realTime - pullListTime <= 60; }

// Only sets `result`; a running wait notices it in a later frame and calls `onEnded`.
void ListPull::Fail(ReplyStatus status, bool showMessage) {
  const bool noReply = status == ReplyStatus::Failed;
  result = noReply ? PullListResult::NetError : PullListResult::NoData;
  if (!showMessage) return;
  if (noReply) UISliderInController::OnNetErrorPickedUp();
  else UISliderInController::OnDataErrorPickedUp();
}

void ListPull::ShowSuccess() {
  if (!UIScreenController::Instance().IsPopupAlreadyQueued("HornorRewardPopup"))
    UISliderInController::OnGetSuccessPickedUp();
}

}  // namespace play
