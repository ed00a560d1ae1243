/*
 * Holds the GLSL that the engine's shaders share, and a table of the shaders that materials can
 * use. A shader's read function packs the material's named values into `color`, `values` and
 * `values2`. These reach the vertex shader as instance attributes and pass flat to
 * FragmentColor(), so a read function and its fragment code must agree on what each component
 * means. The vertex shader computes `materialUv` from `values` in any case; Flow and TwoColor keep
 * other things there, so they sample with `uv`.
 */
#include "engine/draw/shader.h"

#include <algorithm>
#include <array>

#include "engine/draw/material.h"

namespace play {

// ---- What all shaders share

const char* const shading::shared = R"(
layout(std140) uniform Shared {
  mat4 projection;      // from positions relative to the camera to clip space
  vec4 bend;            // to the side, up, the distance at which it begins
  vec4 forward;         // the camera's horizontal directions
  vec4 right;
  vec4 sun;
  vec4 crease;
  vec4 fog;             // the distance at which it begins, 1 / its depth
  vec4 sky;             // factor and offset that turn a pixel's height into a texture coordinate of `skyColors`
  vec4 haze;            // colour of the silhouettes at their base; alpha: a factor for their texture
  vec4 shadowColor;     // the colour of flattened shadows
  vec4 shadowDirection; // their direction towards the light, and their height
};
/// From 0 to 1, and very different for neighbouring pixels.
float Noise(vec2 pixel) { return fract(52.9829189 * fract(dot(pixel, vec2(0.06711056, 0.00583715)))); }
)";

// Positions are relative to the camera. Each bone has three matrix rows, so bone 2 uses rows 6 to
// 8, and 225 rows hold 75 bones. Flattening slides a vertex away from the light down to the
// shadow's height, which needs a light direction with positive y. Bending grows with the square of
// the distance: 100 units past its start the factor is 1, at 200 it is 4. Distance and fog are
// measured before that. ON_GROUND changes depth alone: with the camera 9 above a point, 0.9 / 9
// gives it the depth of a point 10% nearer.
const char* const shading::vertexShader = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normal;
layout(location = 2) in vec2 vertexUv;
layout(location = 3) in vec4 vertexColor;
layout(location = 4) in vec4 rowX;
layout(location = 5) in vec4 rowY;
layout(location = 6) in vec4 rowZ;
layout(location = 7) in vec4 inColor;
layout(location = 8) in vec4 inValues;
layout(location = 9) in vec4 inValues2;
#ifdef SKIN
layout(location = 10) in uvec4 bones;
layout(location = 11) in vec4 weights;
layout(std140) uniform Bones { vec4 boneRows[225]; };
#endif

out vec2 uv;
out vec2 materialUv;  // `uv` with the material's scale and offset
out vec4 vertexTint;
out float vertexRed;  // the red of `vertexTint`: 0 where the baked occlusion is strongest
out float facing;
out float eyeDistance;
out float fogAmount;  // 0 where fog begins, 1 where it hides everything
flat out vec4 color;
flat out vec4 values;
flat out vec4 values2;

