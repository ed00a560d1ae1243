/*
 * Sends reward icons from a shared pool along straight lines, staggered so that the last of
 * several lands when the whole time is over. An icon's active flag is the only record that it is
 * in use: Fly_Normal picks inactive ones, and FlyOne activates them and hides them on landing. The
 * action runs on its own timer, independent of the icons.
 */
#include "game/ui/flights/fly_ui_control.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/core/maths.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/progression/rewards/prizes.h"
#include "game/progression/rewards/reward_icon.h"

namespace play {

DEFINE(FlyUIControl)

namespace {

Global<Ref<FlyUIControl>> instance;

}  // namespace

FlyUIControl* FlyUIControl::Instance() { return instance->get(); }

void FlyUIControl::Created() {
  // The first one created stays the instance while it exists; later ones don't replace it.
  if (!*instance) *instance = this;
}

void FlyUIControl::Fly_Normal(RewardType type, const glm::vec3& beginpos, const glm::vec3& targetpos, int num,
                              float time, float rotate, std::function<void()> action) {
  const std::string_view sprite = RewardIcon::SpriteOf(type);
  // Kinds are told apart by sprite name, so rewards with the same sprite share one limit.
  const auto flying = std::ranges::count_if(
      icon, [&](const Ref<Sprite>& each) { return each->object().active() && each->sprite == sprite; });
  // With 8 of this kind in flight and 5 requested, 2 are sent; with 10 in flight, none.
  const int wanted = std::min(std::max(num, 1), maxPerKind - static_cast<int>(flying));
  std::vector<Ref<Sprite>> chosen;
  for (const Ref<Sprite>& each : icon)
    if (!each->object().active() && std::ssize(chosen) < wanted) chosen.push_back(each);

  const FlightPath path{beginpos, targetpos, time * 2 / 3, rotate};
  // For 6 icons in 1.5 s, each flies 1 s and they start 0.1 s apart, so the last leaves at 0.5 s
  // and lands at 1.5 s. A single icon starts at once and lands after 1 s.
  const float interval = chosen.size() > 1 ? (time - path.seconds) / static_cast<float>(chosen.size() - 1) : 0;
  for (std::size_t i = 0; i < chosen.size(); ++i) {
    chosen[i]->SetSprite(sprite);
    if (Label* note = chosen[i]->GetBelow<Label>(true)) note->SetText(RewardCaption(type));
    Start(FlyOne(chosen[i], interval * static_cast<float>(i), path));
  }
  if (action) Start(CallAfter(time, std::move(action)));
}

Routine FlyUIControl::FlyOne(Ref<Sprite> sprite, float delay, FlightPath path) {
  sprite->SetAlpha(0);
  // Activated before the delay, though still invisible, so that another call can't pick the same
  // icon while it waits.
  sprite->object().SetActive(true);
  if (delay > 0) co_await RealSeconds(delay);
  constexpr float fadesFrom = 0.9f;
  for (float progress = 0; progress < 1;) {
    progress += clock.realFrameTime / path.seconds;
    sprite->object().SetPosition({Lerp(glm::vec2(path.begin), glm::vec2(path.target), progress), 0});
    sprite->object().SetLocalAngles({0, 0, path.degrees * progress});
    // Fades out over the last tenth of the way: at progress 0.95 the icon is half transparent.
    sprite->SetAlpha(Lerp(1.0f, 0.0f, (progress - fadesFrom) / (1 - fadesFrom)));
    co_await NextFrame();
  }
  sprite->object().SetActive(false);
}

Routine FlyUIControl::CallAfter(float seconds, std::function<void()> action) {
  co_await RealSeconds(seconds);
  action();
}

void FlyUIControl::Clear() {
  StopRoutines();
  // A stopped FlyOne never reaches its own hiding step, and an icon left active would count as in
  // use for good.
  for (const Ref<Sprite>& each : icon) each->object().SetActive(false);
}

}  // namespace play
