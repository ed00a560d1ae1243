/*
 * Controls a figure's clips by hand, through a key or through actions for buttons. The actions
 * work on the ClipPlayer of their own object, and those that need a clip take the first in the
 * list.
 */
#include "dev/figures/clip_tools.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/text.h"

namespace play {

DEFINE(CharacterPopup)
DEFINE(TestAnimation)

void CharacterPopup::Created() { keyboard->pressed.Add(this, &CharacterPopup::OnKey); }

void CharacterPopup::OnKey(KeyPress press) {
  if (press.key == Key::A && Running()) anim->Stop();
}

// Null if the list is empty, so callers have to check.
ClipState* TestAnimation::First() {
  return Animations.empty() ? nullptr : Get<ClipPlayer>()->State(Animations.front()->name);
}

void TestAnimation::QueueFirst() {
  if (const ClipState* first = First()) Get<ClipPlayer>()->QueueCrossFade(first->name());
}

void TestAnimation::StopAll() { Get<ClipPlayer>()->Stop(); }

// Does nothing if the player has no state named run2.
void TestAnimation::EnableSecondRun() {
  if (ClipState* run = Get<ClipPlayer>()->State("run2")) run->SetEnabled(true);
}

void TestAnimation::LogStates() {
  for (const ClipState* state : Get<ClipPlayer>()->States())
    LogInfo(Format("{0} as {1}, on layer {2}", {state->clip()->name, state->name(), state->layer}), this);
}

void TestAnimation::SwingFirst() {
  ClipState* first = First();
  if (!first) return;
  // Set before playing, and nothing here sets it back afterwards.
  first->wrap = Wrap::PingPong;
  Get<ClipPlayer>()->Play(first->name());
}

}  // namespace play