void main() {
  vec4 localPosition = vec4(position, 1.0);
  vec3 localNormal = normal.xyz;
#ifdef SKIN
  vec4 x = vec4(0.0), y = vec4(0.0), z = vec4(0.0);
  for (int i = 0; i < 4; ++i) {
    int row = int(bones[i]) * 3;
    x += boneRows[row] * weights[i];
    y += boneRows[row + 1] * weights[i];
    z += boneRows[row + 2] * weights[i];
  }
  localPosition = vec4(dot(x, localPosition), dot(y, localPosition), dot(z, localPosition), 1.0);
  localNormal = vec3(dot(x.xyz, localNormal), dot(y.xyz, localNormal), dot(z.xyz, localNormal));
#endif
  vec3 relativePosition = vec3(dot(rowX, localPosition), dot(rowY, localPosition), dot(rowZ, localPosition));
#ifdef FLATTENED
  relativePosition -= shadowDirection.xyz * (max(relativePosition.y - shadowDirection.w, 0.0) / shadowDirection.y);
  relativePosition.y = shadowDirection.w;
#endif
  eyeDistance = length(relativePosition);
  fogAmount = (eyeDistance - fog.x) * fog.y;
#ifndef STRAIGHT
  float bendFactor = max(dot(relativePosition, forward.xyz) - bend.z, 0.0) * 0.01;
  bendFactor *= bendFactor;
  relativePosition += right.xyz * (bend.x * bendFactor) + vec3(0.0, bend.y * bendFactor, 0.0);
#endif
  gl_Position = projection * vec4(relativePosition, 1.0);
#ifdef ON_GROUND  // only its depth changes, so that grass and rails don't hide it
#ifdef SUNK
  const float lifted = -8.0;
#else
  const float lifted = 0.9;
#endif
  vec4 above = projection * vec4(relativePosition * (1.0 - min(lifted / max(-relativePosition.y, 1.0), 0.5)), 1.0);
  gl_Position.z = above.z / above.w * gl_Position.w;
#endif

  // An instance may be scaled unevenly, so normals are rotated by the cofactors of its rows. If it is mirrored, these
  // point the wrong way, which `mirrored` corrects.
  vec3 worldNormal = vec3(dot(cross(rowY.xyz, rowZ.xyz), localNormal),
                          dot(cross(rowZ.xyz, rowX.xyz), localNormal),
                          dot(cross(rowX.xyz, rowY.xyz), localNormal));
  float mirrored = dot(cross(rowX.xyz, rowY.xyz), rowZ.xyz) < 0.0 ? -1.0 : 1.0;
  facing = dot(normalize(worldNormal), sun.xyz) * mirrored * 0.5 + 0.5;
  uv = vertexUv;
  materialUv = vertexUv * inValues.xy + inValues.zw;
  vertexTint = vertexColor;
  vertexRed = vertexColor.r;
  color = inColor;
  values = inValues;
  values2 = inValues2;
}
)";

// Surfaces in fog take the sky's colour at the pixel's own height, so they merge with the sky
// behind them. With fog beginning at 100 and 50 deep, a point at 125 has `fogAmount` 0.5 and is
// half hidden. Dividing by alpha undoes premultiplication: red 0.25 at alpha 0.5 becomes 0.5, and
// the limit of 0.004 prevents a division by zero. As `values2.w` is the flag for this, shaders
// mustn't keep numbers of their own there.
const char* const shading::fragmentPrelude = R"(
uniform sampler2D mainTexture, ramp, skyColors;
in vec2 uv;
in vec2 materialUv;
in vec4 vertexTint;
in float vertexRed;
in float facing;
in float eyeDistance;
in float fogAmount;
flat in vec4 color;
flat in vec4 values;
flat in vec4 values2;
out vec4 fragColor;

/// The pages of the sprite atlases have premultiplied colours; for them, `values2.w` is 1.
vec4 SampleMainTexture(vec2 at) {
  vec4 texel = texture(mainTexture, at);
  return values2.w > 0.5 ? vec4(texel.rgb / max(texel.a, 0.004), texel.a) : texel;
}

float Fog() { return smoothstep(0.0, 1.0, fogAmount); }
vec3 Sky() { return texture(skyColors, vec2(gl_FragCoord.y * sky.x + sky.y, 0.5)).rgb; }
vec3 Ramp(float at) { return texture(ramp, vec2(at, 0.5)).rgb; }

/// Sunlight from the ramp, darker where the baked occlusion is strong. A texel that glows has a low alpha, and hardly
/// depends on the light.
vec3 Lit(vec4 texel) {
  vec3 light = Ramp(facing) * mix(crease.rgb, vec3(1.0), vertexRed);
  return texel.rgb * mix(vec3(1.0), light, texel.a);
}
vec4 WithFog(vec3 surface) { return vec4(mix(surface, Sky(), Fog()), 1.0); }
)";

// Has its own main(), sampler and output, so it can't be joined with the prelude, but it needs
// Noise() and the Shared block. Its height coordinate must match the one in Sky(), or fogged
// surfaces would stand out against the sky.
const char* const shading::sky = R"(
uniform sampler2D skyColors;
out vec4 fragColor;
void main() {
  // Noise in the rounding keeps the gradient from showing bands.
  fragColor = texture(skyColors, vec2(gl_FragCoord.y * sky.x + sky.y, Noise(gl_FragCoord.xy)));
}
)";

