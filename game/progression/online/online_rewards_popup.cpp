/*
 * Draws what OnlineRewardManager reports and keeps only the values that it drew last. Show selects
 * a zone and draws everything; from then on, Step compares the manager's state with those values
 * and redraws on a difference. A tap claims a zone, starts the effects and selects the next one.
 * Init has to come before a claim, because the rewards fly to the coin box that it sets up.
 */
#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/draw/particles.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"
#include "game/presentation/audio/audio_player.h"
#include "game/progression/online/online_reward_line.h"
#include "game/progression/online/online_reward_manager.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/ui/flights/fly_ui_control.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/kit/prize_card.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/widgets/coin_box_sizer.h"

namespace play {

/// Shows the four zones of OnlineRewardManager along a bar, and the rewards of the selected zone. Each tap on the
/// button claims one zone.
class OnlineRewardsPopup : public UIBaseScreen {
 public:
  COMPONENT(OnlineRewardsPopup, rewardLines, cards, pitch, time, slider, getGo, getTween, burst)
  ACTIONS(OnlineRewardsPopup, RefreshRewardsShowed, OnGetClick)
  std::vector<Ref<OnlineRewardLine>> rewardLines;  // one for each zone
  std::vector<Ref<PrizeCard>> cards;               // the rewards of the selected zone
  glm::vec2 pitch{188, 0};                         // the distance from card to card
  Ref<Label> time;
  Ref<Bar> slider;
  Ref<Button> getGo;
  Ref<WidgetTween> getTween;
  Ref<Particles> burst;

  void Init() override {
    UIBaseScreen::Init();
    coinBox_ = InitializeCoinbox(false, true, true, true);
  }

  void Show() override {
    UIBaseScreen::Show();
    rewards_ = OnlineRewardManager::Instance();
    if (!rewards_) return;
    ShowNext();
  }

  void Step() override {
    if (!rewards_) return;
    // A new first zone also moves the selection. A mere tick of the clock redraws the time, the
    // bar and the chests, but leaves the selected zone and its cards alone.
    if (rewards_->FirstUnclaimed() != next_) ShowNext();  // since midnight, the zones can be claimed again
    else if (OnlineRewardManager::OnlineTime() != onlineTime_) Refresh();
  }

  // `index` must be that of an existing zone, and there may be no more lines than zones, because
  // at() throws otherwise.
  void RefreshRewardsShowed(int index) {
    const auto selected = static_cast<std::size_t>(index);
    for (std::size_t zone = 0; zone < rewardLines.size(); ++zone)
      rewardLines[zone]->Show(rewards_->zones.at(zone).deadline, zone == selected);
    const std::vector<OnlineReward>& rewards = rewards_->zones.at(selected).rewards;
    // Spare cards are hidden. Rewards beyond the last card aren't shown, though a claim still pays
    // them.
    for (std::size_t i = 0; i < cards.size(); ++i) {
      cards[i]->object().SetActive(i < rewards.size());
      if (i >= rewards.size()) continue;
      // The row is laid out for the cards in use, not for all that exist: two rewards on four
      // cards give a count of 2.
      const int column = static_cast<int>(i), count = static_cast<int>(std::min(rewards.size(), cards.size()));
      cards[i]->object().SetLocalPosition({PrizeCard::PositionOf(column, count, pitch), 0});
      cards[i]->Show(rewards[i].kind(), rewards[i].number);
      // An icon set for this reward replaces the one that the card has chosen by kind.
      if (!rewards[i].icon.empty()) cards[i]->reward->Show(rewards[i].icon, rewards[i].number);
      cards[i]->Appear(0.04f * static_cast<float>(column));
    }
  }

  void OnGetClick() {
    const std::optional<std::size_t> zone = rewards_->Claim();
    // Nothing was paid, so no sound or effect may suggest that it was.
    if (!zone) return;
    AudioPlayer::Instance().PlaySound("Get_reward_sfx", true);
    for (const OnlineReward& reward : rewards_->zones[*zone].rewards)
      Burst(reward, rewardLines.at(*zone)->object().position());
    // Once all zones are claimed, the one just claimed stays selected. Refresh then stores the new
    // first zone; without it, Step would notice a change and show the cards a second time.
    RefreshRewardsShowed(static_cast<int>(rewards_->FirstUnclaimed().value_or(*zone)));
    Refresh();
  }

 private:
  void ShowNext() {
    // With nothing left to claim, the first zone is selected.
    RefreshRewardsShowed(static_cast<int>(rewards_->FirstUnclaimed().value_or(0)));
    Refresh();
  }

  void Refresh() {
    constexpr int hour = 3600;
    // Step compares against these two, so they have to be stored on each redraw.
    next_ = rewards_->FirstUnclaimed();
    onlineTime_ = OnlineRewardManager::OnlineTime();
    // Up to a full hour, the time is shown as minutes and seconds: 754 gives 12:34 and 3600 gives
    // 60:00. From 3601 on, the hours format is used.
    time->SetText(onlineTime_ <= hour ? Format("{0:D2}:{1:D2}", onlineTime_ / 60, onlineTime_ % 60)
                                      : TimeText(Duration::Seconds(onlineTime_), TimeFormat::Hours));
    slider->SetValue(rewards_->Progress());
    for (std::size_t zone = 0; zone < rewardLines.size(); ++zone)
      rewardLines[zone]->RefreshSign(rewards_->IsReached(zone), rewards_->IsClaimed(zone));
    // Any waiting zone is enough to enable the button: as the deadlines are sorted, the first
    // unclaimed zone, which Claim pays, is then reached too.
    const bool claimable = rewards_->PayedOut() > 0;
    getGo->SetUsable(claimable);
    getTween->SetEnabled(claimable);
  }

  /// Lets the reward fly out of its chest and into the coin box.
  void Burst(const OnlineReward& reward, const glm::vec3& chest) {
    // Coins are scaled down and capped: 1000 coins give 40 pieces, and 2000 give 50 instead of 80.
    // Other rewards give one piece for each item, without a cap.
    constexpr int coinsPerStar = 25, maxStars = 50;
    const int count =
        reward.kind() == RewardType::coins ? std::min(reward.number / coinsPerStar, maxStars) : reward.number;
    burst->object().SetPosition(chest);
    burst->Emit(count);
    // Without a FlyUIControl, only the particles are shown; the reward has already been paid.
    if (FlyUIControl* icons = FlyUIControl::Instance())
      icons->Fly_Normal(reward.kind(), chest, coinBox_->TargetOf(reward.kind()).position(), count, 0.9f);
  }

  Ref<OnlineRewardManager> rewards_;
  Ref<CoinBoxSizer> coinBox_;
  std::optional<std::size_t> next_;  // the first unclaimed zone and the online time, as they are shown
  int onlineTime_ = 0;
};
DEFINE(OnlineRewardsPopup)

}  // namespace play
