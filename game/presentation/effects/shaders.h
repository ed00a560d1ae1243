#pragma once

#include "engine/draw/shader_values.h"

namespace play {

/// The ids of the shader values that the game sets on materials. In the shaders, their names begin with an underscore.
struct Shaders {
  static const Shaders& Instance();

#define SHADER_VALUE(name) int name = ShaderValueId("_" #name);
  SHADER_VALUE(MainTex)
  SHADER_VALUE(ClipTex)
  SHADER_VALUE(MainColor)
  SHADER_VALUE(Color)
  SHADER_VALUE(TintColor)
  SHADER_VALUE(Falloff)
  SHADER_VALUE(TintValue)
  SHADER_VALUE(Factor)
  SHADER_VALUE(SkyGradientTopColor)
  SHADER_VALUE(SkyGradientBottomColor)
  SHADER_VALUE(FogSilhouetteColor)
  SHADER_VALUE(SkyGradientOffset)
  SHADER_VALUE(Fade)
  SHADER_VALUE(ShiftColor)
  SHADER_VALUE(FlowLightOffset)
  SHADER_VALUE(IsOpenFlowLight)
  SHADER_VALUE(WidthRate)
  SHADER_VALUE(HeightRate)
  SHADER_VALUE(OffsetXRate)
  SHADER_VALUE(OffsetYRate)
  SHADER_VALUE(ClipSharpness)
  SHADER_VALUE(ClipUp)
  SHADER_VALUE(ClipDown)
  SHADER_VALUE(ClipUpOther)
  SHADER_VALUE(ClipDownOther)
#undef SHADER_VALUE
};

}  // namespace play
