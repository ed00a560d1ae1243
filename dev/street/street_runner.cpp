/*
 * Moves the runner down the street by a plan that repeats with each round. A frame is cut into
 * short steps; each one makes the planned moves whose places it crosses, then applies gravity and
 * the way to the side, and finally compares the ground with inAir_ to land or fall. Rolling and
 * holding the magnet are routines that run beside this. While rolls_ is set, lane changes, falls
 * and landings don't replace the clip of the roll.
 */
#include "dev/street/street_runner.h"

#include <cmath>

#include "dev/street/street.h"
#include "dev/street/street_music.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/draw/particles.h"
#include "engine/draw/shader_values.h"
#include "engine/motion/clip_player.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/character_controller.h"
#include "engine/physics/physics.h"
#include "engine/sound/sound_source.h"

namespace play {

DEFINE(StreetRunner)

namespace {

constexpr float paceOfRun = 110;  // units a second, at which the feet of a run at speed 1 don't slide
constexpr float height = 14, heightOfRoll = 4;
constexpr float longestStep = 0.035f;  // seconds
constexpr glm::vec3 toSun(-0.62f, 0.66f, -0.42f);

}  // namespace

Object& StreetRunner::hand() const { return *figure->object().Below("hand.R"); }

void StreetRunner::Started() {
  // At a speed of 150 both clips run 150 / 110, or about 1.36, times as fast.
  for (const char* run : {"run", "landing"}) figure->State(run)->SetSpeed(speed / paceOfRun);
  ClipState& hold = *figure->State("hold_magnet");
  hold.layer = 1;
  hold.Mix(*figure->object().Below("arm.R"));
  figure->Play("run");
}

/// Long frames are run in short steps, or he would miss the place to jump.
void StreetRunner::Step() {
  // A frame of 0.1 seconds gives ceil(2.86) = 3 steps of 0.033. A frame time of 0 gives no step at
  // all, so nothing is divided by 0.
  const float steps = std::ceil(clock.frameTime / longestStep);
  for (float i = 0; i < steps; ++i) Run(clock.frameTime / steps);
  ShowShadow();
}

void StreetRunner::Run(float time) {
  CharacterController& body = *Get<CharacterController>();
  const glm::vec3 before = object().position();
  // Without this, gravity would add up while he runs on the ground, and he would drop off an edge
  // at great speed.
  if (body.Grounded()) upSpeed_ = std::max(upSpeed_, 0.0f);
  // This comes before gravity and the move, so that a jump starts in the very step that crosses
  // its place.
  FollowPlan(before.z, before.z + speed * time);
  upSpeed_ -= gravity * time;
  const float x = SmoothDamp(before.x, static_cast<float>(lane_) * Street::laneWidth, sideSpeed_, 0.07f, time);
  body.Move({x - before.x, upSpeed_ * time, speed * time});

  if (body.Grounded()) {
    ground_ = object().position().y;
    if (inAir_) Land();
  } else if (!inAir_ && upSpeed_ < -20) {
    // A short loss of the ground is no fall yet: starting from 0, a gravity of 200 needs 0.1
    // seconds to pass -20.
    Fall();
  }
}

void StreetRunner::FollowPlan(float from, float to) {
  for (const StreetPlan& each : plan) {
    // The two floors differ when the step crosses the place in some round: for a place at 100 and
    // a length of 1600, going from 1699 to 1701 gives 0 and 1.
    if (std::floor((to - each.at) / street->length) == std::floor((from - each.at) / street->length)) continue;
    switch (each.move) {
      case StreetMove::Left: ChangeLane(-1); break;
      case StreetMove::Right: ChangeLane(1); break;
      case StreetMove::Jump: Jump(); break;
      case StreetMove::Roll: Start(Roll()); break;
    }
  }
}

// ---- what he does

void StreetRunner::ChangeLane(int by) {
  lane_ = std::clamp(lane_ + by, -1, 1);
  Sound("lane_change");
  // The lane has changed by now; in the air or in a roll he just keeps the clip he has.
  if (inAir_ || rolls_) return;
  Show(by < 0 ? "dodgeLeft" : "dodgeRight", "run");
}

void StreetRunner::Jump() {
  // The speed that gravity uses up over jumpHeight: for 20 units and a gravity of 200 it is about
  // 89.
  upSpeed_ = std::sqrt(2 * jumpHeight * gravity);
  // Set before he leaves the ground, so that Run doesn't take the jump for a fall.
  inAir_ = true;
  dust->Stop();
  Sound("jump");
  Show("jump", "hangtime");
}

void StreetRunner::Fall() {
  inAir_ = true;
  dust->Stop();
  if (!rolls_) Show("hangtime");
}

void StreetRunner::Land() {
  inAir_ = false;
  dust->Emit(12);
  dust->Play();
  if (rolls_) return;
  Sound("land");
  Show("landing", "run");
}

Routine StreetRunner::Roll() {
  CharacterController& body = *Get<CharacterController>();
  CapsuleCollider& skin = *Get<CapsuleCollider>();
  const auto stoop = [&](float to) {
    body.height = to;
    // Half the height as centre keeps the lower end at 0 while the upper one comes down: 7 for a
    // height of 14, 2 for 4.
    body.center.y = to / 2;
    skin.SetHeight(to);
    skin.SetCenter({0, to / 2, 0});
  };
  rolls_ = true;
  // In the air he is thrown down as fast as a jump goes up, so the roll soon reaches the ground.
  if (inAir_) upSpeed_ = -std::sqrt(2 * jumpHeight * gravity);
  stoop(heightOfRoll);
  Sound("roll");
  Show("roll", "run");
  co_await Seconds(figure->State("roll")->length());
  stoop(height);
  rolls_ = false;
}

// ---- what he touches

void StreetRunner::ContactBegan(Collider& other) {
  Object& thing = other.object();
  if (thing.tag == "Magnet") Start(HoldMagnet());
  else if (thing.tag == "Key") music->PlayJingle();
  else return;
  thing.SetActive(false);
}

Routine StreetRunner::HoldMagnet() {
  ClipState& hold = *figure->State("hold_magnet");
  magnet->SetActive(true);
  Sound("magnet_on");
  figure->CrossFade("hold_magnet", 0.2f);
  co_await Seconds(magnetSeconds);
  Sound("power_off");
  magnet->SetActive(false);
  // The weight fades out over 0.2 seconds before the clip is stopped, or the arm would jump back
  // to the run.
  for (float left = 1; left > 0; left -= clock.frameTime / 0.2f) {
    hold.SetWeight(left);
    co_await NextFrame();
  }
  figure->Stop("hold_magnet");
  hold.SetWeight(1);
}

// ---- how it looks and sounds

void StreetRunner::Show(std::string_view clip, std::string_view next) {
  // Rewound, so that a clip shown again while it still plays starts over.
  figure->State(clip)->SetTime(0);
  figure->CrossFade(clip, 0.06f);
  if (!next.empty()) figure->QueueCrossFade(next, 0.1f);
}

void StreetRunner::Sound(std::string_view name) { sounds->Child(name)->Get<SoundSource>()->Play(); }

/// It falls onto whatever is below him.
void StreetRunner::ShowShadow() const {
  const RayHit below = Physics::Ray(object().position(), {0, -1, 0}, 100);
  // The height of what is below travels as the fourth number beside the direction. With nothing
  // within 100 units the last value stays.
  if (below) commonValues->SetVector(ShaderValue("_LightDir"), {toSun, below.point.y + 0.3f});
}

}  // namespace play
