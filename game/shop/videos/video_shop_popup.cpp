/*
 * Shows the rows of presents and keeps them up to date. Show, a regained focus, a poll every three
 * seconds and the change of day all hand a video state to the rows, which redraw from it. A
 * watched video goes the other way: the row's callback books it on the present and redraws that
 * row alone. The end of the day, stored by RefreshIfDue, tells Step when to move on.
 */
#include "game/shop/videos/video_shop_popup.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/text/label.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/kit/prize_card.h"

namespace play {

DEFINE(VideoShopSlot)
DEFINE(VideoShopPopup)

// ---- a row

void VideoShopSlot::Show(RewardVideoState state) {
  state_ = state;
  object().SetActive(present.IsOffered());
  // Refresh reads today's item, which exists only while the present is offered, so a hidden row
  // must skip it.
  if (object().active()) Refresh();
}

void VideoShopSlot::Refresh() {
  const VideoPresent::Item& item = present.item();
  prize->Show(item.rewardType, item.amount);
  progress->SetText(Format("{0}/{1}", present.watched(), item.needCount));
  bar->SetValue(static_cast<float>(present.watched()) / static_cast<float>(item.needCount));

  using enum RewardVideoState;
  // Completion outranks the video state: a finished present hides the button and both notices,
  // whatever the network does.
  const bool open = !present.completed();
  completed->SetActive(!open);
  videoBtn->SetActive(open && (state_ == Hasvideo || state_ == HasFullAD));
  loading->SetActive(open && state_ == Loading);
  noNetwork->SetActive(open && state_ == NoNetWork);
}

void VideoShopSlot::OnAdRewardClick() {
  AdRequests::Watch({.owner = this, .rewardId = 30, .allowInterstitial = true, .onWatched = [this] {
                       present.OnVideoWatched();
                       Refresh();
                     }});
}

// ---- the popup

void VideoShopPopup::Show() {
  UIBaseScreen::Show();
  RefreshIfDue();
  ShowSlots(GetVideoState());
  Start(PollVideos());
}

void VideoShopPopup::OnGainFocus() {
  UIBaseScreen::OnGainFocus();
  ShowSlots(CurrentVideoState());
}

void VideoShopPopup::RefreshIfDue() {
  NewDay::Check();
  end_ = clock.utc().nextMidnight();
  countdown->RunUntil(end_);
  PlayerInfo& player = PlayerInfo::Instance();
  player.videoShopEveryDayShowTip.Set(false);
  // The flag guards the picking, since PickItem resets the watched count; opening the popup again
  // on the same day keeps items and progress.
  if (player.newDayVideoShop()) {
    player.newDayVideoShop.Set(false);
    for (const Ref<VideoShopSlot>& slot : slots) slot->present.PickItem();
  }
  // Counted after the picking, so that the stored number fits the new items. WatchFreeViewPopup
  // reads the same number.
  const auto open = std::ranges::count_if(slots, [](const auto& slot) { return slot->present.IsOpen(); });
  player.watchFreeVideoTime.Set(static_cast<int>(open));
  SaveTogether();
}

void VideoShopPopup::Step() {
  if (clock.utc() < end_ || !onFocus()) return;
  const auto isBegun = [](const auto& slot) { return slot->present.IsBegun() || AdRequests::IsWaiting(*slot); };
  // With 1 of 3 videos watched at midnight, end_ stays in the past and this test runs again until
  // the present is done.
  if (std::ranges::any_of(slots, isBegun)) return;
  RefreshIfDue();
  ShowSlots(GetVideoState());
}

void VideoShopPopup::ShowSlots(RewardVideoState state) {
  for (const Ref<VideoShopSlot>& slot : slots) slot->Show(state);
}

RewardVideoState VideoShopPopup::CurrentVideoState() {
  const RewardVideoState state = GetVideoStateEnd("custom");
  return state == RewardVideoState::CheckVideoAndADNO ? GetVideoState() : state;
}

/// While the popup is open, the network or a video may become available, or be lost.
Routine VideoShopPopup::PollVideos() {
  for (;;) {
    co_await RealSeconds(3);
    ShowSlots(CurrentVideoState());
  }
}

}  // namespace play
