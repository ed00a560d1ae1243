/*
 * Computes the run camera's pose, one step per call of UpdatePosition. The mode decides how the
 * framing in current_ is blended between start_ and end_; Follow then smooths the runner's
 * position and places the camera around it. The result gathers in state_, which is written to the
 * camera last. The progress of tunnels, stairs and springs is set from outside and put back to 0
 * here once it reaches 1, while timed blends count their own. The SetCamera methods must come
 * before a blend, because they store its ends.
 */
#include "game/run/camera/character_camera.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/frame_rate_independence.h"
#include "engine/core/maths.h"
#include "engine/core/the_one.h"
#include "engine/draw/camera.h"
#include "engine/motion/clip_player.h"
#include "game/run/camera/camera_shake_controller.h"
#include "game/run/camera/camera_wobble_controller.h"
#include "game/run/runner/character.h"

namespace play {

DEFINE(CharacterCamera)

CharacterCamera* CharacterCamera::Instance() { return TheOne<CharacterCamera>(); }
Camera& CharacterCamera::camera() const { return *Get<Camera>(); }
float CharacterCamera::Aspect() const {
  const glm::vec4 viewport = camera().PixelViewport();
  return viewport.z / viewport.w;
}
ClipPlayer* CharacterCamera::animation() const {
  return object().parent() ? object().parent()->Get<ClipPlayer>() : nullptr;
}

// The poses of the scene as loaded, before a pan or a run has moved anything. SetCameraToTopMenu
// returns to them.
void CharacterCamera::Created() {
  menuState_ = CameraState(&camera());
  menuParentState_ = CameraState(object().parent());
}

// ---- changes of mode

void CharacterCamera::StartRun(const glm::vec3& position, const glm::quat& rotation) {
  mode_ = CameraFollowMode::Normal;
  Reset(position, rotation, false);
}

void CharacterCamera::Reset(const glm::vec3& position, const glm::quat& rotation, bool resetPos) {
  LomtraEnterCameraProgress = LomtraExitCameraProgress = currentTunnelProgress = currentSpringProgress = 0;
  progress_ = transitionTime_ = 0;
  maxHeight_ = noHeightLimit;
  x_ = position.x;
  y_ = position.y;
  xSpeed_ = ySpeed_ = 0;
  current_ = currentCameraFollowPlayerConfig.NormalConfig;
  if (resetPos) {
    object().SetPosition(position + current_.PositionOffset);
    object().SetRotation(LookRotation(current_.LookAtOffset - current_.PositionOffset));
    camera().fieldOfView = current_.FieldOfView();
  }
  // Takes the camera as it stands, so without `resetPos` the field of view blends on from its
  // present value instead of jumping.
  state_ = CameraState(&camera());
  mode_ = CameraFollowMode::Normal;
  // x_ and y_ already equal the runner's position, so the smoothing has nothing to catch up with
  // unless the clamp or the height limit moves the target.
  UpdatePosition(position, rotation, 1, true, false);
}

void CharacterCamera::Revive() {
  UpdatePosition(Character::Instance()->object().position(), {1, 0, 0, 0}, clock.frameTime, true, true);
}

void CharacterCamera::SetCameraToTopMenu() {
  if (ClipPlayer* pans = animation()) pans->Stop();
  maxHeight_ = noHeightLimit;
  mode_ = CameraFollowMode::TopMenu;
  // The parent comes first: moving it after the camera was placed would carry the camera along.
  if (Object* parent = object().parent()) menuParentState_.ApplyToObject(*parent);
  const float fieldOfView = camera().fieldOfView;  // the menu has set it for this screen
  menuState_.ApplyToCamera(camera());
  camera().fieldOfView = fieldOfView;
  state_ = CameraState(&camera());
}

void CharacterCamera::SetCameraToTunnleTransition() {
  maxHeight_ = noHeightLimit;
  mode_ = CameraFollowMode::TunnelTransition;
  start_ = current_;
  end_ = currentCameraFollowPlayerConfig.TunnelCenterConfig;
}

void CharacterCamera::SetCameraTransition(CameraFollowMode mode, float transitionTime) {
  maxHeight_ = noHeightLimit;
  transitionTime_ = transitionTime;
  progress_ = 0;
  mode_ = mode;
  start_ = current_;
  const CameraFollowPlayerConfig& framings = currentCameraFollowPlayerConfig;
  switch (mode) {
    case CameraFollowMode::FlyUp: end_ = framings.FlyingConfig; break;
    case CameraFollowMode::FlyDown:
    case CameraFollowMode::StairDown:
    case CameraFollowMode::StairUp:
    case CameraFollowMode::SpeedDown:
    case CameraFollowMode::WallDown: end_ = framings.NormalConfig; break;
    case CameraFollowMode::SpringUp: end_ = framings.SpringConfig; break;
    // The ends are stored in reverse, because UpdatePosition blends SpringDown from end_ to
    // start_. The camera thus leaves the framing of this moment and arrives at the normal one.
    case CameraFollowMode::SpringDown:
      start_ = framings.NormalConfig;
      end_ = current_;
      break;
    case CameraFollowMode::SpeedUp: end_ = framings.OverdriveConfig; break;
    case CameraFollowMode::WallUp: end_ = framings.WallConfig; break;
    default: break;
  }
}

// ---- each frame

void CharacterCamera::UpdatePosition(const glm::vec3& position, const glm::quat& rotation, float frameTime,
                                     bool allowHeightBlending, bool reset) {
  using Mode = CameraFollowMode;
  // The blending modes drop the caller's `reset`, so they keep their smoothing even on a revive.
  const auto follow = [&] { Follow(position, rotation, frameTime, allowHeightBlending, false); };
  switch (mode_) {
    case Mode::Normal:
    case Mode::Flying: Follow(position, rotation, frameTime, allowHeightBlending, reset); break;
    case Mode::FlyUp:
    case Mode::FlyDown:
    case Mode::SpeedUp:
    case Mode::SpeedDown:
    case Mode::WallUp:
    case Mode::WallDown:
      BlendOverTime(frameTime);
      follow();
      break;
    case Mode::TunnelTransition:
      BlendThroughTunnel();
      follow();
      break;
    case Mode::StairDown:
    case Mode::TransitionDown:
      BlendOnStairs(LomtraEnterCameraProgress, true);
      follow();
      break;
    case Mode::StairUp:
    case Mode::TransitionUp:
      BlendOnStairs(LomtraExitCameraProgress, false);
      follow();
      break;
    case Mode::SpringUp:
      current_ = CameraConfig::Lerp(start_, end_, LomtraSpringUpCameraBlending(currentSpringProgress));
      follow();
      // Must run after follow(), because it corrects the height that Follow has just written to
      // state_.
      RiseOnSpring();
      break;
    case Mode::SpringDown:
      current_ =
          CameraConfig::Lerp(end_, start_, LomtraSpringDownCameraBlending(std::min(currentSpringProgress, 1.0f)));
      follow();
      SinkFromSpring(frameTime);
      break;
    case Mode::TopMenu:
    case Mode::Fighting:
    case Mode::FinishLine:
    case Mode::Overdrive: break;
  }
  // The modes that stand still come here too and get the last stored pose again.
  state_.ApplyToCamera(camera());
}

/// Places the camera behind `position`, in the current framing.
void CharacterCamera::Follow(glm::vec3 position, const glm::quat& rotation, float frameTime, bool allowHeightBlending,
                             bool reset) {
  // A NaN would stay in x_ or y_ and spoil the frames after it, so the target replaces it.
  const auto smooth = [&](float from, float to, float& speed, float time) {
    if (reset) return to;
    const float next = SmoothDamp(from, to, speed, time, frameTime);
    return std::isnan(next) ? to : next;
  };
  // The limit is meant for the camera, but `position` is the runner's. With a limit of 50 and an
  // offset of 20, the followed height ends at 30. The infinite default changes nothing.
  position.y = std::min(position.y, maxHeight_ - current_.PositionOffset.y);
  if (allowHeightBlending) position.y = smooth(y_, position.y, ySpeed_, YFactor);
  else ySpeed_ = 0;
  // CameraClamp holds the left limit in x and the right one in y. With (-10, 10), a runner at -15
  // is followed at -10 and one at 15 at 10.
  position.x =
      position.x < 0 ? std::max(current_.CameraClamp.x, position.x) : std::min(current_.CameraClamp.y, position.x);
  position.x = smooth(x_, position.x, xSpeed_, XFactor);
  x_ = position.x;
  y_ = position.y;

  // The shake is part of the offset, which is subtracted again from the viewing direction. A
  // shaken camera therefore moves but stays aimed at the same point.
  const glm::vec3 offset = rotation * current_.PositionOffset + shake->UpdateShakeController(frameTime);
  const glm::quat nod = wobble ? Euler(wobble->UpdateWobbleController(frameTime)) : glm::quat(1, 0, 0, 0);
  // Without rotation, the product of (0, 0, 1) and (1, 0, 0) is (0, 1, 0), which is straight up.
  const glm::vec3 up = glm::normalize(glm::cross(rotation * glm::vec3(0, 0, 1), glm::vec3(1, 0, 0)));
  state_.Position = position + offset;
  state_.Rotation = LookRotation(rotation * nod * current_.LookAtOffset - offset, up);
  state_.FieldOfView = Lerp(state_.FieldOfView, current_.FieldOfView(), LerpFactor(FOVBlendSpeed / 60, frameTime));
}

void CharacterCamera::BlendOverTime(float frameTime) {
  // A transition time of 0 ends the blend at once and avoids the division. With 0.5 seconds, a
  // frame of 0.02 seconds adds 0.04.
  progress_ = transitionTime_ > 0 ? std::min(progress_ + frameTime / transitionTime_, 1.0f) : 1;
  current_ = CameraConfig::Lerp(start_, end_, progress_);
  if (progress_ < 1) return;
  progress_ = 0;
  const bool up =
      mode_ == CameraFollowMode::FlyUp || mode_ == CameraFollowMode::SpeedUp || mode_ == CameraFollowMode::WallUp;
  mode_ = up ? CameraFollowMode::Flying : CameraFollowMode::Normal;
}

/// Blends to the tunnel's framing, and from the middle of the tunnel on to the normal framing. The framing from before
/// the tunnel doesn't return, because it may have been part of the way down from a flight.
void CharacterCamera::BlendThroughTunnel() {
  const CameraConfig& normal = currentCameraFollowPlayerConfig.NormalConfig;
  // The change of framing at 0.5 causes no jump as long as the curve is 1 there, as the default is
  // from 0.2 to 0.8, because the outside framing then has no weight.
  const CameraConfig& outside = currentTunnelProgress < 0.5f ? start_ : normal;
  current_ = CameraConfig::Lerp(outside, end_, TunnelCameraBlending(currentTunnelProgress));
  if (currentTunnelProgress < 1) return;
  currentTunnelProgress = 0;
  current_ = normal;
  mode_ = CameraFollowMode::Normal;
}

// Blends in two parts, from start_ to the framing for the middle of the stairs and from there to
// end_. The parts meet at 0.6, so a progress of 0.3 is halfway through the first.
void CharacterCamera::BlendOnStairs(float& progress, bool down) {
  constexpr float center = 0.6f;
  const LomtraCameraSettings& stairs = LomtraStairCameraSettings;
  const CameraConfig& half = down ? stairs.LomtraDownCenterCameraConfig : stairs.LomtraUpCenterCameraConfig;
  if (progress < center || (down && progress == center)) {
    const float toCenter = progress / center;
    current_ = CameraConfig::Lerp(start_, half,
                                  (down ? LomtraEnterStairCameraBlending : LomtraExitStairCameraBlending)(toCenter));
    // The two heights have curves of their own, which replace the result of the common blend.
    // Unclamped, such a curve may swing beyond either end.
    current_.LookAtOffset.y =
        LerpUnclamped(start_.LookAtOffset.y, half.LookAtOffset.y,
                      (down ? stairs.DescendLookAtYoffsetAC : stairs.AscendLookAtYoffsetAC)(toCenter));
    current_.PositionOffset.y =
        LerpUnclamped(start_.PositionOffset.y, half.PositionOffset.y,
                      (down ? stairs.DescendPositionYoffsetAC : stairs.AscendPositionYoffsetAC)(toCenter));
  } else {
    // This curve gets the whole progress, from 0.6 to 1, not a new range from 0 to 1.
    current_ = CameraConfig::Lerp(half, end_, LomtraPostStairCameraBlending(std::min(progress, 1.0f)));
  }
  if (progress < 1) return;
  progress = 0;
  current_ = end_;
  mode_ = CameraFollowMode::Normal;
}

void CharacterCamera::RiseOnSpring() {
  state_.Position.y = Lerp(startY_, state_.Position.y, LomtraCameraSpringBlending(currentSpringProgress));
  if (currentSpringProgress < 1) return;
  currentSpringProgress = 0;
  startY_ = state_.Position.y;
  // start_ and end_ stay as they are. SpringDown reads them in reverse and so leads back to the
  // framing from before the jump.
  mode_ = CameraFollowMode::SpringDown;
}

/// While the camera comes down, it is never higher above the runner than its framing says. It may be lower, if a high
/// jump was interrupted.
void CharacterCamera::SinkFromSpring(float frameTime) {
  // `before` is the camera's height from the last frame, because state_ isn't applied yet. With an
  // offset of 20 and y_ at 30, a camera at 60 is set to 50, while one at 45 eases towards the
  // followed height.
  const float before = object().position().y, followed = state_.Position.y;
  if (before - y_ >= current_.PositionOffset.y) state_.Position.y = y_ + current_.PositionOffset.y;
  else state_.Position.y = Lerp(before, followed, LerpFactor(0.15f, frameTime));
  if (currentSpringProgress < 1) return;
  y_ += state_.Position.y - followed;  // if the runner jumps again, the camera continues from here
  currentSpringProgress = 0;
  mode_ = CameraFollowMode::Normal;
}

}  // namespace play
