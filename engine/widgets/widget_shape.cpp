/*
 * Collects a widget's quads and makes the materials for them. Add appends four vertices, grows the
 * bounds and extends the last run; Clear empties the lists before the widget is built again.
 */
#include "engine/widgets/widget_shape.h"

#include <glm/common.hpp>

#include "engine/draw/texture.h"

namespace play {

void WidgetShape::Clear() {
  vertices.clear();
  runs.clear();
  bounds = {};
  shelves.clear();
  epoch = 0;
}

void WidgetShape::Add(const Asset<Material>& material, const QuadVertex& one, const QuadVertex& two,
                      const QuadVertex& three, const QuadVertex& four) {
  // Two quads of one material and then one of another give two runs, ending at 8 and 12.
  if (runs.empty() || !(runs.back().material == material)) runs.push_back({material, 0});
  const Rectangle quad{glm::min(glm::min(one.position, two.position), glm::min(three.position, four.position)),
                       glm::max(glm::max(one.position, two.position), glm::max(three.position, four.position))};
  if (vertices.empty()) bounds = quad;
  else bounds = {glm::min(bounds.low, quad.low), glm::max(bounds.high, quad.high)};
  vertices.insert(vertices.end(), {one, two, three, four});
  runs.back().end = static_cast<int>(vertices.size());
}

void WidgetShape::Add(const Asset<Material>& material, const Rectangle& rectangle, const glm::vec4& uv,
                      const glm::vec4& color) {
  const glm::u8vec4 bytes = PackColor(color);
  // y points up and `uv` is left, top, right, bottom, so the lower corners take uv.w.
  Add(material, {rectangle.low, {uv.x, uv.w}, bytes}, {{rectangle.low.x, rectangle.high.y}, {uv.x, uv.y}, bytes},
      {rectangle.high, {uv.z, uv.y}, bytes}, {{rectangle.high.x, rectangle.low.y}, {uv.z, uv.w}, bytes});
}

// The conversion to bytes cuts off fractions, so 0.5 is added to round: 0.5 becomes 127.5, then
// 128.
glm::u8vec4 PackColor(const glm::vec4& color) { return glm::u8vec4(glm::clamp(color, 0.0f, 1.0f) * 255.0f + 0.5f); }

Asset<Material> MakeMaterial(const Asset<Texture>& texture, bool premultiplied) {
  static const int mainTexture = ShaderValueId("_MainTex");
  auto material = std::make_shared<Material>(premultiplied ? "Sprite" : "Plain");
  material->SetTexture(mainTexture, texture);
  return material;
}

}  // namespace play
