/*
 * Draws letters with FreeType into large shared textures and remembers where each one lies. A
 * request looks for its image by face, glyph, size and outset, and renders it only if it isn't
 * there yet. Space comes from shelves, which are horizontal strips of a page that fill from left
 * to right. When the pages are full, shelves that have been unused for a while are emptied, their
 * images are forgotten and the epoch changes, so an image that a caller has kept is valid only
 * while the epoch stays the same. Images name their shelf by index, so a shelf's index must not
 * change while images refer to it.
 */
#include "engine/widgets/text/glyph_cache.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <algorithm>
#include <cmath>
#include <cstring>

#include "engine/core/log.h"
#include "engine/widgets/text/font_family.h"

namespace play {

namespace {

constexpr int gap = 1;        // transparent pixels around each image, because smoothing mixes them with its edges
constexpr int shelfStep = 8;  // the height of a shelf is a multiple of this, so that letters of similar sizes share it

/// The outline of a letter, drawn over with a round pen that makes it bolder.
class StrokedOutline {
 public:
  StrokedOutline(FT_Library library, const FT_Outline& thin, float radius) : library_(library) {
    // One stroker serves all calls. FT_Stroker_Set also discards the path of the previous letter.
    // The radius is in 1/64 pixels, so 1.5 becomes 96.
    static FT_Stroker stroker = nullptr;
    if (!stroker) FT_Stroker_New(library, &stroker);
    FT_Stroker_Set(stroker, std::lround(radius * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    FT_Stroker_ParseOutline(stroker, const_cast<FT_Outline*>(&thin), 0);
    // Only the outer border is exported. Filling it gives the letter together with the pen's
    // stroke, whereas both borders would give a hollow letter.
    const FT_StrokerBorder border = FT_Outline_GetOutsideBorder(const_cast<FT_Outline*>(&thin));
    unsigned points = 0, contours = 0;
    FT_Stroker_GetBorderCounts(stroker, border, &points, &contours);
    if (FT_Outline_New(library, points, static_cast<FT_Int>(contours), &outline) != 0) throw std::bad_alloc();
    // FT_Outline_New sets the counts to its full capacity, but FT_Stroker_ExportBorder appends
    // after the points that are counted. Without these zeros it would write beyond the arrays.
    outline.n_points = 0;
    outline.n_contours = 0;
    FT_Stroker_ExportBorder(stroker, border, &outline);
  }
  ~StrokedOutline() { FT_Outline_Done(library_, &outline); }
  StrokedOutline(const StrokedOutline&) = delete;
  FT_Outline outline{};

 private:
  FT_Library library_;
};

void Scale(FT_Outline& outline, double x, double y) {
  // FreeType's matrices are fixed-point numbers with 16 bits after the point, so 65536 is 1.
  const FT_Matrix matrix{std::lround(x * 65536), 0, 0, std::lround(y * 65536)};
  FT_Outline_Transform(&outline, &matrix);
}

}  // namespace

// ---- images

GlyphCache::Image GlyphCache::Get(const FontFace& face, std::uint32_t glyph, float size, float outset) {
  // From the top: 8 bits for the face, 24 for the glyph, 16 each for size and outset in sixteenths
  // of a pixel. The parts stay apart only while the id is below 256 and size and outset are from 0
  // to below 4096. A size of 20.5 becomes 328, and sizes that round to the same sixteenth share an
  // image.
  const std::uint64_t key =
      static_cast<std::uint64_t>(face.id) << 56 | static_cast<std::uint64_t>(glyph & 0xffffff) << 32 |
      static_cast<std::uint64_t>(std::lround(size * 16)) << 16 | static_cast<std::uint64_t>(std::lround(outset * 16));
  if (const auto found = letters_.find(key); found != letters_.end()) {
    if (found->second.shelf >= 0) MarkUsed(found->second.shelf);
    return found->second;
  }
  // Rendering may erase entries of `letters_`, so the new entry is made only afterwards. Images
  // without a shelf, such as that of a space, are stored too, so they aren't loaded again.
  const Image image = Render(face, glyph, size, outset);  // may discard other letters
  return letters_[key] = image;
}

GlyphCache::Image GlyphCache::Render(const FontFace& face, std::uint32_t glyph, float size, float outset) {
  if (FT_Load_Glyph(face.freetypeFace, glyph, FT_LOAD_NO_SCALE | FT_LOAD_NO_BITMAP) != 0) return {};
  const FT_GlyphSlot slot = face.freetypeFace->glyph;
  if (slot->format != FT_GLYPH_FORMAT_OUTLINE || slot->outline.n_points == 0) return {};
  // The outline is loaded in the font's own units and FreeType counts in 1/64 pixels. With 1000
  // units per em and size 32, 500 units become 1024, which is 16 pixels.
  const double scale = size / face.unitsPerEm * 64;
  Scale(slot->outline, scale * face.width, scale);
  // Half of the pen's width lies outside the outline. A pen of 0.05 at size 40 adds 1 pixel on
  // each side, and an outset of 2 makes it 3.
  const float radius = face.pen * size / 2 + outset;
  std::optional<StrokedOutline> stroked;
  if (radius > 0.01f) stroked.emplace(slot->library, slot->outline, radius);
  FT_Outline& outline = stroked ? stroked->outline : slot->outline;
  const int oversampling = Oversampling(size);
  // Stretched only after stroking, so that the pen is still round on the screen.
  if (oversampling > 1) Scale(outline, oversampling, 1);

  FT_BBox box;
  FT_Outline_Get_CBox(&outline, &box);
  // Rounded outwards to whole pixels of the screen, so that the letters' pixels are aligned to them.
  const auto floor = [](FT_Pos value, int pixels) {
    return static_cast<int>(std::floor(static_cast<double>(value) / 64 / pixels)) * pixels;
  };
  // The upper bounds are negated to round them up. With an oversampling of 2, a box from 2.5 to
  // 7.2 becomes 2 to 8: six pixels of the page, three of the screen.
  const glm::ivec2 low(floor(box.xMin, oversampling), floor(box.yMin, 1)),
      high(-floor(-box.xMax, oversampling), -floor(-box.yMax, 1));
  Image image = Allocate(high - low);
  image.bearing = glm::vec2(low) / glm::vec2(oversampling, 1);
  image.size = glm::vec2(high - low) / glm::vec2(oversampling, 1);

  // FreeType draws from the bitmap's lower left corner, so the box's low corner moves to the
  // origin.
  FT_Outline_Translate(&outline, -low.x * 64, -low.y * 64);
  Texture& texture = *pages_[static_cast<std::size_t>(shelves_[static_cast<std::size_t>(image.shelf)].page)].texture;
  FT_Bitmap bitmap{};
  bitmap.width = static_cast<unsigned>(image.pageArea.z);
  bitmap.rows = static_cast<unsigned>(image.pageArea.w);
  // A positive pitch means that the first row is the top one. A row is as long as the page, so the
  // letter is drawn directly into its place there.
  bitmap.pitch = pageSize;
  bitmap.buffer = &texture.alphas()[static_cast<std::size_t>(image.pageArea.y) * pageSize +
                                    static_cast<std::size_t>(image.pageArea.x)];
  bitmap.num_grays = 256;
  bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
  FT_Outline_Get_Bitmap(slot->library, &outline, &bitmap);
  return image;
}

// `pixels` needs size.x * size.y values, and both sides must be at least 1. If Allocate limits the
// size, the rows and columns beyond it are left out. The image isn't in `letters_`, so the caller
// has to add it again after the epoch has changed.
GlyphCache::Image GlyphCache::Add(std::span<const std::uint8_t> pixels, glm::ivec2 size, int oversampling) {
  Image image = Allocate(size);
  image.size = glm::vec2(size) / glm::vec2(oversampling, 1);
  auto* to = const_cast<std::uint8_t*>(PixelsOf(image));
  for (int y = 0; y < image.pageArea.w; ++y)
    std::memcpy(to + static_cast<std::ptrdiff_t>(y) * pageSize,
                &pixels[static_cast<std::size_t>(y) * static_cast<std::size_t>(size.x)],
                static_cast<std::size_t>(image.pageArea.z));
  return image;
}

// The image must have a shelf, so not one whose `shelf` is -1.
const std::uint8_t* GlyphCache::PixelsOf(const Image& image) const {
  Texture& texture = *pages_[static_cast<std::size_t>(shelves_[static_cast<std::size_t>(image.shelf)].page)].texture;
  return &texture.alphas()[static_cast<std::size_t>(image.pageArea.y) * pageSize +
                           static_cast<std::size_t>(image.pageArea.x)];
}

GlyphCache::Image GlyphCache::Solid() {
  constexpr int side = 4;
  // Made when first needed, and again after EvictShelves has emptied its shelf.
  if (solid_.shelf < 0) {
    std::array<std::uint8_t, side * side> white;
    white.fill(255);
    solid_ = Add(white, {side, side}, 1);
    solid_.pageArea +=
        glm::ivec4(1, 1, -2, -2);  // only its inside, which isn't mixed with the transparent pixels around it
  }
  MarkUsed(solid_.shelf);
  return solid_;
}

// ---- space on the pages

GlyphCache::Image GlyphCache::Allocate(glm::ivec2 size) {
  size = glm::clamp(size, glm::ivec2(1), glm::ivec2(pageSize - 2 * gap));
  Image image;
  image.shelf = ShelfFor(size + 2 * gap);
  // Taken only after ShelfFor, which may add to `shelves_` and so move its elements.
  Shelf& shelf = shelves_[static_cast<std::size_t>(image.shelf)];
  image.pageArea = {shelf.filled + gap, shelf.top + gap, size};
  Texture& texture = *pages_[static_cast<std::size_t>(shelf.page)].texture;
  const std::span<std::uint8_t> pixels = texture.alphas();
  // The gap is cleared as well, because a reused shelf still has the pixels of its former letters.
  for (int y = 0; y < size.y + 2 * gap; ++y)
    std::memset(&pixels[static_cast<std::size_t>(shelf.top + y) * pageSize + static_cast<std::size_t>(shelf.filled)], 0,
                static_cast<std::size_t>(size.x + 2 * gap));
  texture.Apply(shelf.filled, shelf.top, size.x + 2 * gap, size.y + 2 * gap);
  shelf.filled += size.x + 2 * gap;
  shelf.lastUsed = clock.frameCount;
  return image;
}

int GlyphCache::ShelfFor(glm::ivec2 size) {
  // Rounded up to the next step: 15 becomes 16, and 17 becomes 24.
  const int height = (size.y + shelfStep - 1) / shelfStep * shelfStep;
  int best = -1;
  for (std::size_t i = 0; i < shelves_.size(); ++i) {
    const Shelf& shelf = shelves_[i];
    // A shelf may be up to half higher than needed, so that low letters don't waste high shelves:
    // 16 rows accept shelves up to 24. Free shelves have no height and never fit.
    const bool fits =
        shelf.height >= height && shelf.height <= height + height / 2 && shelf.filled + size.x <= pageSize;
    if (fits && (best < 0 || shelf.height < shelves_[static_cast<std::size_t>(best)].height))
      best = static_cast<int>(i);
  }
  if (best >= 0) return best;
  for (std::size_t page = 0; page < pages_.size(); ++page)
    if (pages_[page].filled + height <= pageSize) return NewShelf(static_cast<int>(page), height);
  if (pages_.size() < maxPages) {
    NewPage();
  } else {
    const int freed = EvictShelves(height);
    if (freed >= 0) return freed;
    LogWarning("The letters on the screen need more than 16 MB, so another page was added");
    NewPage();
  }
  return NewShelf(static_cast<int>(pages_.size()) - 1, height);
}

int GlyphCache::NewShelf(int page, int height) {
  int& filled = pages_[static_cast<std::size_t>(page)].filled;
  filled += height;
  return AddShelf({page, filled - height, height, 0, clock.frameCount});
}

/// Uses the index of a free shelf, which has no height, or else a new index. The other shelves keep their indices,
/// because images refer to them.
int GlyphCache::AddShelf(const Shelf& shelf) {
  auto free = std::find_if(shelves_.begin(), shelves_.end(), [](const Shelf& other) { return other.height == 0; });
  if (free == shelves_.end()) free = shelves_.insert(free, shelf);
  else *free = shelf;
  return static_cast<int>(free - shelves_.begin());
}

void GlyphCache::NewPage() {
  static const int mainTexture = ShaderValueId("_MainTex");
  Page page{Texture::Make(pageSize, pageSize, Texture::Format::Alpha), std::make_shared<Material>("Plain"), 0};
  page.material->SetTexture(mainTexture, page.texture);
  pages_.push_back(std::move(page));
}

/// Frees neighbouring shelves that are high enough together, and joins them. It chooses those that have been unused for
/// the longest time, but none that was used in this frame or the last one.
int GlyphCache::EvictShelves(int height) {
  std::vector<int> sorted;
  for (std::size_t i = 0; i < shelves_.size(); ++i)
    if (shelves_[i].height > 0) sorted.push_back(static_cast<int>(i));
  const auto at = [this](int shelf) -> Shelf& { return shelves_[static_cast<std::size_t>(shelf)]; };
  std::sort(sorted.begin(), sorted.end(), [&](int one, int other) {
    return std::pair(at(one).page, at(one).top) < std::pair(at(other).page, at(other).top);
  });

  std::span<const int> best;
  // The last use has to be before this, which protects the shelves of this frame and the last one.
  std::int64_t oldest = clock.frameCount - 1;
  for (std::size_t i = 0; i < sorted.size(); ++i) {
    int total = 0;
    std::int64_t lastUse = 0;
    // Adds neighbours below shelf i until they are high enough. A group counts as used when its
    // most recently used shelf was, and the group with the earliest such frame wins. For 24 rows,
    // two shelves of 16 last used in frames 10 and 40 lose to one of 24 used in frame 30.
    for (std::size_t j = i; j < sorted.size() && at(sorted[j]).page == at(sorted[i]).page && total < height; ++j) {
      total += at(sorted[j]).height;
      lastUse = std::max(lastUse, at(sorted[j]).lastUsed);
      if (total < height || lastUse >= oldest) continue;
      oldest = lastUse;
      best = std::span(sorted).subspan(i, j + 1 - i);
    }
  }
  if (best.empty()) return -1;

  const int kept = best.front();
  std::erase_if(letters_, [&](const auto& letter) {
    return std::find(best.begin(), best.end(), letter.second.shelf) != best.end();
  });
  if (std::find(best.begin(), best.end(), solid_.shelf) != best.end()) solid_ = {};
  // The first shelf is the topmost, so it keeps its `top` and takes over the heights. The others
  // get no height, which makes their indices free for AddShelf.
  for (const int shelf : best.subspan(1)) at(kept).height += std::exchange(at(shelf).height, 0);
  at(kept).filled = 0;
  // A rest of at least 16 rows becomes an empty shelf, whose last use of 0 makes it an early
  // choice next time. A smaller rest stays in the kept shelf: 32 rows for a need of 24 remain 32.
  if (const int remaining = at(kept).height - height; remaining >= 2 * shelfStep) {
    at(kept).height = height;
    AddShelf({at(kept).page, at(kept).top + height, remaining, 0, 0});
  }
  ++epoch_;
  return kept;
}

}  // namespace play
