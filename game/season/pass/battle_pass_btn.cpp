/*
 * Shows the status of the pass on a button and, on the result of a run, animates the points that
 * the run brought. FreshUI draws a given state with the current points. FreshGameoverUIBefore
 * starts AnimateProgress from the old points instead, and FreshGameoverUIAfter draws the final
 * state and calls the waiting callback. That callback is also what marks the animation as running.
 */
#include "game/season/pass/battle_pass_btn.h"

#include <utility>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/modes/scoring/scoring_challenge_data.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/ui/kit/badge.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(BattlePassBtn)

void BattlePassBtn::Created() {
  BattlePassManager::Instance().OnStateChange.Add(this, &BattlePassBtn::Fresh);
  ScoringChallengeData::OnList->Add(this, &BattlePassBtn::ShowNews);
}

void BattlePassBtn::Enabled() {
  // Drops a callback left from an earlier animation without calling it; otherwise isFilling could
  // stay true with nothing running.
  afterFilling_ = nullptr;
  Fresh();
}

void BattlePassBtn::Step() {
  if (minute_.HasBegun()) doubleicon->SetActive(ShowsDoubleDay());
}

void BattlePassBtn::Open() {
  if (CheckState() == btnState::No_online) return;
  OrvelApp::Statistics3(StatisticsEventOne::interface_click, "interface,battlepass");
  UIScreenController::Instance().PushPopup("BattlePassPopup");
}

void BattlePassBtn::FreshUI(btnState state) {
  Normal->SetActive(state == btnState::Normal);
  GetReward->SetActive(state == btnState::GetReward);
  TimeState->SetActive(state == btnState::Time);
  Finish->SetActive(state == btnState::Finish);
  No_online->SetActive(state == btnState::No_online);
  icon->SetActive(state != btnState::No_online);
  news->object().SetActive(state != btnState::No_online);
  if (Get<Sprite>()) Get<Button>()->SetUsable(state != btnState::No_online);  // the menu's button has no sprite
  doubleicon->SetActive(ShowsDoubleDay());
  ShowPosition(BattlePassDatas::Instance().GetRewardLevelByCollectNum());
  if (state == btnState::Time)
    unlockTimelab->Run([day = BattlePassDatas::Instance().NextLevelLockTime()] { return day - clock.local(); });

  const bool rewardWaits = state == btnState::GetReward;
  // Ends the previous clip, which could leave the icon turned or scaled, before another may start.
  ResetAnimation();
  if (rewardWaits) anim->Play("gameover_bp_get");
  // Has to follow the switching of GetReward above, because ShowNews reads the state from that
  // object.
  ShowNews();
  constexpr int lastLevelWithFinger = 5;
  if (tutorial)
    tutorial->SetActive(rewardWaits && HasRewardToGet() &&
                        PlayerInfo::Instance().amountOfLevel() <= lastLevelWithFinger);
}

void BattlePassBtn::ShowNews() {
  news->ShowCount((GetReward->active() ? 1 : 0) + (ScoringChallengeData::HasNews() ? 1 : 0));
}

void BattlePassBtn::ShowPosition(const PassPosition& position) {
  CollectNumSlider->SetValue(position.progress());
  CollectNum->SetText(position.text());
}

/// Resets only the icon, because the clips move nothing else.
void BattlePassBtn::ResetAnimation() {
  anim->Stop();
  icon->SetLocalScale(1);
  icon->SetLocalAngles({0, 0, 0});
}

// ---- on the result

void BattlePassBtn::FreshGameoverUIBefore(std::function<void()> then) {
  afterFilling_ = std::move(then);
  // Only gained points are animated, and only if the button was in its normal state before the
  // run. Otherwise the final state and the callback come at once.
  if (lastbtstate() != btnState::Normal || GameStats::BattlePassCollectNum() <= LastCollectNum())
    return FreshGameoverUIAfter();
  Stop(filling_);
  filling_ = Start(AnimateProgress(BattlePassDatas::Instance().GetRewardLevelByLastCollectNum()));
}

Routine BattlePassBtn::AnimateProgress(PassPosition from) {
  FreshUI(btnState::Normal);
  ShowPosition(from);
  co_await Seconds(1);
  // A tier that can now be claimed fills the old bar to its end. Going from 80 of 100 straight to
  // 10 of 200 would make the bar fall from 0.8 to 0.05.
  const bool filled = CheckState() == btnState::GetReward;
  const float target = filled ? 1 : BattlePassDatas::Instance().GetRewardLevelByCollectNum().progress();
  constexpr float seconds = 0.6f;
  for (float elapsed = 0; elapsed < seconds;) {
    co_await NextFrame();
    elapsed += clock.realFrameTime;
    const float progress = Lerp(from.progress(), target, elapsed / seconds);
    // The small addition keeps a product such as 39.9999 from being cut to 39.
    ShowPosition({from.tier, static_cast<int>(progress * static_cast<float>(from.needed) + 0.001f), from.needed});
    // Replaces the value that ShowPosition derived from whole points, so that the bar glides; with
    // 5 points needed it would jump by 0.2.
    CollectNumSlider->SetValue(progress);
  }
  if (filled) {
    anim->Play("gameover_bp_fin");
    co_await Seconds(anim->State("gameover_bp_fin")->length() - 0.2f);
  }
  FreshGameoverUIAfter();
}

void BattlePassBtn::FreshGameoverUIAfter() {
  // AnimateProgress calls this as well and so stops itself; the call has to stay its last
  // statement.
  Stop(filling_);
  Fresh();
  // Emptied before the call, so that isFilling is already false inside the callback and a second
  // call of this method can't repeat it.
  if (const std::function<void()> then = std::exchange(afterFilling_, nullptr)) then();
}

}  // namespace play
