#include "engine/draw/shader.h"

#include <algorithm>
#include <array>

#include "engine/draw/material.h"

namespace play {

// ---- What all shaders share

const char* const shading::shared = R"(
layout(std140) uniform Shared {
  mat4 projection;      // from positions relative to the camera to the picture
  vec4 bend;            // to the side, up, the distance at which it begins
  vec4 ahead;           // the horizontal direction ahead
  vec4 aside;
  vec4 sun;
  vec4 crease;
  vec4 fog;             // the distance at which it begins, 1 / its depth
  vec4 sky;             // height of a pixel -> share of the sky's gradient: factor, shift
  vec4 haze;            // colour of the silhouettes at their foot; alpha: a factor for their texture
  vec4 shade;           // the colour of flattened shadows
  vec4 shadeWay;        // their direction towards the light, and their height
};
/// From 0 to 1, and very different for neighbouring pixels.
float Noise(vec2 pixel) { return fract(52.9829189 * fract(dot(pixel, vec2(0.06711056, 0.00583715)))); }
)";

const char* const shading::corners = R"(
layout(location = 0) in vec3 place;
layout(location = 1) in vec4 normal;
layout(location = 2) in vec2 paintPlace;
layout(location = 3) in vec4 cornerColor;
layout(location = 4) in vec4 rowX;
layout(location = 5) in vec4 rowY;
layout(location = 6) in vec4 rowZ;
layout(location = 7) in vec4 inColor;
layout(location = 8) in vec4 inValues;
layout(location = 9) in vec4 inMore;
#ifdef SKIN
layout(location = 10) in uvec4 bones;
layout(location = 11) in vec4 weights;
layout(std140) uniform Bones { vec4 boneRows[225]; };
#endif

out vec2 paint;
out vec2 placed;                                   // `paint` with the material's scale and offset
out vec4 tone;
out float open;                                    // the red of `tone`: 0 where the baked occlusion is strongest
out float facing;
out float far;
out float inFog;                                   // 0 where fog begins, 1 where it hides everything
flat out vec4 color;
flat out vec4 values;
flat out vec4 more;

void main() {
  vec4 here = vec4(place, 1.0);
  vec3 way = normal.xyz;
#ifdef SKIN
  vec4 x = vec4(0.0), y = vec4(0.0), z = vec4(0.0);
  for (int i = 0; i < 4; ++i) {
    int row = int(bones[i]) * 3;
    x += boneRows[row] * weights[i];
    y += boneRows[row + 1] * weights[i];
    z += boneRows[row + 2] * weights[i];
  }
  here = vec4(dot(x, here), dot(y, here), dot(z, here), 1.0);
  way = vec3(dot(x.xyz, way), dot(y.xyz, way), dot(z.xyz, way));
#endif
  vec3 spot = vec3(dot(rowX, here), dot(rowY, here), dot(rowZ, here));
#ifdef FLATTENED
  spot -= shadeWay.xyz * (max(spot.y - shadeWay.w, 0.0) / shadeWay.y);
  spot.y = shadeWay.w;
#endif
  far = length(spot);
  inFog = (far - fog.x) * fog.y;
#ifndef STRAIGHT
  float bent = max(dot(spot, ahead.xyz) - bend.z, 0.0) * 0.01;
  bent *= bent;
  spot += aside.xyz * (bend.x * bent) + vec3(0.0, bend.y * bent, 0.0);
#endif
  gl_Position = projection * vec4(spot, 1.0);
#ifdef ON_GROUND                                   // stays in its place, but isn't hidden by grass and rails
#ifdef SUNK
  const float lifted = -8.0;
#else
  const float lifted = 0.9;
#endif
  vec4 above = projection * vec4(spot * (1.0 - min(lifted / max(-spot.y, 1.0), 0.5)), 1.0);
  gl_Position.z = above.z / above.w * gl_Position.w;
#endif

  // An instance may be scaled unevenly, so normals are turned by the cofactors of its rows. If it is mirrored, these
  // point the wrong way, which `mirrored` corrects.
  vec3 turned = vec3(dot(cross(rowY.xyz, rowZ.xyz), way), dot(cross(rowZ.xyz, rowX.xyz), way), dot(cross(rowX.xyz, rowY.xyz), way));
  float mirrored = dot(cross(rowX.xyz, rowY.xyz), rowZ.xyz) < 0.0 ? -1.0 : 1.0;
  facing = dot(normalize(turned), sun.xyz) * mirrored * 0.5 + 0.5;
  paint = paintPlace;
  placed = paintPlace * inValues.xy + inValues.zw;
  tone = cornerColor;
  open = cornerColor.r;
  color = inColor;
  values = inValues;
  more = inMore;
}
)";

const char* const shading::pixels = R"(
uniform sampler2D picture, ramp, skyColors;
in vec2 paint;
in vec2 placed;
in vec4 tone;
in float open;
in float facing;
in float far;
in float inFog;
flat in vec4 color;
flat in vec4 values;
flat in vec4 more;
out vec4 pixel;

