/*
 * Implements what the steps do to the actor, all of it through the PointsManager that is passed
 * in. The manager calls OnStart once and OnUpdate every frame, and a step ends itself there with
 * GoToNextPoint or Check. The clips must have been added by OnInit before a step can play them by
 * name. OnImility replaces this course for a step that is skipped.
 */
#include "game/track/waypoints/points.h"

#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "game/track/waypoints/point_animation_ctrl.h"
#include "game/track/waypoints/points_manager.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(ClipPoint)
DEFINE(OneClipPoint)
DEFINE(PointConstraint)

void ClipPoint::OnInit(PointsManager& manager) {
  if (PointAnimationCtrl* player = manager.TargetAnim())
    for (const Asset<Clip>& clip : Clips()) player->AddClip(clip);
}
void ClipPoint::OnWholeEnd(PointsManager& manager) {
  if (PointAnimationCtrl* player = manager.TargetAnim(); player && removeClipAtLast)
    for (const Asset<Clip>& clip : Clips()) player->RemoveClip(clip);
}

void OneClipPoint::PlayClip(PointsManager& manager, float speed) const {
  PointAnimationCtrl* player = manager.TargetAnim();
  if (!animClip || !player) return;
  if (speed != 0) player->SetSpeed(animClip->name, speed);
  player->Play(animClip->name);
}

void PointConstraint::LateStep() {
  // Takes x and z from the master in world space. The height is then set to 0 in the parent's
  // space, so the ground is the parent's.
  object().SetPosition({master->position().x, 0, master->position().z});
  const glm::vec3 position = object().localPosition();
  object().SetLocalPosition({position.x, 0, position.z});
}

namespace points {

DEFINE(Move)
DEFINE(VariableMove)
DEFINE(Idel)
DEFINE(Create)
DEFINE(MoveTo)
DEFINE(Wait)
DEFINE(WaitUntil)

void Move::OnStart(PointsManager& manager) {
  PlayClip(manager, animSpeed);
  manager.PlaySound(audioClip, false);
}
bool Move::OnUpdate(PointsManager& manager) {
  manager.RotatoToTarget();
  manager.Move(clock.frameTime * moveSpeed * (onStop ? 2.0f : 1.0f));
  // Still sees the position before this frame's motion, which the manager applies after OnUpdate
  // has returned.
  manager.Check();
  return true;
}
void Move::OnEnd(PointsManager& manager) { manager.StopSound(); }
void Move::OnImility(PointsManager& manager) {
  manager.SetTransformTo(object());
  manager.StopSound();
}

void VariableMove::OnStart(PointsManager& manager) {
  speed_ = initialSpeed;
  PlayClip(manager, animSpeed);
  manager.PlaySound(audioClip, true);
}
bool VariableMove::OnUpdate(PointsManager& manager) {
  manager.RotatoToTarget();
  speed_ += acc * clock.frameTime;
  // Compares distances from the initial speed, so one test serves both directions. From 4 to 10, a
  // speed of 10.1 gives 6.1 > 6 and becomes 10; from 4 to 1, a speed of 0.9 gives 3.1 > 3 and
  // becomes 1.
  if (std::abs(speed_ - initialSpeed) > std::abs(maxSpeed - initialSpeed)) speed_ = maxSpeed;
  // Scales the clip with the walk: at initial speed 4 and animSpeed 1, a speed of 6 plays it at
  // 1.5. An initial speed of 0 would divide by zero, so the clip keeps animSpeed.
  if (animClip && manager.TargetAnim())
    manager.TargetAnim()->SetSpeed(animClip->name, initialSpeed != 0 ? speed_ * animSpeed / initialSpeed : animSpeed);
  manager.Move(speed_ * clock.frameTime);
  manager.Check();
  return true;
}
void VariableMove::OnImility(PointsManager& manager) {
  manager.SetTransformToTarget();
  manager.StopSound();
}

void Idel::OnStart(PointsManager& manager) {
  remainingTime_ = random.From(minInterval).UpTo(maxInterval);
  if (animClip && manager.TargetAnim()) manager.TargetAnim()->CrossFade(animClip->name, 0.2f);
}
bool Idel::OnUpdate(PointsManager& manager) {
  if (remainingTime_ > 0) remainingTime_ -= clock.frameTime;
  else manager.GoToNextPoint();
  return false;
}

void Create::OnStart(PointsManager&) { remainingTime_ = random.From(minInterval).UpTo(maxInterval); }
bool Create::OnUpdate(PointsManager& manager) {
  if (remainingTime_ > 0) {
    remainingTime_ -= clock.frameTime;
  } else {
    // Uses the same call as a skipped step, so both ways make the same figure.
    OnImility(manager);
    manager.GoToNextPoint();
  }
  return false;
}
void Create::OnImility(PointsManager& manager) { manager.InitializedModel({0, 0, 0}, {0, 180, 0}); }

void MoveTo::OnStart(PointsManager& manager) { manager.SetTransformToTarget(); }
bool MoveTo::OnUpdate(PointsManager& manager) {
  manager.GoToNextPoint();
  return false;
}
void MoveTo::OnImility(PointsManager& manager) { manager.SetTransformTo(object()); }

void Wait::OnStart(PointsManager& manager) {
  // From this flag, SetWait(false) knows that it has to leave this step and not skip ahead to a
  // later Wait.
  manager.SetWait(true);
  if (manager.TargetAnim()) manager.TargetAnim()->Stop();
}

bool WaitUntil::OnUpdate(PointsManager& manager) {
  if (UIScreenController::Instance().IsMenuClear()) manager.GoToNextPoint();
  return false;
}

}  // namespace points
}  // namespace play
