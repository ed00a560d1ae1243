#include "game/track/obstacles/tunnel.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/object.h"
#include "engine/physics/collider.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/states/mine_car.h"
#include "game/run/states/running.h"
#include "game/startup/init_assets.h"
#include "game/track/laying/track_controller.h"

namespace play {

DEFINE(Tunnel)

void Tunnel::Created() {
  if (start && end) {
    length_ = end->position().z - start->position().z;
    slope_ = (end->position().y - start->position().y) / length_;
  } else {
    length_ = Get<Collider>()->Bounds().size().z;
  }
}

float Tunnel::GetYFromZ(float z) const { return z < length_ ? slope_ * z + start->position().y : GetEndY(); }
float Tunnel::GetEndY() const { return end ? end->position().y : 0; }

void Tunnel::ContactBegan(Collider& other) {
  if (other.object().tag != "Player") return;
  // A runner who gets up from a roll just past the tunnel touches it again, because the collider is still at its
  // position from the last frame. That doesn't count.
  if (Character::Instance()->z > Get<Collider>()->Bounds().high().z) return;
  inside_ = true;
  InitAssets& atmosphere = *InitAssets::Instance();
  switch (type) {
    case TunnelType::Tunnel: GroundState::Current().StartTunnel(Get<Collider>()->Bounds()); break;
    case TunnelType::Upstair:
      GroundState::Current().StartUpstair(length_, slope_);
      StartFade(false, 0.5f, 1);
      break;
    case TunnelType::Downstair:
      GroundState::Current().StartDownstair(length_, slope_);
      atmosphere.SetCharacterShadowColor(0);
      if (!MineCar::HasRunner()) StartFade(true, 1, 0.5f);
      break;
    case TunnelType::CitytoSewer:
      Running::Instance()->StartDownstair(length_, slope_);
      atmosphere.RetSetSihouette();
      atmosphere.SetCharacterShadowColor(0);
      StartFade(true, 1, 0.2f);
      break;
    case TunnelType::SewertoCity:
      Running::Instance()->StartUpstair(length_, slope_);
      TrackController::Instance()->SetSkyBg(0.2f);
      StartFade(false, 0.2f, 1);
      break;
    case TunnelType::None: break;
  }
}

/// After a revive, the mine car no longer knows that it is on a slope, so this starts the descent again. Otherwise it
/// would fly past the foot of the slope, and its next jump would be too short.
void Tunnel::ContactStayed(Collider& other) {
  if (type != TunnelType::Downstair || other.object().tag != "Player" || !MineCar::HasRunner()) return;
  if (MineCar& car = *MineCar::Instance(); !car.inStair) car.StartDownstair(length_, slope_);
}

void Tunnel::ContactEnded(Collider& other) {
  if (other.object().tag != "Player") return;
  inside_ = false;
  switch (type) {
    case TunnelType::Upstair: GroundState::Current().EndUpstair(); break;
    case TunnelType::Downstair:
      InitAssets::Instance()->SetCharacterShadowColor(0.5f);
      GroundState::Current().EndDownstair();
      break;
    case TunnelType::CitytoSewer:
      Running::Instance()->EndDownstair();
      InitAssets::Instance()->SetCharacterShadowColor(0.5f);
      break;
    case TunnelType::SewertoCity: Running::Instance()->EndUpstair(); break;
    case TunnelType::Tunnel:  // the movement state ends it itself
    case TunnelType::None: break;
  }
}

/// Changes the sky between `start` and `fadeInOut` on the way down, and between `fadeInOut` and `end` on the way up.
void Tunnel::StartFade(bool wayDown, float from, float to) {
  if (!start || !end || !fadeInOut) return;
  const float startZ = (wayDown ? start : fadeInOut)->position().z, endZ = (wayDown ? fadeInOut : end)->position().z;
  Game::Instance()->OnStageMenuSequence.Once(this, &Tunnel::EndFade);  // or it would darken the sky after the run
  Start(FadeSky(from, to, startZ, endZ - startZ));
}

Routine Tunnel::FadeSky(float from, float to, float startZ, float distance) {
  const Character& runner = *Character::Instance();
  while (runner.z < startZ) co_await NextFrame();
  for (float progress = 0; progress < 1; co_await Seconds(1 / 12.0)) {
    progress = inside_ ? (runner.z - startZ) / distance : 1;
    InitAssets::Instance()->SetSkyFogRate(SmoothStep(from, to, progress));
  }
}

}  // namespace play
