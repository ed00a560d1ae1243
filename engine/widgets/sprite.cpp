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

glm::ivec2 Sprite::NaturalSize(glm::ivec2 written) const {
  const SpriteInfo* source = info();
  if (!source) return written;
  const glm::ivec2 natural(RoundHalfEven(source->size.x), RoundHalfEven(source->size.y));
  return {written.x > 0 ? written.x : natural.x, written.y > 0 ? written.y : natural.y};
}

glm::ivec2 Sprite::ApplyAspect(glm::ivec2 extent) const {
  const SpriteInfo* source = aspect == Aspect::Free ? nullptr : info();
  if (!source || source->size.x <= 0 || source->size.y <= 0) return extent;
  if (aspect == Aspect::ByWidth)
    return {extent.x, RoundHalfEven(static_cast<float>(extent.x) * source->size.y / source->size.x)};
  return {RoundHalfEven(static_cast<float>(extent.y) * source->size.x / source->size.y), extent.y};
}

float Sprite::SetPressed(bool pressed) {
  pressed_ = pressed;
  if (!pressed) return 0;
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

/// Cuts the part down to what is within a rectangle. Returns false if nothing is left.
bool ClipTo(SpriteQuad& quad, const Rectangle& within) {
  const Rectangle cut = quad.area.Intersection(within);
  if (cut.empty()) return false;
  const glm::vec2 size = quad.area.size();
  const glm::vec2 from = (cut.low - quad.area.low) / size, to = (cut.high - quad.area.low) / size;
  const glm::vec4 uv = quad.uv;
  quad = {cut,
          {glm::mix(uv.x, uv.z, from.x), glm::mix(uv.w, uv.y, to.y), glm::mix(uv.x, uv.z, to.x),
           glm::mix(uv.w, uv.y, from.y)}};
  return true;
}

/// The share `amount` of a rectangle, counted from one of its sides.
Rectangle Filled(Rectangle whole, FillFrom from, float amount) {
  const glm::vec2 size = whole.size() * amount;
  switch (from) {
    case FillFrom::Left: whole.high.x = whole.low.x + size.x; break;
    case FillFrom::Right: whole.low.x = whole.high.x - size.x; break;
    case FillFrom::Bottom: whole.high.y = whole.low.y + size.y; break;
    case FillFrom::Top: whole.low.y = whole.high.y - size.y; break;
    default: break;
  }
  return whole;
}

/// Adds a slice of a clock's face that begins at the top: a quad between the middle and the edge for each quarter.
void AddRadialFill(WidgetShape& shape, const Asset<Material>& material, const SpriteQuad& part, const Rectangle& whole,
                   float amount, bool clockwise, const glm::u8vec4& color) {
  const glm::vec2 middle = whole.center(), half = whole.size() * 0.5f;
  const auto vertex = [&](const glm::vec2& position) {
    const glm::vec2 held = glm::clamp(position, part.area.low, part.area.high);  // the page doesn't contain the margins
    const glm::vec2 share = (held - part.area.low) / part.area.size();
    return QuadVertex{held, {glm::mix(part.uv.x, part.uv.z, share.x), glm::mix(part.uv.w, part.uv.y, share.y)}, color};
  };
  const auto edge = [&](float turn) {  // `turn`: 0..1, beginning at the top
    const float angle = turn * 6.2831853f;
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
  const float shown =
      glm::clamp(fillAmount, 0.0f, 1.0f) * (sliced ? 1 : length_);  // without slices, shortening only cuts it
  Rectangle whole = rectangle();
  if (whole.empty() || shown <= 0 || length_ <= 0) return;
  const glm::vec4 tone(glm::vec3(color), 1);
  const glm::vec2 page(source->pageSize());
  const glm::vec4 pageArea(source->pageArea);

  // The size without the transparent margins, which the page doesn't contain.
  const glm::vec2 drawn =
      source->size - glm::vec2(source->margins.x + source->margins.z, source->margins.y + source->margins.w);
  const glm::vec2 perUnit = glm::vec2(pageArea.z, pageArea.w) / drawn;  // pixels of the page
  const Rectangle visible = radial ? whole : Filled(whole, fillFrom, shown);

  if (!sliced) {
    const glm::vec2 stretched = whole.size() / source->size;
    const Rectangle inner{whole.low + glm::vec2(source->margins.x, source->margins.w) * stretched,
                          whole.high - glm::vec2(source->margins.z, source->margins.y) * stretched};
    SpriteQuad quad{inner,
                    {pageArea.x / page.x, pageArea.y / page.y, (pageArea.x + pageArea.z) / page.x,
                     (pageArea.y + pageArea.w) / page.y}};
    if (radial)
      AddRadialFill(shape, source->material(), quad, whole, shown, fillFrom == FillFrom::Clockwise, PackColor(tone));
    else if (ClipTo(quad, visible)) shape.Add(source->material(), quad.area, quad.uv, tone);
    return;
  }

  // Nine slices. In a shortened sprite, the two ends move together. In a widget that is smaller than its borders, all
  // borders shrink by the same factor.
  const glm::vec4 borders = glm::max(source->borders, source->margins);  // left, top, right, bottom
  const bool upright = fillFrom == FillFrom::Bottom || fillFrom == FillFrom::Top;
  const glm::vec2 ends(borders.x + borders.z, borders.y + borders.w);
  if (length_ < 1) {
    const float least =
        upright ? std::min(ends.y, whole.size().y) / whole.size().y : std::min(ends.x, whole.size().x) / whole.size().x;
    whole = Filled(whole, fillFrom, std::max(length_, least));
  }
  const glm::vec2 room = whole.size();
  const glm::vec2 fitting = room / glm::max(ends, glm::vec2(0.001f));
  const glm::vec2 shrunk(std::min({fitting.x, fitting.y, 1.0f}));  // round corners stay round
  // The lines of the grid of slices, first in the widget and then in the sprite, counted from the left and the bottom.
  const float across[2][4] = {
      {source->margins.x * shrunk.x, borders.x * shrunk.x, room.x - borders.z * shrunk.x,
       room.x - source->margins.z * shrunk.x},
      {source->margins.x, borders.x, source->size.x - borders.z, source->size.x - source->margins.z}};
  const float up[2][4] = {
      {source->margins.w * shrunk.y, borders.w * shrunk.y, room.y - borders.y * shrunk.y,
       room.y - source->margins.y * shrunk.y},
      {source->margins.w, borders.w, source->size.y - borders.y, source->size.y - source->margins.y}};
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) {
      SpriteQuad quad{{whole.low + glm::vec2(across[0][column], up[0][row]),
                       whole.low + glm::vec2(across[0][column + 1], up[0][row + 1])},
                      {}};
      const auto u = [&](float x) { return (pageArea.x + (x - source->margins.x) * perUnit.x) / page.x; };
      const auto v = [&](float y) { return (pageArea.y + pageArea.w - (y - source->margins.w) * perUnit.y) / page.y; };
      quad.uv = {u(across[1][column]), v(up[1][row + 1]), u(across[1][column + 1]), v(up[1][row])};
      if (!quad.area.empty() && ClipTo(quad, visible)) shape.Add(source->material(), quad.area, quad.uv, tone);
    }
}

DEFINE(Sprite)

}  // namespace play