/// Pages of sprites have premultiplied colours; for them, `more.w` is 1.
vec4 Picture(vec2 place) {
  vec4 seen = texture(picture, place);
  return more.w > 0.5 ? vec4(seen.rgb / max(seen.a, 0.004), seen.a) : seen;
}

float Fog() { return smoothstep(0.0, 1.0, inFog); }
vec3 Sky() { return texture(skyColors, vec2(gl_FragCoord.y * sky.x + sky.y, 0.5)).rgb; }
vec3 Ramp(float share) { return texture(ramp, vec2(share, 0.5)).rgb; }

/// Sunlight from the ramp, darker where the baked occlusion is strong. Paint that glows has a low alpha, and hardly
/// depends on the light.
vec3 Lit(vec4 painted) {
  vec3 light = Ramp(facing) * mix(crease.rgb, vec3(1.0), open);
  return painted.rgb * mix(vec3(1.0), light, painted.a);
}
vec4 Solid(vec3 seen) { return vec4(mix(seen, Sky(), Fog()), 1.0); }
)";

const char* const shading::sky = R"(
uniform sampler2D skyColors;
out vec4 pixel;
void main() {
  // Noise in the rounding keeps the gradient from showing bands.
  pixel = texture(skyColors, vec2(gl_FragCoord.y * sky.x + sky.y, Noise(gl_FragCoord.xy)));
}
)";

const char* const shading::flatShadow = R"(
vec4 Look() {
  float strength = shade.a * (1.0 - Fog());
  return vec4(shade.rgb * strength, strength);
}
)";

const char* const shading::vignette = R"(
in vec4 tone;
out vec4 pixel;
void main() { pixel = vec4(vec3(0.24, 0.1, 0.28) * tone.a, tone.a); }
)";

// ---- The materials' shaders

