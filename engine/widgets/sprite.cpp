#include "engine/widgets/sprite.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/widgets/widget_shape.h"

namespace play {

const SpriteInfo* Sprite::info() const { return SpriteInfo::Find(sprite); }

void Sprite::FitToSprite(float ratio) {
  if (const SpriteInfo* known = info())
    SetSize({RoundHalfEven(known->size.x * ratio), RoundHalfEven(known->size.y * ratio)});
}

glm::ivec2 Sprite::NaturalSize(glm::ivec2 written) const {
  const SpriteInfo* known = info();
  if (!known) return written;
  const glm::ivec2 natural(RoundHalfEven(known->size.x), RoundHalfEven(known->size.y));
  return {written.x > 0 ? written.x : natural.x, written.y > 0 ? written.y : natural.y};
}

glm::ivec2 Sprite::Shaped(glm::ivec2 extent) const {
  const SpriteInfo* known = aspect == Aspect::Free ? nullptr : info();
  if (!known || known->size.x <= 0 || known->size.y <= 0) return extent;
  if (aspect == Aspect::ByWidth)
    return {extent.x, RoundHalfEven(static_cast<float>(extent.x) * known->size.y / known->size.x)};
  return {RoundHalfEven(static_cast<float>(extent.y) * known->size.x / known->size.y), extent.y};
}

float Sprite::SetPressed(bool pressed) {
  pressed_ = pressed;
  if (!pressed) return 0;
  const SpriteInfo *up = info(), *down = SpriteInfo::Find(sprite + "_down");
  return up && down ? down->borders.y - up->borders.y : 0;  // the top border ends where the button's face begins
}

bool Sprite::Notice() {
  if (!std::isfinite(fillAmount)) fillAmount = std::get<1>(seen_);
  const bool changed = Noticed(seen_, std::tie(sprite, fillAmount, fillFrom, aspect, length_, pressed_));
  return Widget::Notice() || changed;
}

// ---- quads

namespace {

/// A rectangle of the widget, and the part of the atlas page that it shows.
struct Part {
  Rectangle place;  // units
  glm::vec4 paint;  // left, top, right, bottom in the page
};

/// Cuts the part down to what is within a rectangle. Returns false if nothing is left.
bool CutTo(Part& part, const Rectangle& within) {
  const Rectangle cut = part.place.Cut(within);
  if (cut.empty()) return false;
  const glm::vec2 size = part.place.size();
  const glm::vec2 from = (cut.low - part.place.low) / size, to = (cut.high - part.place.low) / size;
  const glm::vec4 paint = part.paint;
  part = {cut,
          {glm::mix(paint.x, paint.z, from.x), glm::mix(paint.w, paint.y, to.y), glm::mix(paint.x, paint.z, to.x),
           glm::mix(paint.w, paint.y, from.y)}};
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
void AddClock(WidgetShape& shape, const Asset<Material>& material, const Part& part, const Rectangle& whole,
              float amount, bool clockwise, const glm::u8vec4& color) {
  const glm::vec2 middle = whole.center(), half = whole.size() * 0.5f;
  const auto vertex = [&](const glm::vec2& place) {
    const glm::vec2 held = glm::clamp(place, part.place.low, part.place.high);  // the page doesn't contain the margins
    const glm::vec2 share = (held - part.place.low) / part.place.size();
    return FlatVertex{
        held, {glm::mix(part.paint.x, part.paint.z, share.x), glm::mix(part.paint.w, part.paint.y, share.y)}, color};
  };
  const auto edge = [&](float turn) {  // `turn`: 0..1, beginning at the top
    const float angle = turn * 6.2831853f;
    const glm::vec2 way{clockwise ? std::sin(angle) : -std::sin(angle), std::cos(angle)};
    return middle + way / std::max(std::abs(way.x), std::abs(way.y)) * half;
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
  const SpriteInfo* known = down ? down : info();
  if (!known || !known->texture()) return;
  const bool clock = fillFrom == FillFrom::Clockwise || fillFrom == FillFrom::Counterclockwise;
  const bool sliced = known->sliced() && !clock;
  const float shown =
      glm::clamp(fillAmount, 0.0f, 1.0f) * (sliced ? 1 : length_);  // without slices, shortening only cuts it
  Rectangle whole = rectangle();
  if (whole.empty() || shown <= 0 || length_ <= 0) return;
  const glm::vec4 tone(glm::vec3(color), 1);
  const glm::vec2 page(known->pageSize());
  const glm::vec4 place(known->place);

  // The size without the transparent margins, which the page doesn't contain.
  const glm::vec2 drawn =
      known->size - glm::vec2(known->margins.x + known->margins.z, known->margins.y + known->margins.w);
  const glm::vec2 perUnit = glm::vec2(place.z, place.w) / drawn;  // pixels of the page
  const Rectangle visible = clock ? whole : Filled(whole, fillFrom, shown);

  if (!sliced) {
    const glm::vec2 stretched = whole.size() / known->size;
    const Rectangle inner{whole.low + glm::vec2(known->margins.x, known->margins.w) * stretched,
                          whole.high - glm::vec2(known->margins.z, known->margins.y) * stretched};
    Part part{inner, {place.x / page.x, place.y / page.y, (place.x + place.z) / page.x, (place.y + place.w) / page.y}};
    if (clock) AddClock(shape, known->material(), part, whole, shown, fillFrom == FillFrom::Clockwise, Tone(tone));
    else if (CutTo(part, visible)) shape.Add(known->material(), part.place, part.paint, tone);
    return;
  }

  // Nine slices. In a shortened sprite, the two ends move together. In a widget that is smaller than its borders, all
  // borders shrink by the same factor.
  const glm::vec4 borders = glm::max(known->borders, known->margins);  // left, top, right, bottom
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
      {known->margins.x * shrunk.x, borders.x * shrunk.x, room.x - borders.z * shrunk.x,
       room.x - known->margins.z * shrunk.x},
      {known->margins.x, borders.x, known->size.x - borders.z, known->size.x - known->margins.z}};
  const float up[2][4] = {{known->margins.w * shrunk.y, borders.w * shrunk.y, room.y - borders.y * shrunk.y,
                           room.y - known->margins.y * shrunk.y},
                          {known->margins.w, borders.w, known->size.y - borders.y, known->size.y - known->margins.y}};
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) {
      Part part{{whole.low + glm::vec2(across[0][column], up[0][row]),
                 whole.low + glm::vec2(across[0][column + 1], up[0][row + 1])},
                {}};
      const auto paintX = [&](float x) { return (place.x + (x - known->margins.x) * perUnit.x) / page.x; };
      const auto paintY = [&](float y) { return (place.y + place.w - (y - known->margins.w) * perUnit.y) / page.y; };
      part.paint = {paintX(across[1][column]), paintY(up[1][row + 1]), paintX(across[1][column + 1]),
                    paintY(up[1][row])};
      if (!part.place.empty() && CutTo(part, visible)) shape.Add(known->material(), part.place, part.paint, tone);
    }
}

DEFINE(Sprite)

}  // namespace play
