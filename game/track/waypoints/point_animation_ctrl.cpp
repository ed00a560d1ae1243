/*
 * Sends clip commands to two optional players, anim and follow, so that both play the same. Stop,
 * the queries and Sample work on anim alone.
 */
#include "game/track/waypoints/point_animation_ctrl.h"

#include "engine/core/fields.h"
#include "engine/motion/clip_player.h"

namespace play {

DEFINE(PointAnimationCtrl)

template <class Do> void PointAnimationCtrl::ForBoth(Do act) {
  if (anim) act(*anim);
  if (follow) act(*follow);
}

void PointAnimationCtrl::AddClip(const Asset<Clip>& clip) {
  ForBoth([&](ClipPlayer& player) {
    // Checked for each player, so a clip that anim already has can still be added to follow.
    if (clip && !player.Has(clip->name)) player.Add(clip);
  });
}
void PointAnimationCtrl::RemoveClip(const Asset<Clip>& clip) {
  ForBoth([&](ClipPlayer& player) {
    if (clip) player.Remove(clip->name);
  });
}

void PointAnimationCtrl::Play(std::string_view name) {
  ForBoth([&](ClipPlayer& player) { player.Play(name); });
}
void PointAnimationCtrl::CrossFade(std::string_view name, float time) {
  ForBoth([&](ClipPlayer& player) { player.CrossFade(name, time); });
}
void PointAnimationCtrl::CrossFadeQueued(std::string_view name, float time) {
  ForBoth([&](ClipPlayer& player) { player.QueueCrossFade(name, time); });
}
void PointAnimationCtrl::SetSpeed(std::string_view name, float speed) {
  ForBoth([&](ClipPlayer& player) {
    // A player that doesn't know the name is skipped.
    if (ClipState* state = player.State(name)) state->SetSpeed(speed);
  });
}

void PointAnimationCtrl::Stop() {
  if (anim) anim->Stop();
}

// Null stands for a missing player as well as for an unknown clip, and IsEnable turns both into
// false.
ClipState* PointAnimationCtrl::Item(std::string_view name) const { return anim ? anim->State(name) : nullptr; }
bool PointAnimationCtrl::IsEnable(std::string_view name) const {
  const ClipState* state = Item(name);
  return state && state->enabled();
}

void PointAnimationCtrl::Sample(const Asset<Clip>& clip, int frame) {
  ClipState* state = clip ? Item(clip->name) : nullptr;
  if (!state) return;
  state->SetEnabled(true);
  // Without speed the clip stays on the chosen frame.
  state->SetSpeed(0);
  // Frame 15 of a clip with 30 frames a second is at 0.5 seconds.
  state->SetTime(static_cast<float>(frame) / clip->frameRate);
  // anim exists here, since Item found a state in it. Sampling applies the pose now instead of
  // with the next update.
  anim->Sample();
}

}  // namespace play
