#pragma once

#include "engine/core/component.h"
#include "engine/draw/material.h"

namespace play {

class Renderer;

/// A band of light that sweeps across a picture, pauses and sweeps again.
class FlowLight : public Component {
 public:
  COMPONENT(FlowLight, mUvStart, mUvSpeed, mUvXMax, mTimeInterval, mCurMaterial)
  ACTIONS(FlowLight, PlayOnceAgain)
  float mUvStart = 0;            // where the band begins, in widths of the picture
  float mUvSpeed = 0.02f;        // how far the band moves in 1/60 s
  float mUvXMax = 0.9f;          // how far the band moves in a sweep
  float mTimeInterval = 3;       // seconds between two sweeps
  Asset<Material> mCurMaterial;  // has the shader "Flow"
  void PlayOnceAgain();

 protected:
  void UpdateMaterial(Material& material);

 private:
  float offset_ = 0;
  bool isPlaying_ = false;
};

/// A band of light across the Picture or Sprite on the same object.
class EffectFlowLightForTex : public FlowLight {
 public:
  COMPONENT(EffectFlowLightForTex)
  void Created() override;
};

/// A band of light across a model.
class EffectFlowLoightForMesh : public FlowLight {
 public:
  COMPONENT(EffectFlowLoightForMesh, render)
  OptionalRef<Renderer> render;
  void Created() override;
  void Step() override;
};

/// Tells the material of the Sprite on the same object where the sprite is on its atlas page, and how it is stretched.
class FlowLightForSprite : public Component {
 public:
  COMPONENT(FlowLightForSprite)
  void Started() override;
};

}  // namespace play
