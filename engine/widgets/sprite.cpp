#include "engine/widgets/sprite.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/widgets/widget_shape.h"

namespace play {

const SpriteInfo* Sprite::info() const { return SpriteInfo::Find(sprite); }

void Sprite::FitToSprite(float ratio) {
  if (const SpriteInfo* source = info())
    SetSize({RoundHalfEven(source->size.x * ratio), RoundHalfEven(source->size.y * ratio)});
}

glm::ivec2 Sprite::SizeOrNatural(glm::ivec2 requested) const {
  const SpriteInfo* source = info();
  if (!source) return requested;
  const glm::ivec2 natural(RoundHalfEven(source->size.x), RoundHalfEven(source->size.y));
  return {requested.x > 0 ? requested.x : natural.x, requested.y > 0 ? requested.y : natural.y};
}

glm::ivec2 Sprite::ApplyAspect(glm::ivec2 extent) const {
  const SpriteInfo* source = aspect == Aspect::Free ? nullptr : info();
  if (!source || source->size.x <= 0 || source->size.y <= 0) return extent;
  if (aspect == Aspect::ByWidth)
    return {extent.x, RoundHalfEven(static_cast<float>(extent.x) * source->size.y / source->size.x)};
  return {RoundHalfEven(static_cast<float>(extent.y) * source->size.x / source->size.y), extent.y};
}

float Sprite::pressDepth() const {
  const SpriteInfo *up = info(), *down = SpriteInfo::Find(sprite + "_down");
  return up && down ? down->borders.y - up->borders.y : 0;  // the top border ends where the button's face begins
}

bool Sprite::CheckForChanges() {
  if (!std::isfinite(fillAmount)) fillAmount = std::get<1>(lastFields_);
  const bool changed = StoreIfChanged(lastFields_, std::tie(sprite, fillAmount, fillFrom, aspect, length_, pressed_));
  return Widget::CheckForChanges() || changed;
}

// ---- quads

namespace {

/// A rectangle of the widget, and the part of the atlas page that it shows.
struct SpriteQuad {
  Rectangle area;  // units
  glm::vec4 uv;    // left, top, right, bottom in the page
};

/// Clips the quad to a rectangle. Returns false if nothing is left.
bool ClipTo(SpriteQuad& quad, const Rectangle& within) {
  const Rectangle clipped = quad.area.Intersection(within);
  if (clipped.empty()) return false;
  const glm::vec2 size = quad.area.size();
  const glm::vec2 from = (clipped.low - quad.area.low) / size, to = (clipped.high - quad.area.low) / size;
  const glm::vec4 uv = quad.uv;
  quad = {clipped,
          {glm::mix(uv.x, uv.z, from.x), glm::mix(uv.w, uv.y, to.y), glm::mix(uv.x, uv.z, to.x),
           glm::mix(uv.w, uv.y, from.y)}};
  return true;
}

/// Returns the part of a rectangle that begins at one of its sides and has the fraction `amount` of its size.
Rectangle FilledPart(Rectangle bounds, FillFrom from, float amount) {
  const glm::vec2 size = bounds.size() * amount;
  switch (from) {
    case FillFrom::Left: bounds.high.x = bounds.low.x + size.x; break;
    case FillFrom::Right: bounds.low.x = bounds.high.x - size.x; break;
    case FillFrom::Bottom: bounds.high.y = bounds.low.y + size.y; break;
    case FillFrom::Top: bounds.low.y = bounds.high.y - size.y; break;
    default: break;
  }
  return bounds;
}

/// Adds a slice of a clock's face that begins at the top: a quad between the middle and the edge for each quarter.
void AddRadialFill(WidgetShape& shape, const Asset<Material>& material, const SpriteQuad& quad, const Rectangle& bounds,
                   float amount, bool clockwise, const glm::u8vec4& color) {
  const glm::vec2 middle = bounds.center(), half = bounds.size() * 0.5f;
  const auto vertex = [&](const glm::vec2& position) {
    const glm::vec2 clamped =
        glm::clamp(position, quad.area.low, quad.area.high);  // the page doesn't contain the margins
    const glm::vec2 fraction = (clamped - quad.area.low) / quad.area.size();
    return QuadVertex{
        clamped, {glm::mix(quad.uv.x, quad.uv.z, fraction.x), glm::mix(quad.uv.w, quad.uv.y, fraction.y)}, color};
  };
  const auto edge = [&](float fraction) {  // `fraction`: 0..1, beginning at the top
    const float angle = fraction * 6.2831853f;
    const glm::vec2 direction{clockwise ? std::sin(angle) : -std::sin(angle), std::cos(angle)};
    return middle + direction / std::max(std::abs(direction.x), std::abs(direction.y)) * half;
  };
  for (int eighth = 0; eighth < 8; eighth += 2) {
    const float from = static_cast<float>(eighth) / 8, to = std::min(from + 0.25f, amount);
    if (to <= from) break;
    shape.Add(material, vertex(middle), vertex(edge(from)), vertex(edge(std::min(from + 0.125f, to))),
              vertex(edge(to)));
  }
}

}  // namespace

void Sprite::Build(WidgetShape& shape) {
  const SpriteInfo* down = pressed_ ? SpriteInfo::Find(sprite + "_down") : nullptr;
  const SpriteInfo* source = down ? down : info();
  if (!source || !source->texture()) return;
  const bool radial = fillFrom == FillFrom::Clockwise || fillFrom == FillFrom::Counterclockwise;
  const bool sliced = source->sliced() && !radial;
  const float shown = glm::clamp(fillAmount, 0.0f, 1.0f) *
                      (sliced ? 1 : length_);  // without slices, a shortened sprite is only clipped
  Rectangle bounds = rectangle();
  if (bounds.empty() || shown <= 0 || length_ <= 0) return;
  const glm::vec4 opaqueColor(glm::vec3(color), 1);
  const glm::vec2 page(source->pageSize());
  const glm::vec4 pageArea(source->pageArea);

  // The page doesn't contain the transparent margins.
  const glm::vec2 trimmedSize =
      source->size - glm::vec2(source->margins.x + source->margins.z, source->margins.y + source->margins.w);
  const glm::vec2 pixelsPerUnit = glm::vec2(pageArea.z, pageArea.w) / trimmedSize;
  const Rectangle visible = radial ? bounds : FilledPart(bounds, fillFrom, shown);

  if (!sliced) {
    const glm::vec2 stretched = bounds.size() / source->size;
    const Rectangle inner{bounds.low + glm::vec2(source->margins.x, source->margins.w) * stretched,
                          bounds.high - glm::vec2(source->margins.z, source->margins.y) * stretched};
    SpriteQuad quad{inner,
                    {pageArea.x / page.x, pageArea.y / page.y, (pageArea.x + pageArea.z) / page.x,
                     (pageArea.y + pageArea.w) / page.y}};
    if (radial)
      AddRadialFill(shape, source->material(), quad, bounds, shown, fillFrom == FillFrom::Clockwise,
                    PackColor(opaqueColor));
    else if (ClipTo(quad, visible)) shape.Add(source->material(), quad.area, quad.uv, opaqueColor);
    return;
  }

  // Nine slices. In a shortened sprite, the two ends move together. In a widget that is smaller than its borders, all
  // borders shrink by the same factor.
  const glm::vec4 borders = glm::max(source->borders, source->margins);  // left, top, right, bottom
  const bool vertical = fillFrom == FillFrom::Bottom || fillFrom == FillFrom::Top;
  const glm::vec2 ends(borders.x + borders.z, borders.y + borders.w);
  if (length_ < 1) {
    const float minLength = vertical ? std::min(ends.y, bounds.size().y) / bounds.size().y
                                     : std::min(ends.x, bounds.size().x) / bounds.size().x;
    bounds = FilledPart(bounds, fillFrom, std::max(length_, minLength));
  }
  const glm::vec2 available = bounds.size();
  const glm::vec2 borderScales = available / glm::max(ends, glm::vec2(0.001f));
  const glm::vec2 borderScale(std::min({borderScales.x, borderScales.y, 1.0f}));  // round corners stay round
  // The lines of the grid of slices, first in the widget and then in the sprite, counted from the left and the bottom.
  const float columnEdges[2][4] = {
      {source->margins.x * borderScale.x, borders.x * borderScale.x, available.x - borders.z * borderScale.x,
       available.x - source->margins.z * borderScale.x},
      {source->margins.x, borders.x, source->size.x - borders.z, source->size.x - source->margins.z}};
  const float rowEdges[2][4] = {
      {source->margins.w * borderScale.y, borders.w * borderScale.y, available.y - borders.y * borderScale.y,
       available.y - source->margins.y * borderScale.y},
      {source->margins.w, borders.w, source->size.y - borders.y, source->size.y - source->margins.y}};
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) {
      SpriteQuad quad{{bounds.low + glm::vec2(columnEdges[0][column], rowEdges[0][row]),
                       bounds.low + glm::vec2(columnEdges[0][column + 1], rowEdges[0][row + 1])},
                      {}};
      const auto u = [&](float x) { return (pageArea.x + (x - source->margins.x) * pixelsPerUnit.x) / page.x; };
      const auto v = [&](float y) {
        return (pageArea.y + pageArea.w - (y - source->margins.w) * pixelsPerUnit.y) / page.y;
      };
      quad.uv = {u(columnEdges[1][column]), v(rowEdges[1][row + 1]), u(columnEdges[1][column + 1]),
                 v(rowEdges[1][row])};
      if (!quad.area.empty() && ClipTo(quad, visible)) shape.Add(source->material(), quad.area, quad.uv, opaqueColor);
    }
}

DEFINE(Sprite)

}  // namespace play
