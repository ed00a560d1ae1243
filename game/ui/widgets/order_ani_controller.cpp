/*
 * Static helpers start clips on a ClipPlayer; those that return a Routine also wait. DoAndDo
 * chains such routines by awaiting each one before the next.
 */
#include "game/ui/widgets/order_ani_controller.h"

#include "engine/motion/clip_player.h"

namespace play {

void OrderAniController::ResetAnimationState(ClipPlayer& animation) {
  animation.Play();
  animation.States().back()->SetTime(0);
  // Must come after SetTime and before Stop, so that the pose at time 0 is the one applied.
  animation.Sample();
  animation.Stop();
}

Routine OrderAniController::DoSomethingAfterAnimatorDone(Ref<ClipPlayer> animation, std::function<void()> action) {
  animation->Play();
  // Without a clip the wait is 0 seconds, and `action` is still called.
  co_await Seconds(animation->clip ? animation->clip->length : 0);
  if (action) action();
}

void OrderAniController::PlayFromStart(ClipPlayer& animation, std::string_view clip) {
  animation.Stop();
  animation.Play(clip);
  animation.Sample();
}

Routine OrderAniController::PlayToEnd(Ref<ClipPlayer> animation, std::string clip) {
  PlayFromStart(*animation, clip);
  // If the player has no state of this name, the routine ends without waiting.
  if (const ClipState* state = animation->State(clip)) co_await RealSeconds(state->length());
}

Routine OrderAniController::DoAndDo(std::vector<Routine> steps, std::function<void()> last) {
  for (Routine& step : steps) co_await std::move(step);
  if (last) last();
}

}  // namespace play
