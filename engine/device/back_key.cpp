/*
 * Keeps a press in two stages: PressBack only reports it, and UpdateBackKey moves it into the
 * coming frame, dropping an older one nobody consumed.
 */
#include "engine/device/back_key.h"

#include <utility>

#include "engine/core/global.h"

namespace play {

namespace {

struct BackKey {
  bool reported = false;
  bool pressed = false;
};
Global<BackKey> back;

}  // namespace

bool BackPressed() { return back->pressed; }
bool ConsumeBack() { return std::exchange(back->pressed, false); }
void PressBack() { back->reported = true; }
void UpdateBackKey() { back->pressed = std::exchange(back->reported, false); }

}  // namespace play
