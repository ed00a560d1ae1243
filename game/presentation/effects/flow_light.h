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
  float mUvSpeed = 0.02f;        // how far it goes in a sixtieth of a second
  float mUvXMax = 0.9f;          // the way of a sweep
  float mTimeInterval = 3;       // seconds between two
  Asset<Material> mCurMaterial;  // of the shader "Flow"
  void PlayOnceAgain();

 protected:
  void UpdateMaterial(Material& material);

 private:
  float mUvAdd_ = 0;
  bool mIsPlaying_ = false;
};

/// Over the picture or sprite on its object.
class EffectFlowLightForTex : public FlowLight {
 public:
  COMPONENT(EffectFlowLightForTex)
  void Created() override;
};

/// Over a model.
class EffectFlowLoightForMesh : public FlowLight {
 public:
  COMPONENT(EffectFlowLoightForMesh, render)
  OptionalRef<Renderer> render;
  void Created() override;
  void Step() override;
};

/// Tells the material of the sprite on its object where on its page the sprite lies, and how its slices are stretched.
class FlowLightForSprite : public Component {
 public:
  COMPONENT(FlowLightForSprite)
  void Started() override;
};

}  // namespace play
