/*
 * Moves one reward picture from `start` to `end`, with an optional trail and burst. Selecte must
 * come first, because it sets the picture, caption and colours and makes the item visible; a
 * flight only moves it and hides it on arrival. Both public flights share one routine and differ
 * in where the burst plays, which also decides when the action is called.
 */
#include "game/ui/flights/fly_helper.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/presentation/audio/audio_player.h"
#include "game/progression/rewards/prizes.h"
#include "game/progression/rewards/reward_icon.h"

namespace play {

DEFINE(FlyHelper)

namespace {

glm::vec4 SparkColorOf(RewardType type) {
  constexpr glm::vec4 gold{1, 0.8f, 0.15f, 1}, magenta{1, 0.35f, 0.75f, 1}, sky{0.55f, 0.85f, 1, 1};
  // Rewards other than coins and keys share the sky colour.
  return type == RewardType::coins ? gold : type == RewardType::keys ? magenta : sky;
}

}  // namespace

void FlyHelper::ResetIcon() { item->SetActive(false); }

void FlyHelper::Selecte(RewardType type) {
  icon->SetSprite(RewardIcon::SpriteOf(type));
  scoreLbl->SetText(RewardCaption(type));
  for (Particles* effect : {flyPs.get(), boomPs.get()})
    if (effect) effect->color.high = SparkColorOf(type);
  item->SetPosition(start->position());
  item->SetLocalScale(1);
  item->SetActive(true);
  // The trail is a separate object, so it has to be placed by hand here and again in each frame of
  // the flight.
  if (flyPs) flyPs->object().SetPosition(item->position());
}

void FlyHelper::Flying(float duration, std::function<void()> action) {
  Start(Flight(duration, false, std::move(action)));
}
void FlyHelper::OpenBoxFlying(float duration, std::function<void()> action) {
  Start(Flight(duration, true, std::move(action)));
}

Routine FlyHelper::Flight(float duration, bool burstsAtStart, std::function<void()> action) {
  if (flyPs) flyPs->Play();
  AudioPlayer::Instance().PlaySound("prop_fly", false);
  co_await NextFrame();

  if (burstsAtStart) Burst(*start);
  // Without an `end` the picture stays in place and just changes its size.
  const Ref<Object> goal = end ? end.get() : start.get();
  // Both points are read once, so a goal that moves during the flight isn't followed.
  const glm::vec3 from = object().ToLocal(start->position()), to = object().ToLocal(goal->position());
  for (float progress = 0; progress < 1;) {
    progress += clock.realFrameTime / duration;
    // Sideways movement is even while curveY bends the height: if it gives 0.8 at progress 0.5,
    // the picture is halfway across but has covered 80% of the height.
    item->SetLocalPosition({Lerp(from.x, to.x, progress), Lerp(from.y, to.y, curveY(progress)), 0});
    item->SetLocalScale(curveScale(progress));
    if (flyPs) flyPs->object().SetPosition(item->position());
    co_await NextFrame();
  }

  AudioPlayer::Instance().StopSound("prop_fly");
  item->SetActive(false);
  if (flyPs) flyPs->Stop();
  if (boomPs && !burstsAtStart) {
    Burst(*item);
    // Gives the burst at the goal time to play out before the action. A flight that burst at its
    // start calls the action right on arrival.
    co_await RealSeconds(boomPs->lifetime.high);
  }
  if (action) action();
}

void FlyHelper::Burst(const Object& where) {
  if (!boomPs) return;
  boomPs->object().SetPosition(where.position());
  boomPs->Play();
  AudioPlayer::Instance().PlaySound("prop_boom", true);
}

}  // namespace play
