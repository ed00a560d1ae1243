#pragma once

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/draw/material.h"

namespace play {

class Renderer;

/// Stripes that fly past the camera while the runner is very fast. They fade in, but disappear at once.
class SpeedStripes : public Component {
 public:
  COMPONENT(SpeedStripes, _fadeInTime, _renderer, _animator, _OriginalMaterial)
  float _fadeInTime = 0.5f;  // seconds
  Ref<Renderer> _renderer;
  OptionalRef<Object> _animator;      // moves the stripes
  Asset<Material> _OriginalMaterial;  // copied, and never changed

  static SpeedStripes* Instance();  // null if no loaded scene has one
  void Activate() { Activate(_fadeInTime); }
  void Activate(float time);
  void Deactivate();
  void MineStartSpeedUp() { Activate(); }
  void MineStopSpeedUp() { Deactivate(); }

  void Started() override;

 private:
  void OnStopTurboHeadstart();
  void OnStartFlypack(bool isHeadstart);
  void OnStartHelmet();
  void Show(bool visible);
  Asset<Material> material_;
  RoutineHandle fade_;
};

}  // namespace play
