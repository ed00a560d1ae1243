#pragma once

#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/core/event.h"

namespace play {

struct AudioClipInfo;
class CharacterController;
class Point;
class PointAnimationCtrl;
class PointList;
class SoundSource;

/// Leads one actor through the steps of a list.
class PointsManager : public Component {
 public:
  COMPONENT(PointsManager, list, trans, targetAnim, model, thing, audioSource, characterController,
            pointToPointThreshold)
  Ref<PointList> list;                         // not below this object, whose children are destroyed at the end
  Ref<Object> trans;                           // the actor
  OptionalRef<PointAnimationCtrl> targetAnim;  // plays the actor's clips; null: the one on this object
  Asset<Template> model;                       // a Create step makes a copy of it
  OptionalRef<Object> thing;                   // the actor's figure; null until a step makes it
  OptionalRef<SoundSource> audioSource;        // for the sounds of the steps
  OptionalRef<CharacterController> characterController;  // keeps the actor on the ground and out of walls
  float pointToPointThreshold = 2;                       // at this distance, the actor has arrived

  void Play();       // from the first step
  void OnStop();     // ends the sequence, and raises `onStop`
  void BreakLoop();  // leaves a loop: continues at the next step of group −1
  void OnUpdate();   // called every frame by Game
  bool Wait() const { return wait_; }
  void SetWait(bool wait);  // false: continues after the current step if that is a Wait, or else after the next Wait
  Event<> onStop;

  // ---- for the steps
  void GoToNextPoint();
  void Check();               // goes to the next step if the actor has arrived or gone too far
  void Move(float distance);  // towards the target; OnUpdate applies it
  void RotatoToTarget();      // turns smoothly
  void RotatoToPoint();
  float GetDistanceToTarget() const;
  void SetTransformToTarget();
  void SetTransformTo(const Object& target);
  void SetPositionAccordingRefrence(const glm::vec3& position);  // to `position` + the reference bone's local position
  void ResetRefrence();
  void PlaySound(const AudioClipInfo& sound, bool loop);
  void StopSound();
  PointAnimationCtrl* TargetAnim() const { return targetAnim.get(); }
  /// Makes a character for the sequence, unless it already has a figure.
  void InitializeCharacterModel(const std::string& name, int themeId);
  void InitializedModel(const glm::vec3& localPos, const glm::vec3& localEuler);
  /// The characters that any sequence has shown since the last Play.
  static std::vector<std::string>& hasShowedModels();

  void Created() override;

 private:
  void SetPointStart();
  void InitAll();
  void TurnTowards(const glm::quat& rotation);

  Ref<Object> target_;         // at the current step, facing the direction in which the actor walks there
  Ref<Object> referenceBone_;  // the head bone of the character that a step has made
  Ref<Point> currentPoint_;
  glm::vec3 motion_{0};  // how far the actor moves in this frame
  bool wait_ = false;
};

}  // namespace play
