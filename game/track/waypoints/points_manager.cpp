/*
 * Drives the actor `trans` along a PointList. SetPointStart puts an invisible target at the
 * current step and starts the step; OnUpdate then lets the step request motion and applies it.
 * Steps move on through GoToNextPoint, until the list has no next index and OnStop cleans up. When
 * a step makes a figure, its ClipPlayer goes to targetAnim, and all steps are initialized again to
 * add their clips to it.
 */
#include "game/track/waypoints/points_manager.h"

#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/frame_rate_independence.h"
#include "engine/core/global.h"
#include "engine/motion/clip_player.h"
#include "engine/physics/character_controller.h"
#include "game/presentation/models/character_model_sample.h"
#include "game/presentation/models/character_model_sample_factory.h"
#include "game/track/waypoints/point_animation_ctrl.h"
#include "game/track/waypoints/points.h"

namespace play {

DEFINE(PointsManager)

namespace {

constexpr float destroyDelay = 0.1f;  // seconds that a figure stays after its sequence
constexpr float minOffset = 0.01f;    // closer to a step than this, the actor faces the same way as the step
constexpr float turnSpeed = 10;       // each 1/60 s covers turnSpeed/60 of the remaining turn
constexpr float fallSpeed = 10;       // of an actor with a controller, in units a second

Global<std::vector<std::string>> shown;

glm::vec3 Flat(const glm::vec3& vector) { return {vector.x, 0, vector.z}; }
// The angle turns +z towards the direction: (0, 0, 1) gives 0° and (1, 0, 0) gives 90° around y.
glm::quat Facing(const glm::vec3& direction) {
  return glm::angleAxis(std::atan2(direction.x, direction.z), glm::vec3(0, 1, 0));
}

}  // namespace

std::vector<std::string>& PointsManager::hasShowedModels() { return *shown; }

void PointsManager::Created() {
  // A sibling and not a child, because OnStop destroys the children of this object.
  target_ = &MakeObject("Points Target", object().parent());
  if (!targetAnim) targetAnim = Get<PointAnimationCtrl>();
}

// ---- the sequence

void PointsManager::Play() {
  shown->clear();
  // With a model, a Create step makes a new figure, so the old one goes. Without one, the existing
  // figure is kept for the next run.
  if (model && thing) {
    Destroy(thing.get(), destroyDelay);
    thing = nullptr;
  }
  if (characterController) characterController->SetEnabled(true);
  if (targetAnim && !targetAnim->anim && thing) targetAnim->anim = thing->GetBelow<ClipPlayer>(true);
  SetEnabled(true);
  // Without a figure there is no player to take the clips; the step that makes the figure calls
  // InitAll then.
  if (targetAnim && targetAnim->anim) InitAll();
  list->Play();
  SetPointStart();
}

void PointsManager::InitAll() {
  for (int index = 0; index < list->Count(); ++index) list->Item(index)->OnInit(*this);
}

void PointsManager::SetPointStart() {
  currentPoint_ = list->CurrentPoint();
  if (!currentPoint_) return;
  const Object& step = currentPoint_->object();
  // Measured before SetTransformTo below can move the actor, or the offset would be 0 and the
  // walking direction lost.
  const glm::vec3 offset = Flat(step.position() - trans->position());
  target_->SetPosition(Flat(step.position()));
  target_->SetRotation(Facing(glm::length(offset) > minOffset ? offset : step.forward()));
  if (currentPoint_->move) trans->SetRotation({1, 0, 0, 0});
  else SetTransformTo(step);
  currentPoint_->OnStart(*this);
}

void PointsManager::OnUpdate() {
  if (!currentPoint_) return;
  // The step may go on to the next one in here, so currentPoint_ can be another step or null
  // afterwards. The result still belongs to the step that was updated; if the new step places the
  // actor, SetTransformTo has cleared the motion.
  if (currentPoint_->OnUpdate(*this)) {
    if (characterController && characterController->enabled())
      characterController->Move({motion_.x, -fallSpeed * clock.frameTime, motion_.z});
    else trans->SetPosition(trans->position() + Flat(motion_));
  }
  // Motion counts for one frame; a step has to call Move again in the next.
  motion_ = glm::vec3(0);
}

void PointsManager::GoToNextPoint() {
  if (currentPoint_) currentPoint_->OnEnd(*this);
  if (list->Next() < 0) OnStop();
  else SetPointStart();
}

void PointsManager::BreakLoop() {
  if (currentPoint_) currentPoint_->OnEnd(*this);
  if (list->OnBreak() < 0) OnStop();
  else SetPointStart();
}

void PointsManager::SetWait(bool wait) {
  const bool wasWaiting = std::exchange(wait_, wait);
  if (wait) return;
  if (list->CurrentId() < 0) {
    OnStop();
  } else if (wasWaiting) {
    GoToNextPoint();
  } else {
    // With the current step 2 and a Wait at 5, this applies the results of steps 2 to 4 at once
    // and continues at 6. The Wait itself is passed over.
    list->WaitNext(*this);
    SetPointStart();
  }
}

void PointsManager::OnStop() {
  // Comes first, because the steps remove their clips from the player, which loses its figure
  // below. Handlers of onStop also run while the figure is still set.
  for (int index = 0; index < list->Count(); ++index) list->Item(index)->OnWholeEnd(*this);
  onStop();
  if (!object().children().empty()) {
    for (Object* child : object().children()) Destroy(child, destroyDelay);
    thing = nullptr;
    referenceBone_ = nullptr;
    if (targetAnim) targetAnim->anim = nullptr;
  }
  // A figure that is still set here was not made by a step, and keeps its controller.
  if (!thing && characterController) characterController->SetEnabled(false);
  currentPoint_ = nullptr;
  motion_ = glm::vec3(0);
  SetEnabled(false);
}

// ---- movement

void PointsManager::Check() {
  const glm::vec3 offset = Flat(target_->position() - trans->position());
  // The second test catches an actor that has passed the step at a distance. For a target at z =
  // 10 facing +z, an actor at z = 8.5 has arrived by distance (1.5 < 2); one at z = 10.5 and 3
  // units to the side has arrived because the dot product is −0.5.
  if (glm::length(offset) < pointToPointThreshold || glm::dot(offset, target_->forward()) < 0) GoToNextPoint();
}

/// Never moves past the target, even in a long frame, or the actor would have to turn around for the next step.
void PointsManager::Move(float distance) {
  // Only the part along the target's direction counts. With 0.3 units left, a distance of 0.5
  // becomes 0.3; behind the target it becomes 0.
  const float remaining = glm::dot(Flat(target_->position() - trans->position()), target_->forward());
  motion_ = target_->forward() * std::min(distance, std::max(remaining, 0.0f));
}
void PointsManager::TurnTowards(const glm::quat& rotation) {
  trans->SetRotation(glm::slerp(trans->rotation(), rotation, LerpFactor(turnSpeed / 60, clock.frameTime)));
}
void PointsManager::RotatoToTarget() { TurnTowards(target_->rotation()); }
void PointsManager::RotatoToPoint() {
  if (currentPoint_) TurnTowards(currentPoint_->object().rotation());
}
float PointsManager::GetDistanceToTarget() const { return glm::distance(trans->position(), target_->position()); }
void PointsManager::SetTransformToTarget() { SetTransformTo(*target_); }
void PointsManager::SetTransformTo(const Object& target) {
  trans->SetPosition(target.position());
  trans->SetRotation(target.rotation());
  motion_ = glm::vec3(0);  // the actor is there already, and doesn't move in this frame
}

void PointsManager::SetPositionAccordingRefrence(const glm::vec3& position) {
  if (!referenceBone_) return;
  trans->SetPosition(position + referenceBone_->localPosition());
  referenceBone_->SetRotation(trans->rotation());
}
void PointsManager::ResetRefrence() {
  if (referenceBone_) referenceBone_->SetLocalPosition(glm::vec3(0));
}

// ---- sounds and figures

void PointsManager::PlaySound(const AudioClipInfo& sound, bool loop) {
  if (audioSource) sound.PlayOn(*audioSource, loop);
}
void PointsManager::StopSound() {
  if (audioSource) audioSource->Stop();
}

void PointsManager::InitializeCharacterModel(const std::string& name, int themeId) {
  CharacterModelSampleFactory* factory = CharacterModelSampleFactory::Instance();
  if (thing || !factory) return;
  CharacterModelSample& sample = factory->BuildCharacterModelSample(name, themeId, false);
  thing = sample.object();
  // As a child of this object, the figure is destroyed by OnStop.
  thing->SetParent(&object());
  thing->SetLocalPosition(glm::vec3(0));
  thing->SetLocalRotation({1, 0, 0, 0});
  if (targetAnim) targetAnim->anim = thing->GetBelow<ClipPlayer>(true);
  referenceBone_ = sample.BoneHead();
  shown->push_back(name);
  InitAll();
}

void PointsManager::InitializedModel(const glm::vec3& localPos, const glm::vec3& localEuler) {
  if (!model) return;
  thing = Copy(*model->root, &object());
  thing->SetLocalPosition(localPos);
  thing->SetLocalAngles(localEuler);
  if (targetAnim) targetAnim->anim = thing->GetBelow<ClipPlayer>(true);
  // Must follow the change of `anim`, so that the clips are added to the new figure's player.
  InitAll();
}

}  // namespace play
