#include "game/run/run_input.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/core/clock.h"
#include "engine/device/touches.h"
#include "engine/draw/camera.h"
#include "game/run/game.h"
#include "game/run/states/character_state.h"

namespace play {

namespace {

const Touch* LatestTouch() {
  const Touch* last = nullptr;
  for (const Touch& touch : touches->all())
    if (touch.id != Touches::wheel && (!last || touch.number > last->number)) last = &touch;
  return last;
}

bool IsTouching(int number) {
  return std::ranges::find(touches->all(), number, &Touch::number) != touches->all().end();
}

}  // namespace

void RunInput::Read(Game& game) {
  if (timeLeft_ > 0) timeLeft_ -= clock.frameTime;
  else ResetTaps();
  if (game.isPaused()) return;
  // Touches aren't read during a pause, after a crash or in a portal. A change of the movement state skips a frame.
  const bool wasReading = clock.frameCount - std::exchange(lastRead_, clock.frameCount) <= 2;
  if (!wasReading) ResetTaps();
  const Touch* last = LatestTouch();
  if (!last) return;

  const Touch& finger = *last;
  // A swipe begins when the finger starts to steer, or when touches are read again. Earlier movement doesn't count.
  if (std::exchange(finger_, finger.number) != finger.number || !wasReading) start_ = finger.position;
  if (finger.phase == TouchPhase::Began) {
    if (taps_ == 0) timeLeft_ = game.swipe.doubleTapDuration;
    ++taps_;
  }
  if (finger.phase != TouchPhase::Stationary && !HasSwiped(finger.number)) {
    const SwipeDir direction = AnalyzeSwipe(start_, finger.latest, game.swipe.distanceMin);
    if (direction != SwipeDir::None) {  // doesn't wait until the finger is lifted
      std::erase_if(swipedTouches_, [](int number) { return !IsTouching(number); });
      swipedTouches_.push_back(finger.number);
      if (CharacterState* state = game.characterState()) {
        ResetTaps();
        state->HandleSwipe(direction);
      }
    }
  }
  if (finger.phase == TouchPhase::Ended) EndTap(game);
}

bool RunInput::HasSwiped(int touch) const { return std::ranges::find(swipedTouches_, touch) != swipedTouches_.end(); }

void RunInput::EndTap(Game& game) {
  if (taps_ == 1 && releasedTaps_ == 0) {
    releasedTaps_ = 1;
    return;
  }
  const bool doubleTap = taps_ == 2 && releasedTaps_ == 1;
  ResetTaps();
  if (CharacterState* state = game.characterState(); state && doubleTap) state->HandleDoubleTap();
}

SwipeDir RunInput::AnalyzeSwipe(glm::vec2 start, glm::vec2 end, float distanceMin) {
  const Camera* camera = Camera::Main();
  if (!camera) return SwipeDir::None;
  // This uses the camera's angle, because positions in the world are too coarse far from its origin.
  const float height = 4 * std::tan(glm::radians(camera->fieldOfView) / 2);  // the view's height at a distance of 2
  const glm::vec2 delta = end - start;
  if (glm::length(delta) * height / camera->PixelViewport().w < distanceMin) return SwipeDir::None;
  if (std::abs(delta.x) > std::abs(delta.y)) return delta.x < 0 ? SwipeDir::Left : SwipeDir::Right;
  return delta.y < 0 ? SwipeDir::Down : SwipeDir::Up;
}

}  // namespace play
