#pragma once

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/core/random.h"

namespace play {

class Material;
class Renderer;

/// Makes a face blink.
class AvatarEyeAnimation : public Component {
 public:
  COMPONENT(AvatarEyeAnimation, closedEyes, openEyes, animating, blinkTime, blinkWaitTimeMax, blinkWaitTimeMin)
  ACTIONS(AvatarEyeAnimation, StartAnimatingEyes, StopAnimatingEyes, ForceBlink)
  OptionalRef<Renderer> closedEyes, openEyes;  // shown in turn
  bool animating = false;
  float blinkTime = 0.1f;                                  // seconds that the eyes stay closed
  float blinkWaitTimeMax = 5.7f, blinkWaitTimeMin = 0.6f;  // seconds that they stay open

  bool IsAnimating() const { return animating; }
  void StartAnimatingEyes();
  void StopAnimatingEyes();
  void ForceBlink();                                // in the next frame
  void ChangeMat(const Asset<Material>& material);  // of the closed eyes

  void Created() override;
  void Step() override;

 private:
  void ScheduleBlink();
  void Show(bool closed) const;
  double closeAt_ = 0, openAt_ = 0;
  Random random_{1};  // separate from the game's random numbers, so that blinking never changes a run
};

}  // namespace play
