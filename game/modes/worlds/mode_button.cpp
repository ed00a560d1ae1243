/*
 * Shows a special mode's state and score on the result of a run, and counts the score up from the
 * snapshot in `runResult->progressBefore`. Enabled paints that snapshot without using it up;
 * FreshGameoverUIBefore then takes it and either animates from it or skips the animation. Both
 * ways lead to FreshGameoverUIAfter, which paints the current progress and runs the stored
 * callback.
 */
#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/text.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/profile/player_info.h"
#include "game/run/run_settlement.h"
#include "game/season/events/event_button.h"
#include "game/ui/kit/amount_text.h"

namespace play {

/// A special mode's button on the result of a run. It animates the score from before the run to after it.
class ModeButton : public EventButton {
 public:
  COMPONENT(ModeButton, world, Normal, GetReward, Finish, No_online, icon, score, CollectNumSlider, anim, tutorial)
  World world = World::CrazyRunner;
  Ref<Object> Normal, GetReward;  // one of these four is shown
  Ref<Label> Finish;
  Ref<Object> No_online;
  Ref<Object> icon;
  Ref<Label> score;
  Ref<Bar> CollectNumSlider;
  Ref<ClipPlayer> anim;  // "gameover_bp_get" while a reward waits, "gameover_bp_fin" when the bar is full
  Ref<Object> tutorial;  // a finger that points new players to the button

  EventButtonState state() const override { return CurrentProgress().state; }

  void Enabled() override {
    afterFilling_ = nullptr;
    FreshUI(runResult->progressBefore.value_or(CurrentProgress()));
  }

  void FreshGameoverUIBefore(std::function<void()> then) override {
    afterFilling_ = std::move(then);
    // Taking the snapshot out means that a second call finds none and goes straight to the final
    // state. A snapshot in a state other than Normal has no bar to fill, so it isn't animated
    // either.
    const std::optional<ModeProgress> before = std::exchange(runResult->progressBefore, std::nullopt);
    if (!before || before->state != EventButtonState::Normal) return FreshGameoverUIAfter();
    StopRoutines();
    Start(AnimateProgress(*before));
  }

  void FreshGameoverUIAfter() override {
    // Ends an animation that is still under way, so a call during the filling jumps to the result.
    // AnimateProgress also calls this, as its last step.
    StopRoutines();
    runResult->progressBefore.reset();
    const ModeProgress now = CurrentProgress();
    FreshUI(now);
    constexpr int lastLevelWithFinger = 5;
    // Has to follow FreshUI, which hides the finger and decides whether `GetReward` is active.
    tutorial->SetActive(GetReward->active() && now.wantsFinger &&
                        PlayerInfo::Instance().amountOfLevel() <= lastLevelWithFinger);
    // The callback is cleared before it runs, so isFilling() is already false inside it and it
    // can't run twice.
    if (const std::function<void()> then = std::exchange(afterFilling_, nullptr)) then();
  }

  bool isFilling() const override { return afterFilling_ != nullptr; }

 private:
  ModeProgress CurrentProgress() const { return SpecialMode::Of(world).progress(); }

  void FreshUI(const ModeProgress& progress) {
    using State = EventButtonState;
    const State state = progress.state;
    Normal->SetActive(state == State::Normal);
    GetReward->SetActive(state == State::GetReward);
    Finish->object().SetActive(state == State::Finish || state == State::FinishGetALL);
    Finish->SetKey(ToString(state == State::Finish ? LanguageKey::BP_TIME_END : LanguageKey::BP_ALL_FINISHDE));
    No_online->SetActive(state == State::No_online);
    icon->SetActive(state != State::No_online);
    tutorial->SetActive(false);
    ShowScore(progress.score, progress.target);

    anim->Stop();  // the clips move only the icon, which is now reset
    icon->SetLocalScale(1);
    icon->SetLocalAngles({0, 0, 0});
    if (state == State::GetReward) anim->Play("gameover_bp_get");
  }

  void ShowScore(int points, int target) {
    // SpecialMode::progress() can return a target of 0, hence the divisor of at least 1.
    CollectNumSlider->SetValue(static_cast<float>(points) / static_cast<float>(std::max(target, 1)));
    score->SetText(AmountText(points) + "/" + AmountText(target));
  }

  Routine AnimateProgress(ModeProgress before) {
    constexpr float seconds = 0.5f;
    FreshUI(before);
    co_await Seconds(seconds);
    const ModeProgress after = CurrentProgress();
    // The bar stops at the old target and never runs backwards. From 80/100 to a score of 130 the
    // gain is 20; if the score is now 10, the gain is 0. The inner max keeps the upper bound from
    // falling below the lower one, which std::clamp requires.
    const int gain = std::clamp(after.score, before.score, std::max(before.target, before.score)) - before.score;
    for (float elapsed = 0; elapsed < seconds;) {
      co_await NextFrame();
      elapsed += clock.realFrameTime;
      ShowScore(before.score + static_cast<int>(Lerp(0.0f, static_cast<float>(gain), elapsed / seconds)),
                before.target);
    }
    // The wait ends 0.2 seconds before the clip does, because FreshGameoverUIAfter stops it and
    // starts "gameover_bp_get".
    if (after.state == EventButtonState::GetReward) {
      anim->Play("gameover_bp_fin");
      co_await Seconds(anim->State("gameover_bp_fin")->length() - 0.2f);
    }
    FreshGameoverUIAfter();
  }

  std::function<void()> afterFilling_;
};
DEFINE(ModeButton)

}  // namespace play