namespace {

const int mainColor = ShaderValue("_MainColor");
const int mainTexture = ShaderValue("_MainTex");

glm::vec4 Place(const Material& material) {
  return {material.TextureScale(mainTexture), material.TextureOffset(mainTexture)};
}

void ReadWorld(const Material& material, ShaderInputs& inputs) {
  inputs.color = material.Color(mainColor);
  inputs.values = Place(material);
}

void ReadOverhead(const Material& material, ShaderInputs& inputs) {
  static const int from = ShaderValue("_DissolvesFrom"), to = ShaderValue("_DissolvesTo");
  ReadWorld(material, inputs);
  inputs.more = {material.Number(from), material.Number(to), 0, 0};
}

void ReadFigure(const Material& material, ShaderInputs& inputs) {
  static const int factor = ShaderValue("_Factor"), gray = ShaderValue("_Gray"), dark = ShaderValue("_CharColor");
  ReadWorld(material, inputs);
  inputs.more = {material.Number(factor), material.Number(gray), material.Number(dark), 0};
}

void ReadGlow(const Material& material, ShaderInputs& inputs) {
  static const int tint = ShaderValue("_TintColor"), blend = ShaderValue("_BlendColor"),
                   falloff = ShaderValue("_Falloff");
  inputs.color = material.Color(mainColor) * material.Color(tint) * material.Color(blend);
  inputs.values = Place(material);
  const float reach = material.Number(falloff);
  inputs.more.x = reach > 0 ? 1 / reach : 0;
}

void ReadParticle(const Material& material, ShaderInputs& inputs) {
  static const int added = ShaderValue("_Added");
  ReadWorld(material, inputs);
  inputs.more.x = material.Number(added);
}

void ReadFlow(const Material& material, ShaderInputs& inputs) {
  static const int offset = ShaderValue("_FlowLightOffset"), open = ShaderValue("_IsOpenFlowLight"),
                   width = ShaderValue("_WidthRate"), height = ShaderValue("_HeightRate"),
                   x = ShaderValue("_OffsetXRate"), y = ShaderValue("_OffsetYRate"),
                   middle = ShaderValue("_StretchedMiddle"), proportion = ShaderValue("_Proportion");
  inputs.color = material.Vector(middle);
  inputs.values = {material.Number(width), material.Number(height), material.Number(x), material.Number(y)};
  inputs.more = {material.Number(offset), material.Number(open), material.Number(proportion), 0};
}

void ReadTwoColor(const Material& material, ShaderInputs& inputs) {
  static const int one = ShaderValue("_Color1"), two = ShaderValue("_Color2"), radius = ShaderValue("_Radius");
  inputs.color = material.Color(one);
  inputs.values = material.Color(two);
  inputs.more.x = material.Number(radius);
}

const std::array shaders{
    Shader{"World", Shader::Blend::Solid, queues::solid, false, true, Shader::Stand::World, ReadWorld, R"(
vec4 Look() { return Solid(Lit(texture(picture, placed)) * color.rgb); }
)"},
    // For things that could come between the camera and the runner. They dissolve as they approach, pixel by pixel.
    Shader{"Overhead", Shader::Blend::Solid, queues::solid, false, false, Shader::Stand::World, ReadOverhead, R"(
vec4 Look() {
  if (far < mix(more.y, more.x, Noise(gl_FragCoord.xy))) discard;
  return Solid(Lit(texture(picture, placed)) * color.rgb);
}
)"},
    Shader{"Figure", Shader::Blend::Solid, queues::figure, false, true, Shader::Stand::World, ReadFigure, R"(
vec4 Look() {
  vec3 seen = Lit(texture(picture, placed)) * color.rgb * more.x;
  seen = mix(vec3(dot(seen, vec3(0.3, 0.59, 0.11))), seen, more.y) * more.z;
  return Solid(seen);
}
)"},
    Shader{"Glow", Shader::Blend::Cover, queues::blended + 100, false, true, Shader::Stand::World, ReadGlow, R"(
vec4 Look() {
  float strength = open * color.a * (1.0 - smoothstep(0.5, 1.0, far * more.x)) * (1.0 - Fog());
  return vec4(texture(picture, placed).rgb * color.rgb * strength, 0.0);
}
)"},
    Shader{"Plain", Shader::Blend::Cover, queues::blended, true, true, Shader::Stand::World, ReadWorld, R"(
vec4 Look() {
  vec4 seen = Picture(placed) * color * tone;
  return vec4(mix(seen.rgb, Sky(), Fog()) * seen.a, seen.a);
}
)"},
    // Like Plain, but for pages of sprites. It draws every pixel of the interface, so it does hardly more than it must.
    Shader{"Sprite", Shader::Blend::Cover, queues::blended, true, false, Shader::Stand::World, ReadWorld, R"(
vec4 Look() {
  vec2 size = vec2(textureSize(picture, 0));
  // Slices that are stretched or squeezed in one direction stay as sharp as their neighbours.
  float smaller = log2(max(min(length(dFdx(placed) * size), length(dFdy(placed) * size)), 0.001)) - 0.5;
  vec4 tint = color * tone;
  return textureLod(picture, placed, smaller) * vec4(tint.rgb * tint.a, tint.a);
}
)"},
    Shader{"Particle", Shader::Blend::Cover, queues::blended, true, false, Shader::Stand::World, ReadParticle, R"(
vec4 Look() {
  vec4 seen = Picture(placed) * color * tone;
  float haze = Fog();
  return vec4(mix(seen.rgb, Sky() * (1.0 - more.x), haze) * seen.a, seen.a * (1.0 - more.x));
}
)"},
    // A slanted band of light that moves across a sprite. `values` say which part of the atlas the sprite has. `color`
    // is only for sprites whose middle is stretched: where the middle begins and ends in the drawing, and which share
    // of the width the stretching has added. `more.z` is width / height. Derivatives can't replace it: they jump where
    // two slices meet, which would show as a line.
    Shader{"Flow", Shader::Blend::Cover, queues::blended, true, false, Shader::Stand::World, ReadFlow, R"(
vec4 Look() {
  vec4 seen = Picture(paint) * tone;
  vec2 own = (vec2(paint.x, 1.0 - paint.y) - values.zw) / values.xy;
  float middle = max(color.y - color.x, 1e-6), share = (own.x - color.x) / middle;
  float across = mix(own.x, clamp(share, 0.0, 1.0), color.z);
  float band = more.y * (1.0 - smoothstep(0.0, 0.3, abs((across - more.x) * more.z + (own.y - 0.5) * 0.3)));
  return vec4((seen.rgb + band * 0.6) * seen.a, seen.a);
}
)"},
    Shader{"TwoColor", Shader::Blend::Cover, queues::blended, true, false, Shader::Stand::World, ReadTwoColor, R"(
vec4 Look() {
  vec4 seen = mix(color, values, smoothstep(0.0, max(more.x, 0.001), distance(paint, vec2(0.5)))) * tone;
  seen.a *= texture(picture, paint).a;
  return vec4(seen.rgb * seen.a, seen.a);
}
)"},
    Shader{"Silhouette", Shader::Blend::Solid, queues::horizon, false, false, Shader::Stand::Straight, ReadWorld, R"(
vec4 Look() { return vec4(mix(haze.rgb, texture(picture, placed).rgb * haze.a, open), 1.0); }
)"},
    Shader{"BlobShadow", Shader::Blend::Multiply, queues::shadow, false, true, Shader::Stand::Ground, ReadWorld, R"(
vec4 Look() { return vec4(mix(vec3(1.0), Ramp(0.48), open * (1.0 - Fog())), 1.0); }
)"},
};

}  // namespace

std::span<const Shader> Shader::All() { return shaders; }

const Shader* Shader::Find(std::string_view name) {
  const auto found =
      std::find_if(shaders.begin(), shaders.end(), [&](const Shader& shader) { return shader.name == name; });
  return found == shaders.end() ? nullptr : &*found;
}

}  // namespace play
