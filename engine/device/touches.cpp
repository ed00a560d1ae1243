/*
 * Turns reports about fingers, of which several can come in a frame, into touches with one phase
 * per frame. `Down`, `Move` and `Up` only queue reports with their finger. `Advance` lets the
 * foremost gesture add its report through the same methods, then takes one report from each finger
 * that has any and rebuilds `touches_`. `ChangeReceiver` swaps the whole set of fingers, so that
 * the game and a page each keep their own.
 */
#include "engine/device/touches.h"

#include <algorithm>

#include "engine/device/window.h"

namespace play {

// The result points into `touches_`, which `Advance` refills, so don't keep it beyond the frame.
const Touch* Touches::Find(int id) const {
  const auto found = std::ranges::find(touches_, id, &Touch::id);
  return found == touches_.end() ? nullptr : &*found;
}

const Touch* Touches::pressed() const {
  const auto found = std::ranges::find(touches_, TouchPhase::Began, &Touch::phase);
  return found == touches_.end() ? nullptr : &*found;
}

const Touch* Touches::released() const {
  const auto found = std::ranges::find_if_not(touches_, IsDown, &Touch::phase);
  return found == touches_.end() ? nullptr : &*found;
}

// ---- reports

bool Touches::Finger::WillBeDown() const { return waiting.empty() ? down : IsDown(waiting.back().phase); }

/// The last known position of this touch. If the finger has already begun another touch, that one is ignored.
glm::vec2 Touches::Finger::Latest() const {
  // With Moved to 10, Ended at 12 and Began at 50 waiting, the result is 12.
  glm::vec2 latest = position;
  for (const Report& report : waiting) {
    if (report.phase == TouchPhase::Began) break;
    latest = report.position;
  }
  return latest;
}

Touches::Finger* Touches::FindFinger(int id) {
  const auto found = std::ranges::find(fingers_, id, &Finger::id);
  return found == fingers_.end() ? nullptr : &*found;
}

void Touches::Down(int id, glm::vec2 position) {
  Finger* finger = FindFinger(id);
  if (!finger) finger = &fingers_.emplace_back(Finger{.id = id, .position = position});
  // What counts is the state after all waiting reports. Down, up and down within one frame thus
  // queue Began, Ended and Began, shown over three frames.
  if (!finger->WillBeDown()) finger->waiting.push_back({TouchPhase::Began, position});
}

void Touches::Move(int id, glm::vec2 position) {
  Finger* finger = FindFinger(id);
  if (!finger || !finger->WillBeDown()) return;
  // Moves in a row share one report. Otherwise, a mouse that reports faster than the frames would
  // fall further and further behind. A waiting Began is not overwritten, so the press stays where
  // it happened.
  if (!finger->waiting.empty() && finger->waiting.back().phase == TouchPhase::Moved)
    finger->waiting.back().position = position;
  else if (position != (finger->waiting.empty() ? finger->position : finger->waiting.back().position))
    finger->waiting.push_back({TouchPhase::Moved, position});
}

void Touches::Up(int id, glm::vec2 position) {
  Finger* finger = FindFinger(id);
  const TouchPhase end = id == wheel ? TouchPhase::Cancelled : TouchPhase::Ended;  // Cancelled presses no button
  if (finger && finger->WillBeDown()) finger->waiting.push_back({end, position});
}

// ---- gestures

void Touches::Play(glm::vec2 from, glm::vec2 to, double seconds) { gestures_.push_back({from, to, seconds}); }

void Touches::Swipe(glm::vec2 direction, glm::vec2 from) {
  Play(from, from + direction * (static_cast<float>(window->size().x) / 4), 0.1);
}

void Touches::Scroll(glm::vec2 from, glm::vec2 delta) {
  constexpr double secondsForANotch = 0.05;
  // Notches join the last gesture if it is a scroll, even while it plays. Three notches make one
  // drag over 3 * `delta` in 0.15 s, from where the first one began.
  if (gestures_.empty() || gestures_.back().id != wheel) gestures_.push_back({from, from, 0, wheel});
  gestures_.back().to += delta;
  gestures_.back().seconds += secondsForANotch;
}

void Touches::StepGesture(double realSeconds) {
  if (gestures_.empty()) return;
  Gesture& gesture = gestures_.front();
  const int id = gesture.id;
  if (gesture.frames++ == 0) return Down(id, gesture.from);
  gesture.elapsed += realSeconds;
  constexpr double rounding = 1e-6;  // so that six frames of 1/60 s make 0.1 s
  // `frames` is 1 after the frame with the press, so the finger is lifted in the third frame at
  // the earliest. A tap of 0 seconds does nothing in the frame between.
  if (gesture.frames > 2 && gesture.elapsed + rounding >= gesture.seconds) {
    Up(id, gesture.to);
    // This ends the life of `gesture`, so `Up` has to read it first.
    gestures_.erase(gestures_.begin());
  } else if (gesture.seconds > 0) {
    Move(id, glm::mix(gesture.from, gesture.to, static_cast<float>(std::min(gesture.elapsed / gesture.seconds, 1.0))));
  }
}

// ---- frames

void Touches::Advance(double realSeconds) {
  StepGesture(realSeconds);
  // Removes a finger one frame after its end was shown, so that the game gets to see Ended or
  // Cancelled.
  std::erase_if(fingers_, [](const Finger& finger) { return !finger.WillBeDown() && finger.waiting.empty(); });
  touches_.clear();
  for (Finger& finger : fingers_) {
    TouchPhase phase = TouchPhase::Stationary;
    if (!finger.waiting.empty()) {
      phase = finger.waiting.front().phase;
      finger.position = finger.waiting.front().position;
      finger.waiting.erase(finger.waiting.begin());
    }
    if (phase == TouchPhase::Began) finger.number = ++lastNumber_;
    finger.down = IsDown(phase);
    touches_.push_back({finger.id, finger.number, finger.position, phase, finger.Latest()});
  }
}

void Touches::ChangeReceiver() {
  // Fingers that their owner hasn't seen go down are dropped. The others keep a single Cancelled,
  // which waits in `others_` until a later call swaps them back and `Advance` shows it.
  std::erase_if(fingers_, [](const Finger& finger) { return !finger.down; });
  for (Finger& finger : fingers_) finger.waiting.assign(1, {TouchPhase::Cancelled, finger.position});
  fingers_.swap(others_);
}

}  // namespace play
