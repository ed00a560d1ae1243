/*
 * Collects the letters of a text layout and then turns them into textured quads in a widget's
 * shape. AddLine has to be called for the lines before Paint, which adds the shadow, the outline
 * and finally the letters themselves. Letters are collected in pixels, so that they can be aligned
 * to a grid, whereas quads are in units; the shape's scale leads from one to the other. Normally,
 * outlines and shadows are enlarged glyph images behind the letters. In a translucent label, they
 * are masks of the whole text instead, from which whatever lies in front is cut out.
 */
#include "engine/widgets/text/letter_painter.h"

#include <algorithm>
#include <cmath>

namespace play {

namespace {

// Where a gradient begins and ends in a line: at the top and the bottom of capital letters.
constexpr float gradientTop = 0.22f, gradientBottom = 0.84f;
constexpr float slope = 0.2f;           // of italic letters
constexpr float boldness = 0.02f;       // how much thicker bold letters are on each side, as a fraction of their size
constexpr float assumedOpacity = 0.7f;  // at this opacity of the label, no seam is visible between letters and outlines

/// Rounds to the nearest whole number, many times faster than std::round.
float Round(float value) { return static_cast<float>(static_cast<int>(value + (value < 0 ? -0.5f : 0.5f))); }

}  // namespace

LetterPainter::LetterPainter(WidgetShape& shape, const TextLayout& layout)
    : shape_(shape),
      layout_(layout),
      size_(layout.size() * shape.scale),
      oversampling_(GlyphCache::Oversampling(size_)) {
  static std::vector<Letter> letters;  // static to keep its memory, because labels change in every frame
  static std::vector<Stroke> strokes;
  // All painters share these two lists, so constructing another painter empties the lists of the
  // previous one. Call Paint before the next painter is made.
  letters_ = &letters;
  strokes_ = &strokes;
  letters.clear();
  strokes.clear();
  shape.epoch = glyphCache->epoch();
}

// ---- positions

void LetterPainter::AddLine(int lineIndex, const glm::vec2& corner) {
  const TextLayout::Line& line = layout_.lines()[static_cast<std::size_t>(lineIndex)];
  const Markup& markup = layout_.markup();
  const float middle = corner.y + layout_.Middle(lineIndex);
  // The baseline is rounded to a whole pixel, whereas x can also be a fraction of one, because
  // oversampling applies only horizontally. With an oversampling of 4, an x of 10.3 pixels becomes
  // 41.2, then 41, and finally 10.25.
  const float baseline = Round((corner.y + layout_.Baseline(lineIndex)) * shape_.scale);
  const auto oversampling = static_cast<float>(oversampling_);
  const auto add = [&](const TextLayout::Glyph& glyph, const Markup::Look& look, float x) {
    const float pixel = Round((x * shape_.scale + glyph.x * size_) * oversampling) / oversampling;
    // The look is kept as a pointer into the layout's markup, so the layout must not change
    // between AddLine and Paint.
    letters_->push_back({glyph.face, glyph.index, &look, {pixel, baseline + Round(glyph.y * size_)}, middle});
  };

  float x = corner.x;
  // Where the cut line begins with a letter that runs from right to left, its reading end is on
  // the left. The ellipsis goes there and moves the letters to the right. An empty line is ruled
  // out first, because it has no letter whose direction could be asked for.
  const bool endsLeft = line.truncated && line.end > line.begin && layout_.IsRightToLeft(line.begin);
  if (endsLeft) {
    add(layout_.ellipsis(), markup.allLooks.front(), x);
    x += layout_.ellipsisWidth();
  }
  for (int visualIndex = line.begin; visualIndex < line.end; ++visualIndex) {
    // The loop runs from left to right, but looks, glyphs and widths are stored in reading order,
    // so each place is first mapped to its letter.
    const int letter = layout_.LetterAt(visualIndex);
    const Markup::Look& look = markup.allLooks[markup.lookIndices[static_cast<std::size_t>(letter)]];
    const auto [first, end] = layout_.GlyphsOf(letter);
    for (int i = first; i < end; ++i) add(layout_.glyph(i), look, x);
    const float next = x + layout_.AdvanceWidth(letter);
    const float thickness = layout_.size() * 0.06f;
    // Each letter gets its own piece, exactly as wide as its advance, so that neighbouring pieces
    // join into one line. If letters are 30 units large, a piece is 1.8 units thick, with its
    // middle 3.6 units below the baseline or 7.8 above it.
    const auto stroke = [&](float height) {
      strokes_->push_back({&look,
                           Rectangle::Around({(x + next) / 2, baseline / shape_.scale + height * layout_.size()},
                                             {next - x, thickness}),
                           middle});
    };
    if (look.underlined) stroke(-0.12f);
    if (look.struck) stroke(0.26f);
    x = next;
  }
  if (line.truncated && !endsLeft) add(layout_.ellipsis(), markup.allLooks.front(), x);
}

// ---- quads

void LetterPainter::Paint(const Ink& ink) {
  // This is in pixels. An outline without opacity counts as none, so it doesn't widen the shadow
  // either.
  const float outset = ink.outline.a > 0 ? ink.outlineWidth * shape_.scale : 0;
  if (shape_.translucent && (ink.outline.a > 0 || ink.shadow.a > 0)) {
    PaintOutlines(ink, outset);
  } else {
    // The shadow has the same outset as the outline, because the outlined letters cast it.
    if (ink.shadow.a > 0) PaintAll(outset, &ink.shadow, ink, ink.shadowOffset);
    if (outset > 0) PaintAll(outset, &ink.outline, ink, {0, 0});
  }
  PaintAll(0, nullptr, ink, {0, 0});
}

void LetterPainter::PaintAll(float outset, const glm::vec4* color, const Ink& ink, const glm::vec2& offset) {
  // Moving by whole pixels keeps the glyph images on the grid that AddLine has put them on.
  const glm::vec2 pixelOffset = glm::round(offset * shape_.scale);
  for (const Letter& letter : *letters_) {
    // A bold letter is an image with a larger outset: at 50 pixels, it grows by 1 pixel on each
    // side. The outline's outset comes on top of that, so that it isn't hidden behind the bolder
    // letter.
    const GlyphCache::Image image =
        glyphCache->Get(*letter.face, letter.glyph, size_, outset + (letter.look->bold ? boldness * size_ : 0));
    if (image.shelf < 0) continue;
    const glm::vec2 low = letter.pixel + image.bearing + pixelOffset;
    const float slant = letter.look->italic ? slope : 0;
    const glm::vec4* letterColor = color ? color : letter.look->colored ? &letter.look->color : nullptr;
    AddImage(image, {low / shape_.scale, (low + image.size) / shape_.scale}, slant,
             (letter.pixel.y + pixelOffset.y) / shape_.scale, letter.middle, letterColor, ink);
  }
  for (const Stroke& stroke : *strokes_) {
    // The outset is in pixels but strokes are in units, so it is converted before the stroke grows
    // on all sides.
    const glm::vec2 extra(outset / shape_.scale);
    const Rectangle rectangle{stroke.rectangle.low - extra + offset, stroke.rectangle.high + extra + offset};
    AddImage(glyphCache->Solid(), rectangle, 0, 0, stroke.middle,
             color                  ? color
             : stroke.look->colored ? &stroke.look->color
                                    : nullptr,
             ink);
  }
}

// Mixes the two nearest colours of the gradient; 0 is the first colour and 1 the last. With three
// colours, a fraction of 0.75 gives 1.5, which is halfway between the second and the third. The
// upper index is limited, so that a fraction of 1 or a gradient with a single colour stays inside
// the list.
glm::vec4 LetterPainter::ColorAt(float fraction, const Ink& ink) const {
  if (ink.gradient.empty()) return ink.color;
  const float at = glm::clamp(fraction, 0.0f, 1.0f) * static_cast<float>(ink.gradient.size() - 1);
  const auto below = std::min(static_cast<std::size_t>(at), ink.gradient.size() - 1),
             above = std::min(below + 1, ink.gradient.size() - 1);
  return glm::mix(ink.gradient[below], ink.gradient[above], at - static_cast<float>(below));
}

void LetterPainter::AddImage(const GlyphCache::Image& image, const Rectangle& rectangle, float slant, float baseline,
                             float middle, const glm::vec4* color, const Ink& ink) {
  RecordShelf(image.shelf);
  const Asset<Material>& material = glyphCache->MaterialOf(image.shelf);
  const glm::vec4 uv = glm::vec4(image.pageArea.x, image.pageArea.y, image.pageArea.x + image.pageArea.z,
                                 image.pageArea.y + image.pageArea.w) /
                       static_cast<float>(GlyphCache::pageSize);
  // A given colour replaces the gradient, and a gradient with a single colour needs no splitting.
  const bool plain = color || ink.gradient.size() < 2;
  if (plain && slant == 0) return shape_.Add(material, rectangle, uv, color ? *color : ColorAt(0, ink));
  const float height = rectangle.size().y;
  // Leans a corner around the baseline: with a slant of 0.2, a point 10 units above it moves 2
  // units to the right, and a point below it moves to the left. The texture's v runs downwards, so
  // the lower edge gets uv.w.
  const auto corner = [&](float x, float y, float u, const glm::u8vec4& vertexColor) {
    return QuadVertex{
        {x + (y - baseline) * slant, y}, {u, glm::mix(uv.w, uv.y, (y - rectangle.low.y) / height)}, vertexColor};
  };
  const auto add = [&](float low, float high, const glm::vec4& below, const glm::vec4& above) {
    const glm::u8vec4 lowColor = PackColor(below), highColor = PackColor(above);
    shape_.Add(material, corner(rectangle.low.x, low, uv.x, lowColor), corner(rectangle.low.x, high, uv.x, highColor),
               corner(rectangle.high.x, high, uv.z, highColor), corner(rectangle.high.x, low, uv.z, lowColor));
  };
  if (plain) {
    const glm::vec4 plainColor = color ? *color : ColorAt(0, ink);
    return add(rectangle.low.y, rectangle.high.y, plainColor, plainColor);
  }
  // Split into one quad for each part of the gradient.
  const float top = middle + (0.5f - gradientTop) * layout_.size(),
              length = (gradientBottom - gradientTop) * layout_.size();
  const auto colorAt = [&](float y) { return ColorAt((top - y) / length, ink); };
  float high = rectangle.high.y;
  // Vertices can only blend two colours, so the image is cut at each stop inside it, from top to
  // bottom. With three colours and a size of 30, the stops are 8.4 above the middle, 0.9 below it
  // and 10.2 below it. A letter from 7 above to 5 below is cut only at the second one, which makes
  // two quads.
  for (std::size_t i = 0; i < ink.gradient.size(); ++i) {
    const float stop = top - length * static_cast<float>(i) / static_cast<float>(ink.gradient.size() - 1);
    if (stop >= high || stop <= rectangle.low.y) continue;
    add(stop, high, colorAt(stop), colorAt(high));
    high = stop;
  }
  add(rectangle.low.y, high, colorAt(rectangle.low.y), colorAt(high));
}

void LetterPainter::RecordShelf(int shelf) {
  if (std::find(shape_.shelves.begin(), shape_.shelves.end(), shelf) == shape_.shelves.end())
    shape_.shelves.push_back(shelf);
}

// ---- outlines and shadows of translucent labels

/// Puts the outlines and shadows of the whole text together, and cuts the letters out of them.
void LetterPainter::PaintOutlines(const Ink& ink, float outset) {
  // Masks are finer than the screen only horizontally. With a scale of 2 and an oversampling of 4,
  // an offset of (1, -4) units becomes a shift of (8, -8).
  const glm::ivec2 shift = glm::ivec2(glm::round(ink.shadowOffset * shape_.scale * glm::vec2(oversampling_, 1)));
  const bool shadow = ink.shadow.a > 0, outline = outset > 0;
  const bool sameColor = shadow && outline && ink.shadow == ink.outline;

  const auto visit = [&](float extra, const auto& each) {
    for (const Letter& letter : *letters_) {
      const GlyphCache::Image image =
          glyphCache->Get(*letter.face, letter.glyph, size_, extra + (letter.look->bold ? boldness * size_ : 0));
      if (image.shelf >= 0)
        each(image, glm::ivec2(glm::round((letter.pixel + image.bearing) * glm::vec2(oversampling_, 1))));
    }
  };
  // The bounds start inside out, so a text without any image is recognized below. They are
  // measured with the outset, and collect writes without checking them, so it relies on each plain
  // letter lying within its enlarged image.
  glm::ivec2 low(1 << 28), high(-(1 << 28));
  visit(outset, [&](const GlyphCache::Image& image, const glm::ivec2& corner) {
    low = glm::min(low, glm::min(corner, corner + shift));
    high = glm::max(high, glm::max(corner, corner + shift) + glm::ivec2(image.pageArea.z, image.pageArea.w));
  });
  if (low.x >= high.x) return;
  const glm::ivec2 size = high - low;
  const std::size_t count = static_cast<std::size_t>(size.x) * static_cast<std::size_t>(size.y);
  if (count > 16'000'000) return PaintAll(outset, outline ? &ink.outline : &ink.shadow, ink, {0, 0});

  const auto collect = [&](std::vector<std::uint8_t>& mask, float extra, const glm::ivec2& shifted) {
    // A mask that already has this size keeps its content, so a second call adds to it. Taking the
    // maximum lets overlapping letters count only once.
    mask.resize(count);
    visit(extra, [&](const GlyphCache::Image& image, const glm::ivec2& corner) {
      const std::uint8_t* from = glyphCache->PixelsOf(image);
      const glm::ivec2 position = corner + shifted - low;
      for (int y = 0; y < image.pageArea.w; ++y) {  // rows run from the top
        // Positions count upwards but rows count downwards. In a mask of 50 rows, an image 20 high
        // at position 10 fills the rows 20 to 39.
        std::uint8_t* to = &mask[static_cast<std::size_t>(size.y - position.y - image.pageArea.w + y) *
                                     static_cast<std::size_t>(size.x) +
                                 static_cast<std::size_t>(position.x)];
        for (int x = 0; x < image.pageArea.z; ++x)
          to[x] = std::max(to[x], from[static_cast<std::ptrdiff_t>(y) * GlyphCache::pageSize + x]);
      }
    });
  };
  // Letters at the assumed opacity still let 1 - 0.7 * cover of this mask through, and the
  // division makes up for that at soft edges. Full cover gives 0, no cover changes nothing, and
  // half cover turns 255 into 196. The divisor is at least 0.3, and the result never exceeds the
  // old value.
  const auto subtract = [&](std::vector<std::uint8_t>& mask, const std::vector<std::uint8_t>& covered) {
    for (std::size_t i = 0; i < count; ++i) {
      const float cover = static_cast<float>(covered[i]) / 255;
      mask[i] =
          static_cast<std::uint8_t>(static_cast<float>(mask[i]) * (1 - cover) / (1 - assumedOpacity * cover) + 0.5f);
    }
  };

  std::vector<std::uint8_t> letterMask, outlineMask, shadowMask;
  collect(letterMask, 0, {0, 0});
  if (outline) collect(outlineMask, outset, {0, 0});
  // With one colour for both, the shadow joins the outline's mask, so that their overlap isn't
  // painted twice.
  if (sameColor) {
    collect(outlineMask, outset, shift);
  } else if (shadow) {
    collect(shadowMask, outset, shift);
    // The shadow is cut by the outline before the outline itself is cut; otherwise it would show
    // through along the edges of the letters.
    std::vector<std::uint8_t> covered = letterMask;
    for (std::size_t i = 0; i < outlineMask.size(); ++i) covered[i] = std::max(covered[i], outlineMask[i]);
    subtract(shadowMask, covered);
    AddMask(shadowMask, low, size, ink.shadow);
  }
  if (!outline) return;
  subtract(outlineMask, letterMask);
  AddMask(outlineMask, low, size, ink.outline);
}

/// Adds a mask as several tiles, because it may be wider than a page. Each tile has a border with the pixels of its
/// neighbours, so that no seam is visible.
void LetterPainter::AddMask(std::span<const std::uint8_t> mask, glm::ivec2 low, glm::ivec2 size,
                            const glm::vec4& color) {
  constexpr int side = 1000;
  std::vector<std::uint8_t> tile;
  for (int top = 0; top < size.y; top += side)
    for (int left = 0; left < size.x; left += side) {
      // The last tile of a row or column takes what is left: a width of 2300 is split into 1000,
      // 1000 and 300.
      const glm::ivec2 inner = glm::min(glm::ivec2(side), size - glm::ivec2(left, top)), framed = inner + 2;
      // Border pixels beyond the edge of the mask have no neighbour and stay 0.
      tile.assign(static_cast<std::size_t>(framed.x) * static_cast<std::size_t>(framed.y), 0);
      for (int y = std::max(top - 1, 0); y < std::min(top + inner.y + 1, size.y); ++y)
        for (int x = std::max(left - 1, 0); x < std::min(left + inner.x + 1, size.x); ++x)
          tile[static_cast<std::size_t>(y - top + 1) * static_cast<std::size_t>(framed.x) +
               static_cast<std::size_t>(x - left + 1)] =
              mask[static_cast<std::size_t>(y) * static_cast<std::size_t>(size.x) + static_cast<std::size_t>(x)];
      const GlyphCache::Image image = glyphCache->Add(tile, framed, oversampling_);
      RecordShelf(image.shelf);
      // Tiles are counted from the top, but y grows upwards. In a mask 1300 high, the first tile
      // begins 300 above the lower edge, and the second one at that edge.
      const glm::vec2 corner = glm::vec2(low.x + left, low.y + size.y - top - inner.y) / glm::vec2(oversampling_, 1);
      // Leaves out the border of one pixel, which is there only for filtering at the edges.
      const glm::vec4 uv = glm::vec4(image.pageArea.x + 1, image.pageArea.y + 1, image.pageArea.x + 1 + inner.x,
                                     image.pageArea.y + 1 + inner.y) /
                           static_cast<float>(GlyphCache::pageSize);
      shape_.Add(glyphCache->MaterialOf(image.shelf),
                 {corner / shape_.scale, (corner + glm::vec2(inner) / glm::vec2(oversampling_, 1)) / shape_.scale}, uv,
                 color);
    }
}

}  // namespace play