// Takes Fog() from the prelude. Colour and alpha shrink together, so in full fog all four
// components are zero.
const char* const shading::flatShadow = R"(
vec4 FragmentColor() {
  float strength = shadowColor.a * (1.0 - Fog());
  return vec4(shadowColor.rgb * strength, strength);
}
)";

const char* const shading::vignette = R"(
in vec4 vertexTint;
out vec4 fragColor;
void main() { fragColor = vec4(vec3(0.24, 0.1, 0.28) * vertexTint.a, vertexTint.a); }
)";

// ---- The materials' shaders

namespace {

// Looked up while globals are initialised, so ShaderValueId() must not rely on globals of other
// source files. The ids inside the read functions wait for the first call.
const int mainColor = ShaderValueId("_MainColor");
const int mainTexture = ShaderValueId("_MainTex");

// Scale in xy, offset in zw, as the vertex shader expects: scale (2, 2) and offset (0.5, 0) turn
// uv (0.25, 0.5) into (1, 1).
glm::vec4 ScaleAndOffset(const Material& material) {
  return {material.TextureScale(mainTexture), material.TextureOffset(mainTexture)};
}

void ReadWorld(const Material& material, ShaderInputs& inputs) {
  inputs.color = material.Color(mainColor);
  inputs.values = ScaleAndOffset(material);
}

void ReadOverhead(const Material& material, ShaderInputs& inputs) {
  static const int from = ShaderValueId("_DissolvesFrom"), to = ShaderValueId("_DissolvesTo");
  ReadWorld(material, inputs);
  // Noise picks each pixel's limit between the two distances. With 20 and 10, everything shows
  // beyond 20, about half the pixels are discarded at 15, and nothing is left nearer than 10.
  inputs.values2 = {material.Number(from), material.Number(to), 0, 0};
}

void ReadFigure(const Material& material, ShaderInputs& inputs) {
  static const int factor = ShaderValueId("_Factor"), gray = ShaderValueId("_Gray"), dark = ShaderValueId("_CharColor");
  ReadWorld(material, inputs);
  // `_Gray` is the share of colour that remains: 1 keeps it all, 0 gives pure gray. `_CharColor`
  // multiplies the result, so 0 is black; fog comes after it and still covers the figure.
  inputs.values2 = {material.Number(factor), material.Number(gray), material.Number(dark), 0};
}

void ReadGlow(const Material& material, ShaderInputs& inputs) {
  static const int tint = ShaderValueId("_TintColor"), blend = ShaderValueId("_BlendColor"),
                   falloff = ShaderValueId("_Falloff");
  inputs.color = material.Color(mainColor) * material.Color(tint) * material.Color(blend);
  inputs.values = ScaleAndOffset(material);
  const float reach = material.Number(falloff);
  // A falloff of 40 gives 0.025: full strength up to a distance of 20, half at 30, none from 40
  // on. Zero or less turns this fading off.
  inputs.values2.x = reach > 0 ? 1 / reach : 0;
}

void ReadParticle(const Material& material, ShaderInputs& inputs) {
  static const int added = ShaderValueId("_Added");
  ReadWorld(material, inputs);
  // At 1 the particle's alpha becomes 0, so premultiplied blending purely adds light. The fog's
  // sky colour is scaled down with it: an added particle fades to black, which adds nothing,
  // instead of brightening the fog.
  inputs.values2.x = material.Number(added);
}

void ReadFlow(const Material& material, ShaderInputs& inputs) {
  static const int offset = ShaderValueId("_FlowLightOffset"), open = ShaderValueId("_IsOpenFlowLight"),
                   width = ShaderValueId("_WidthRate"), height = ShaderValueId("_HeightRate"),
                   x = ShaderValueId("_OffsetXRate"), y = ShaderValueId("_OffsetYRate"),
                   middle = ShaderValueId("_StretchedMiddle"), proportion = ShaderValueId("_Proportion");
  // Holds positions, not a colour. If the middle runs from 0.4 to 0.6 and z is 0.5, the shader
  // maps these ends to 0.2 and 0.8. With z at 0 the mapping has no effect.
  inputs.color = material.Vector(middle);
  inputs.values = {material.Number(width), material.Number(height), material.Number(x), material.Number(y)};
  // The proportion turns distances along the width into heights, so the band doesn't widen with
  // the sprite: at width / height 4 it ends 0.075 of the width from its centre, as 0.075 × 4
  // reaches the shader's 0.3.
  inputs.values2 = {material.Number(offset), material.Number(open), material.Number(proportion), 0};
}

// The first colour is at the centre, the second from the radius outwards, in uv units: 0.5 reaches
// the middle of an edge. The shader raises a radius of 0 to 0.001, as smoothstep is undefined for
// equal edges.
void ReadTwoColor(const Material& material, ShaderInputs& inputs) {
  static const int one = ShaderValueId("_Color1"), two = ShaderValueId("_Color2"), radius = ShaderValueId("_Radius");
  inputs.color = material.Color(one);
  inputs.values = material.Color(two);
  inputs.values2.x = material.Number(radius);
}

// Premultiplied shaders return colours multiplied by alpha; Glow returns alpha 0, so it only adds
// light. Sprite doesn't undo premultiplication, so its texture must be premultiplied, while Plain
// takes either kind. At half size a sprite steps 2 texels a pixel, and log2(2) - 0.5 gives mip
// level 0.5. BlobShadow multiplies what is there, so it returns white where nothing should change:
// at `vertexRed` 0 or in full fog. Plain must stay in the table, because it stands in for forms
// that other shaders lack.
const std::array shaders{
    Shader{
        .name = "World", .queue = queues::opaque, .supportsSkinning = true, .readInputs = ReadWorld, .fragmentCode = R"(
vec4 FragmentColor() { return WithFog(Lit(texture(mainTexture, materialUv)) * color.rgb); }
)"},
    // For things that could come between the camera and the runner. They dissolve as they approach, pixel by pixel.
    Shader{.name = "Overhead", .queue = queues::opaque, .readInputs = ReadOverhead, .fragmentCode = R"(
vec4 FragmentColor() {
  if (eyeDistance < mix(values2.y, values2.x, Noise(gl_FragCoord.xy))) discard;
  return WithFog(Lit(texture(mainTexture, materialUv)) * color.rgb);
}
)"},
    Shader{.name = "Figure",
           .queue = queues::figure,
           .supportsSkinning = true,
           .readInputs = ReadFigure,
           .fragmentCode = R"(
vec4 FragmentColor() {
  vec3 surface = Lit(texture(mainTexture, materialUv)) * color.rgb * values2.x;
  surface = mix(vec3(dot(surface, vec3(0.3, 0.59, 0.11))), surface, values2.y) * values2.z;
  return WithFog(surface);
}
)"},
    Shader{.name = "Glow",
           .blend = Shader::Blend::Premultiplied,
           .queue = queues::transparent + 100,
           .supportsSkinning = true,
           .readInputs = ReadGlow,
           .fragmentCode = R"(
vec4 FragmentColor() {
  float strength = vertexRed * color.a * (1.0 - smoothstep(0.5, 1.0, eyeDistance * values2.x)) * (1.0 - Fog());
  return vec4(texture(mainTexture, materialUv).rgb * color.rgb * strength, 0.0);
}
)"},
    Shader{.name = "Plain",
           .blend = Shader::Blend::Premultiplied,
           .queue = queues::transparent,
           .backToFront = true,
           .supportsSkinning = true,
           .readInputs = ReadWorld,
           .fragmentCode = R"(
vec4 FragmentColor() {
  vec4 surface = SampleMainTexture(materialUv) * color * vertexTint;
  return vec4(mix(surface.rgb, Sky(), Fog()) * surface.a, surface.a);
}
)"},
    // Like Plain, but only for sprites. It draws every pixel of the interface, so it does hardly more than it must.
    Shader{.name = "Sprite",
           .blend = Shader::Blend::Premultiplied,
           .queue = queues::transparent,
           .backToFront = true,
           .readInputs = ReadWorld,
           .fragmentCode = R"(
vec4 FragmentColor() {
  vec2 size = vec2(textureSize(mainTexture, 0));
  // Slices that are stretched or squeezed in one direction stay as sharp as their neighbours.
  float lod = log2(max(min(length(dFdx(materialUv) * size), length(dFdy(materialUv) * size)), 0.001)) - 0.5;
  vec4 tint = color * vertexTint;
  return textureLod(mainTexture, materialUv, lod) * vec4(tint.rgb * tint.a, tint.a);
}
)"},
    Shader{.name = "Particle",
           .blend = Shader::Blend::Premultiplied,
           .queue = queues::transparent,
           .backToFront = true,
           .readInputs = ReadParticle,
           .fragmentCode = R"(
vec4 FragmentColor() {
  vec4 surface = SampleMainTexture(materialUv) * color * vertexTint;
  float haze = Fog();
  return vec4(mix(surface.rgb, Sky() * (1.0 - values2.x), haze) * surface.a, surface.a * (1.0 - values2.x));
}
)"},
    // A slanted band of light that moves across a sprite. `values` is the sprite's area in its atlas. `color` is only
    // for sprites whose middle is stretched: where the middle begins and ends in the drawing, and which fraction of the
    // width the stretching has added. `values2.z` is width / height. Derivatives can't replace it: they jump where two
    // slices meet, which would show as a line.
    Shader{.name = "Flow",
           .blend = Shader::Blend::Premultiplied,
           .queue = queues::transparent,
           .backToFront = true,
           .readInputs = ReadFlow,
           .fragmentCode = R"(
vec4 FragmentColor() {
  vec4 surface = SampleMainTexture(uv) * vertexTint;
  vec2 spriteUv = (vec2(uv.x, 1.0 - uv.y) - values.zw) / values.xy;
  float inMiddle = (spriteUv.x - color.x) / max(color.y - color.x, 1e-6);
  float across = mix(spriteUv.x, clamp(inMiddle, 0.0, 1.0), color.z);
  float fromBand = (across - values2.x) * values2.z + (spriteUv.y - 0.5) * 0.3;
  float band = values2.y * (1.0 - smoothstep(0.0, 0.3, abs(fromBand)));
  return vec4((surface.rgb + band * 0.6) * surface.a, surface.a);
}
)"},
    Shader{.name = "TwoColor",
           .blend = Shader::Blend::Premultiplied,
           .queue = queues::transparent,
           .backToFront = true,
           .readInputs = ReadTwoColor,
           .fragmentCode = R"(
vec4 FragmentColor() {
  vec4 surface = mix(color, values, smoothstep(0.0, max(values2.x, 0.001), distance(uv, vec2(0.5)))) * vertexTint;
  surface.a *= texture(mainTexture, uv).a;
  return vec4(surface.rgb * surface.a, surface.a);
}
)"},
    Shader{.name = "Silhouette",
           .queue = queues::horizon,
           .placement = Shader::Placement::Straight,
           .readInputs = ReadWorld,
           .fragmentCode = R"(
vec4 FragmentColor() { return vec4(mix(haze.rgb, texture(mainTexture, materialUv).rgb * haze.a, vertexRed), 1.0); }
)"},
    Shader{.name = "BlobShadow",
           .blend = Shader::Blend::Multiply,
           .queue = queues::shadow,
           .supportsSkinning = true,
           .placement = Shader::Placement::Ground,
           .readInputs = ReadWorld,
           .fragmentCode = R"(
vec4 FragmentColor() { return vec4(mix(vec3(1.0), Ramp(0.48), vertexRed * (1.0 - Fog())), 1.0); }
)"},
};

}  // namespace

std::span<const Shader> Shader::All() { return shaders; }

// Compares the whole name, case included, and returns null for an unknown one. The pointer leads
// into the constant table, so callers don't own it.
const Shader* Shader::Find(std::string_view name) {
  const auto found =
      std::find_if(shaders.begin(), shaders.end(), [&](const Shader& shader) { return shader.name == name; });
  return found == shaders.end() ? nullptr : &*found;
}

}  // namespace play
