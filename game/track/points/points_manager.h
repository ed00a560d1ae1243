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

/// Leads one actor through the steps of a list. The run controller steps it.
class PointsManager : public Component {
 public:
  COMPONENT(PointsManager, list, trans, targetAnim, model, thing, audioSource, characterController,
            pointToPointThreshold)
  Ref<PointList> list;                                   // not below this object: what is there goes with the sequence
  Ref<Object> trans;                                     // the actor
  OptionalRef<PointAnimationCtrl> targetAnim;            // plays his clips; else the one on this object
  Asset<Template> model;                                 // what a Create step makes
  OptionalRef<Object> thing;                             // the figure that it has made or leads
  OptionalRef<SoundSource> audioSource;                  // of the steps' sounds
  OptionalRef<CharacterController> characterController;  // he walks by it, on the ground and around walls
  float pointToPointThreshold = 2;                       // so near he has arrived

  void Play();  // from the first step
  void OnStop();
  void BreakLoop();  // on to the next step that stands after the loops
  void OnUpdate();   // each frame
  bool Wait() const { return wait_; }
  void SetWait(bool wait);  // false: on from where it rests, or to after the next rest
  Event<> onStop;

  // ---- for the steps
  void GoToNextPoint();
  void Check();           // on, if he has arrived or gone past
  void Move(float way);   // towards the target, at the end of the frame
  void RotatoToTarget();  // softly
  void RotatoToPoint();
  float GetDistanceToTarget() const;
  void SetTransformToTarget();
  void SetTransformTo(const Object& place);
  void SetPositionAccordingRefrence(const glm::vec3& position);  // where the clip has moved his reference bone
  void ResetRefrence();
  void PlaySound(const AudioClipInfo& sound, bool loop);
  void StopSound();
  PointAnimationCtrl* TargetAnim() const { return targetAnim.get(); }
  /// A character for the sequence, unless it has one.
  void InitializeCharacterModel(const std::string& name, int themeId);
  void InitializedModel(const glm::vec3& localPos, const glm::vec3& localEuler);
  /// Characters that any sequence has shown since the last Play.
  static std::vector<std::string>& hasShowedModels();

  void Created() override;

 private:
  void SetPointStart();
  void InitAll();
  void TurnTowards(const glm::quat& rotation);

  Ref<Object> target_;    // stands at the place of the current step and looks there from the actor
  Ref<Object> refrence_;  // a bone of a made character
  Ref<Point> currentPoint_;
  glm::vec3 velocity_{0};  // the way of this frame
  bool wait_ = false;
};

}  // namespace play
