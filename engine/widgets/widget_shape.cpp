#include "engine/widgets/widget_shape.h"

#include <glm/common.hpp>

#include "engine/draw/texture.h"

namespace play {

void WidgetShape::Clear() {
  corners.clear();
  runs.clear();
  bounds = {};
  shelves.clear();
  epoch = 0;
}

void WidgetShape::Add(const Asset<Material>& material, const FlatVertex& one, const FlatVertex& two,
                      const FlatVertex& three, const FlatVertex& four) {
  if (runs.empty() || !(runs.back().material == material)) runs.push_back({material, 0});
  const Rectangle quad{glm::min(glm::min(one.place, two.place), glm::min(three.place, four.place)),
                       glm::max(glm::max(one.place, two.place), glm::max(three.place, four.place))};
  if (corners.empty()) bounds = quad;
  else bounds = {glm::min(bounds.low, quad.low), glm::max(bounds.high, quad.high)};
  corners.insert(corners.end(), {one, two, three, four});
  runs.back().end = static_cast<int>(corners.size());
}

void WidgetShape::Add(const Asset<Material>& material, const Rectangle& place, const glm::vec4& paint,
                      const glm::vec4& color) {
  const glm::u8vec4 bytes = Tone(color);
  Add(material, {place.low, {paint.x, paint.w}, bytes}, {{place.low.x, place.high.y}, {paint.x, paint.y}, bytes},
      {place.high, {paint.z, paint.y}, bytes}, {{place.high.x, place.low.y}, {paint.z, paint.w}, bytes});
}

glm::u8vec4 Tone(const glm::vec4& color) { return glm::u8vec4(glm::clamp(color, 0.0f, 1.0f) * 255.0f + 0.5f); }

Asset<Material> MaterialOf(const Asset<Texture>& texture, bool premultiplied) {
  static const int picture = ShaderValue("_MainTex");
  auto material = std::make_shared<Material>(premultiplied ? "Sprite" : "Plain");
  material->SetTexture(picture, texture);
  return material;
}

}  // namespace play
