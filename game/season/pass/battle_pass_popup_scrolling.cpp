// How the pass brings a tier into view.

#include <algorithm>
#include <utility>

#include "engine/core/clock.h"
#include "engine/core/maths.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/lists/recycling_list.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/widget.h"
#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_btn.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/season/pass/battle_pass_popup.h"
#include "game/ui/kit/list.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

float BattlePassPopup::scrollValue() const { return list->view->bar->value; }

void BattlePassPopup::SetScrollValue(float value) {
  list->view->StopSpring();
  list->view->momentum = glm::vec2(0);
  list->view->bar->SetValue(value);
  list->Refresh();
}

float BattlePassPopup::ScrollValueOf(int tier) const {
  if (tier >= BattlePassDatas::fixedTierCount) return 1;
  constexpr int rowsAbove = 2;
  const float pitch = list->rows->rowPitch;
  const float scrollRange =
      static_cast<float>(list->count()) * pitch - static_cast<float>(list->Get<Widget>()->height());
  return std::clamp(static_cast<float>(tier - rowsAbove) * pitch / scrollRange, 0.0f, 1.0f);
}

void BattlePassPopup::PlaceLockBar(float tier) {
  const float row = std::min(tier, static_cast<float>(BattlePassDatas::fixedTierCount));
  lockBar->SetLocalPosition({0, -row * list->rows->rowPitch, 0});
}

void BattlePassPopup::SetFirstScrollValue() {
  const bool rewardWaits = BattlePassBtn::CheckState() == EventButtonState::GetReward;
  SetScrollValue(ScrollValueOf(rewardWaits ? BattlePassBtn::ShowIdx() + 1 : LastGetLevel()));
  if (*SpShowIdx) ScrollToRequestedTier(0);
}

void BattlePassPopup::ScrollToRequestedTier(float delay) {
  Stop(scrolling_);
  scrolling_ = Start(ScrollToTier(*std::exchange(*SpShowIdx, std::nullopt), delay));
}

/// Scrolls to the tier. In a new season, jumps to the list's end instead and opens the greeting.
Routine BattlePassPopup::ScrollToTier(int tier, float delay) {
  co_await RealSeconds(delay);
  if (!GameStats::BattlePassNewSeaon()) {
    co_await Glide(ScrollValueOf(tier), 1);
    co_return;
  }
  co_await Until([this] { return onFocus(); });
  if (isClosing()) co_return;
  SetScrollValue(1);
  UIScreenController::Instance().PushPopup("NewSeasonPopup");
}

void BattlePassPopup::SetPosLerpFirst() {
  Stop(scrolling_);
  scrolling_ = Start(Sweep());
}

Routine BattlePassPopup::Sweep() {
  co_await RealSeconds(1);
  SetScrollValue(1);
  co_await Glide(0, 2);
}

Routine BattlePassPopup::Glide(float to, float seconds) {
  const float from = scrollValue();
  for (float elapsed = 0; elapsed < seconds; elapsed += clock.realFrameTime) {
    SetScrollValue(Lerp(from, to, elapsed / seconds));
    co_await NextFrame();
  }
  SetScrollValue(to);
}

}  // namespace play
