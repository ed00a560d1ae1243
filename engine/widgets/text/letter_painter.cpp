#include "engine/widgets/text/letter_painter.h"

#include <algorithm>
#include <cmath>

namespace play {

namespace {

// Where a gradient begins and ends in a line: at the top and the bottom of capital letters.
constexpr float gradientTop = 0.22f, gradientFoot = 0.84f;
constexpr float slope = 0.2f;         // of italic letters
constexpr float boldness = 0.02f;     // how much fatter bold letters are on each side, as a share of their size
constexpr float opacityMeant = 0.7f;  // at this opacity of the label, no seam is visible between letters and outlines

/// Rounds to the nearest whole number, many times faster than std::round.
float Whole(float value) { return static_cast<float>(static_cast<int>(value + (value < 0 ? -0.5f : 0.5f))); }

}  // namespace

LetterPainter::LetterPainter(WidgetShape& shape, const TextLayout& layout)
    : shape_(shape), layout_(layout), size_(layout.size() * shape.scale), fineness_(Glyphs::Fineness(size_)) {
  static std::vector<Letter> letters;  // static to keep its memory, because labels change in every frame
  static std::vector<Stroke> strokes;
  letters_ = &letters;
  strokes_ = &strokes;
  letters.clear();
  strokes.clear();
  shape.epoch = glyphs->epoch();
}

// ---- positions

void LetterPainter::Place(int number, const glm::vec2& corner) {
  const TextLayout::Line& line = layout_.lines()[static_cast<std::size_t>(number)];
  const Markup& markup = layout_.markup();
  const float middle = corner.y + layout_.Middle(number);
  const float foot = Whole((corner.y + layout_.FootLine(number)) * shape_.scale);
  const auto fine = static_cast<float>(fineness_);
  const auto add = [&](const TextLayout::Piece& piece, const Markup::Look& look, float x) {
    const float pixel = Whole((x * shape_.scale + piece.x * size_) * fine) / fine;
    letters_->push_back({piece.face, piece.glyph, &look, {pixel, foot + Whole(piece.y * size_)}, middle});
  };

  float x = corner.x;
  const bool endsLeft = line.cut && line.end > line.begin && layout_.RunsLeft(line.begin);
  if (endsLeft) {
    add(layout_.ellipsis(), markup.allLooks.front(), x);
    x += layout_.ellipsisWidth();
  }
  for (int place = line.begin; place < line.end; ++place) {
    const int letter = layout_.LetterAt(place);
    const Markup::Look& look = markup.allLooks[markup.looks[static_cast<std::size_t>(letter)]];
    const auto [first, end] = layout_.PiecesOf(letter);
    for (int piece = first; piece < end; ++piece) add(layout_.piece(piece), look, x);
    const float next = x + layout_.Advance(letter);
    const float thickness = layout_.size() * 0.06f;
    const auto stroke = [&](float height) {
      strokes_->push_back(
          {&look,
           Rectangle::Around({(x + next) / 2, foot / shape_.scale + height * layout_.size()}, {next - x, thickness}),
           middle});
    };
    if (look.underlined) stroke(-0.12f);
    if (look.struck) stroke(0.26f);
    x = next;
  }
  if (line.cut && !endsLeft) add(layout_.ellipsis(), markup.allLooks.front(), x);
}

// ---- quads

void LetterPainter::Paint(const Ink& ink) {
  const float grown = ink.outline.a > 0 ? ink.outlineWidth * shape_.scale : 0;
  if (shape_.translucent && (ink.outline.a > 0 || ink.shadow.a > 0)) {
    PaintRims(ink, grown);
  } else {
    if (ink.shadow.a > 0) PaintAll(grown, &ink.shadow, ink, ink.shadowOffset);
    if (grown > 0) PaintAll(grown, &ink.outline, ink, {0, 0});
  }
  PaintAll(0, nullptr, ink, {0, 0});
}

void LetterPainter::PaintAll(float grown, const glm::vec4* color, const Ink& ink, const glm::vec2& offset) {
  const glm::vec2 moved = glm::round(offset * shape_.scale);
  for (const Letter& letter : *letters_) {
    const Glyphs::Picture picture =
        glyphs->Letter(*letter.face, letter.glyph, size_, grown + (letter.look->bold ? boldness * size_ : 0));
    if (picture.shelf < 0) continue;
    const glm::vec2 low = letter.pixel + picture.corner + moved;
    const float slant = letter.look->italic ? slope : 0;
    const glm::vec4* painted = color ? color : letter.look->colored ? &letter.look->color : nullptr;
    AddPicture(picture, {low / shape_.scale, (low + picture.size) / shape_.scale}, slant,
               (letter.pixel.y + moved.y) / shape_.scale, letter.middle, painted, ink);
  }
  for (const Stroke& stroke : *strokes_) {
    const glm::vec2 more(grown / shape_.scale);
    const Rectangle place{stroke.place.low - more + offset, stroke.place.high + more + offset};
    AddPicture(glyphs->Solid(), place, 0, 0, stroke.middle,
               color                  ? color
               : stroke.look->colored ? &stroke.look->color
                                      : nullptr,
               ink);
  }
}

glm::vec4 LetterPainter::ColorAt(float share, const Ink& ink) const {
  if (ink.gradient.empty()) return ink.color;
  const float at = glm::clamp(share, 0.0f, 1.0f) * static_cast<float>(ink.gradient.size() - 1);
  const auto below = std::min(static_cast<std::size_t>(at), ink.gradient.size() - 1),
             above = std::min(below + 1, ink.gradient.size() - 1);
  return glm::mix(ink.gradient[below], ink.gradient[above], at - static_cast<float>(below));
}

void LetterPainter::AddPicture(const Glyphs::Picture& picture, const Rectangle& place, float slant, float foot,
                               float middle, const glm::vec4* color, const Ink& ink) {
  Use(picture.shelf);
  const Asset<Material>& material = glyphs->MaterialOf(picture.shelf);
  const glm::vec4 paint = glm::vec4(picture.place.x, picture.place.y, picture.place.x + picture.place.z,
                                    picture.place.y + picture.place.w) /
                          static_cast<float>(Glyphs::pageSize);
  const bool even = color || ink.gradient.size() < 2;
  if (even && slant == 0) return shape_.Add(material, place, paint, color ? *color : ColorAt(0, ink));
  const float height = place.size().y;
  const auto corner = [&](float x, float y, float paintX, const glm::u8vec4& tone) {
    return FlatVertex{
        {x + (y - foot) * slant, y}, {paintX, glm::mix(paint.w, paint.y, (y - place.low.y) / height)}, tone};
  };
  const auto add = [&](float low, float high, const glm::vec4& below, const glm::vec4& above) {
    const glm::u8vec4 lowTone = Tone(below), highTone = Tone(above);
    shape_.Add(material, corner(place.low.x, low, paint.x, lowTone), corner(place.low.x, high, paint.x, highTone),
               corner(place.high.x, high, paint.z, highTone), corner(place.high.x, low, paint.z, lowTone));
  };
  if (even) {
    const glm::vec4 whole = color ? *color : ColorAt(0, ink);
    return add(place.low.y, place.high.y, whole, whole);
  }
  // Split into one quad for each part of the gradient.
  const float top = middle + (0.5f - gradientTop) * layout_.size(),
              length = (gradientFoot - gradientTop) * layout_.size();
  const auto colorAt = [&](float y) { return ColorAt((top - y) / length, ink); };
  float high = place.high.y;
  for (std::size_t i = 0; i < ink.gradient.size(); ++i) {
    const float turn = top - length * static_cast<float>(i) / static_cast<float>(ink.gradient.size() - 1);
    if (turn >= high || turn <= place.low.y) continue;
    add(turn, high, colorAt(turn), colorAt(high));
    high = turn;
  }
  add(place.low.y, high, colorAt(place.low.y), colorAt(high));
}

void LetterPainter::Use(int shelf) {
  if (std::find(shape_.shelves.begin(), shape_.shelves.end(), shelf) == shape_.shelves.end())
    shape_.shelves.push_back(shelf);
}

// ---- outlines and shadows of translucent labels

/// Puts the outlines and shadows of the whole text together, and cuts the letters out of them.
void LetterPainter::PaintRims(const Ink& ink, float grown) {
  const glm::ivec2 shift = glm::ivec2(glm::round(ink.shadowOffset * shape_.scale * glm::vec2(fineness_, 1)));
  const bool shadow = ink.shadow.a > 0, outline = grown > 0;
  const bool together = shadow && outline && ink.shadow == ink.outline;

  const auto visit = [&](float more, const auto& each) {
    for (const Letter& letter : *letters_) {
      const Glyphs::Picture picture =
          glyphs->Letter(*letter.face, letter.glyph, size_, more + (letter.look->bold ? boldness * size_ : 0));
      if (picture.shelf >= 0)
        each(picture, glm::ivec2(glm::round((letter.pixel + picture.corner) * glm::vec2(fineness_, 1))));
    }
  };
  glm::ivec2 low(1 << 28), high(-(1 << 28));
  visit(grown, [&](const Glyphs::Picture& picture, const glm::ivec2& corner) {
    low = glm::min(low, glm::min(corner, corner + shift));
    high = glm::max(high, glm::max(corner, corner + shift) + glm::ivec2(picture.place.z, picture.place.w));
  });
  if (low.x >= high.x) return;
  const glm::ivec2 size = high - low;
  const std::size_t count = static_cast<std::size_t>(size.x) * static_cast<std::size_t>(size.y);
  if (count > 16'000'000) return PaintAll(grown, outline ? &ink.outline : &ink.shadow, ink, {0, 0});

  const auto collect = [&](std::vector<std::uint8_t>& mask, float more, const glm::ivec2& moved) {
    mask.resize(count);
    visit(more, [&](const Glyphs::Picture& picture, const glm::ivec2& corner) {
      const std::uint8_t* from = glyphs->PixelsOf(picture);
      const glm::ivec2 place = corner + moved - low;
      for (int y = 0; y < picture.place.w; ++y) {  // rows run from the top
        std::uint8_t* to =
            &mask[static_cast<std::size_t>(size.y - place.y - picture.place.w + y) * static_cast<std::size_t>(size.x) +
                  static_cast<std::size_t>(place.x)];
        for (int x = 0; x < picture.place.z; ++x)
          to[x] = std::max(to[x], from[static_cast<std::ptrdiff_t>(y) * Glyphs::pageSize + x]);
      }
    });
  };
  const auto takeOut = [&](std::vector<std::uint8_t>& mask, const std::vector<std::uint8_t>& covered) {
    for (std::size_t i = 0; i < count; ++i) {
      const float cover = static_cast<float>(covered[i]) / 255;
      mask[i] =
          static_cast<std::uint8_t>(static_cast<float>(mask[i]) * (1 - cover) / (1 - opacityMeant * cover) + 0.5f);
    }
  };

  std::vector<std::uint8_t> letters, rim, below;
  collect(letters, 0, {0, 0});
  if (outline) collect(rim, grown, {0, 0});
  if (together) {
    collect(rim, grown, shift);
  } else if (shadow) {
    collect(below, grown, shift);
    std::vector<std::uint8_t> covered = letters;
    for (std::size_t i = 0; i < rim.size(); ++i) covered[i] = std::max(covered[i], rim[i]);
    takeOut(below, covered);
    AddMask(below, low, size, ink.shadow);
  }
  if (!outline) return;
  takeOut(rim, letters);
  AddMask(rim, low, size, ink.outline);
}

/// Adds a mask as several tiles, because it may be wider than a page. Each tile has a border with the pixels of its
/// neighbours, so that no seam is visible.
void LetterPainter::AddMask(std::span<const std::uint8_t> mask, glm::ivec2 low, glm::ivec2 size,
                            const glm::vec4& color) {
  constexpr int side = 1000;
  std::vector<std::uint8_t> tile;
  for (int top = 0; top < size.y; top += side)
    for (int left = 0; left < size.x; left += side) {
      const glm::ivec2 inner = glm::min(glm::ivec2(side), size - glm::ivec2(left, top)), framed = inner + 2;
      tile.assign(static_cast<std::size_t>(framed.x) * static_cast<std::size_t>(framed.y), 0);
      for (int y = std::max(top - 1, 0); y < std::min(top + inner.y + 1, size.y); ++y)
        for (int x = std::max(left - 1, 0); x < std::min(left + inner.x + 1, size.x); ++x)
          tile[static_cast<std::size_t>(y - top + 1) * static_cast<std::size_t>(framed.x) +
               static_cast<std::size_t>(x - left + 1)] =
              mask[static_cast<std::size_t>(y) * static_cast<std::size_t>(size.x) + static_cast<std::size_t>(x)];
      const Glyphs::Picture picture = glyphs->Add(tile, framed, fineness_);
      Use(picture.shelf);
      const glm::vec2 corner = glm::vec2(low.x + left, low.y + size.y - top - inner.y) / glm::vec2(fineness_, 1);
      const glm::vec4 paint = glm::vec4(picture.place.x + 1, picture.place.y + 1, picture.place.x + 1 + inner.x,
                                        picture.place.y + 1 + inner.y) /
                              static_cast<float>(Glyphs::pageSize);
      shape_.Add(glyphs->MaterialOf(picture.shelf),
                 {corner / shape_.scale, (corner + glm::vec2(inner) / glm::vec2(fineness_, 1)) / shape_.scale}, paint,
                 color);
    }
}

}  // namespace play
