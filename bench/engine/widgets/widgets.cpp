/*
 * Measures what the widget system costs: whole frames built and ordered without the graphics
 * driver, the shaping and drawing of text, and the search for a touched area. Every benchmark
 * starts from ResetScreens(), and most then add sprites and labels under the root that it returns.
 * Where first-time work would distort the result, a warm-up runs before the timed loop, so that
 * the loop sees a settled state. ShapingAlone, DrawingAlone and PlainLoop do the bare work by
 * hand, as a yardstick for the benchmarks that go through labels and the touch search.
 */
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <hb.h>

#include "bench/allocations.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/preview/layout_preview.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/font_family.h"
#include "engine/widgets/text/glyph_cache.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/text/text_layout.h"
#include "engine/widgets/widget_camera.h"
#include "engine/widgets/widget_painter.h"
#include "engine/widgets/z_order.h"

namespace play {
namespace {

Object& ResetScreens() {
  GlobalBase::ResetAll();
  clock = {};
  return MakeScreenRoot();
}

// The name serves twice, for the object and for the picture that it shows. Callers that nest
// widgets go on from the result's object().
Sprite& AddSprite(Object& parent, const std::string& name, glm::vec2 position, glm::ivec2 size) {
  Object& object = MakeObject(name, &parent);
  object.SetLocalPosition({position, 0});
  return object.Add<Sprite>([&](Sprite& sprite) {
    sprite.sprite = name;
    sprite.size = size;
  });
}
// The lambda refers to the parameters and moves the text out of one, so it has to run before this
// function returns.
Label& AddLabel(Object& parent, std::string text, glm::vec2 position, int size) {
  Object& object = MakeObject("label", &parent);
  object.SetLocalPosition({position, 0});
  return object.Add<Label>([&](Label& label) {
    label.text = std::move(text);
    label.fontSize = size;
  });
}

/// Does a frame's work without the graphics driver: builds whatever has changed, and puts everything in order.
void DrawScreens() {
  // No frame loop runs here, so the frame count has to be advanced by hand.
  ++clock.frameCount;
  zOrder->UpdateLayout();
  widgetPainter->Draw(*WidgetCamera::For(0));
}

// ---- frames

void RunDisplay(benchmark::State& state) {
  Object& root = ResetScreens();
  std::vector<Label*> counters;
  std::vector<Sprite*> bars;
  for (int i = 0; i < 30; ++i) {
    // Three columns and ten rows, in whole numbers: i = 4 is column 1 of row 1, at (-60, 540).
    const glm::vec2 position(i % 3 * 220 - 280, 600 - i / 3 * 60);
    counters.push_back(&AddLabel(root, "0000000", position, 30));
    counters.back()->outline = {{0, 0, 0, 1}, -1};
    bars.push_back(&AddSprite(root, "bar_go", position + glm::vec2(110, 0), {100, 24}));
  }
  std::string number = "0000000";
  int step = 0;
  // Step 123 shows "0000023" and shortens the bars to 24/50. Only the first four counters and four
  // bars change; the other 52 widgets stay as they are.
  const auto change = [&] {
    ++step;
    number[6] = static_cast<char>('0' + step % 10);
    number[5] = static_cast<char>('0' + step / 10 % 10);
    for (std::size_t i = 0; i < 4; ++i) {
      counters[i]->SetText(number);
      // The fraction runs from 0.02 to 1 and is never zero.
      bars[i]->ShortenTo(static_cast<float>(step % 50 + 1) / 50);
    }
    DrawScreens();
  };
  // The two changing digits repeat after 100 steps, so 200 steps show every number twice before
  // the timing starts.
  for (int i = 0; i < 200; ++i) change();
  const AllocationCounter count(state);
  for (auto _ : state) change();
}
BENCHMARK(RunDisplay)->Name("widgets/a run's display: 60 widgets, 8 of them changing")->Unit(benchmark::kMicrosecond);

/// Rows of 12 widgets in a clipped list.
Object& MakeList(Object& root, int rows) {
  Object& list = MakeObject("list", &root);
  list.Add<Panel>([](Panel& panel) { panel.clip = {0, 0, 700, 1000}; });
  for (int i = 0; i < rows; ++i) {
    // The row's background is itself the parent of the 5 coins and 6 labels, which makes 12
    // widgets. Rows are 100 apart and 96 high, so they don't touch.
    Object& row = AddSprite(list, "inset", {0, 450 - i * 100}, {680, 96}).object();
    for (int j = 0; j < 5; ++j) AddSprite(row, "coin", {j * 130 - 300, 0}, {60, 60});
    // Labels alternate between 20 below and 20 above the row's middle. Row 3 has the numbers 300
    // to 305.
    for (int j = 0; j < 6; ++j) AddLabel(row, ToString(i * 100 + j), {j * 110 - 250, j % 2 * 40 - 20}, 26);
  }
  return list;
}

void Scrolling(benchmark::State& state) {
  Object& list = MakeList(ResetScreens(), 100);
  float scrolled = 0;
  // Goes down to 9995, further than the timed loop ever scrolls, so that loop meets no row for the
  // first time.
  for (int i = 0; i < 2000; ++i) {
    list.SetLocalPosition({0, i * 5, 0});
    // The offset is the opposite of the list's movement, so the clipped region stays in place
    // while the rows pass through it. The two must change together.
    list.Get<Panel>()->clipOffset = {0, -i * 5};
    DrawScreens();
  }
  const AllocationCounter count(state);
  for (auto _ : state) {
    // Wraps before 9000, where the last ten of the 100 rows would be in view: after 8995 comes 2.
    scrolled = std::fmod(scrolled + 7, 9000.0f);
    list.SetLocalPosition({0, scrolled, 0});
    list.Get<Panel>()->clipOffset = {0, -scrolled};
    DrawScreens();
  }
}
BENCHMARK(Scrolling)->Name("widgets/scrolling 100 rows of 12 widgets")->Unit(benchmark::kMicrosecond);

void Popup(benchmark::State& state) {
  Object& root = ResetScreens();
  Object& card = AddSprite(root, "panel", {0, 0}, {700, 1260}).object();
  for (int i = 0; i < 125; ++i) {
    // Five columns and 25 rows: i = 7 is at (0, 542). Each button has a coin and two labels, so
    // 125 of them make the 500 widgets, besides the card.
    Object& button = AddSprite(card, "inset", {i % 5 * 136 - 272, 590 - i / 5 * 48}, {130, 46}).object();
    AddSprite(button, "coin", {-45, 0}, {36, 36});
    AddLabel(button, ToString(i) + " m", {20, 10}, 18);
    AddLabel(button, ToString(i), {20, -10}, 18);
  }
  // Builds everything once, so that the timed frames find nothing changed.
  DrawScreens();
  const AllocationCounter count(state);
  for (auto _ : state) DrawScreens();
}
BENCHMARK(Popup)->Name("widgets/a popup of 500 widgets at rest")->Unit(benchmark::kMicrosecond);

void Hidden(benchmark::State& state) {
  Object& root = ResetScreens();
  // These are 7,200 widgets in rows, switched off before any frame has drawn them.
  for (int i = 0; i < 150; ++i) MakeList(root, 4).SetActive(false);
  AddLabel(root, "seen", {0, 0}, 30);
  DrawScreens();
  const AllocationCounter count(state);
  for (auto _ : state) DrawScreens();
}
BENCHMARK(Hidden)->Name("widgets/one label beside 150 hidden screens")->Unit(benchmark::kMicrosecond);

// ---- text

std::vector<std::string> Sentences() {
  std::vector<std::string> sentences;
  // The sentences differ only in their number, 500 to 563, so they are equally long and share
  // nearly all their characters.
  for (int i = 0; i < 64; ++i) sentences.push_back("Collect " + ToString(500 + i) + " coins in one run and don't fall");
  return sentences;
}

void NewText(benchmark::State& state) {
  Object& root = ResetScreens();
  Label& label = AddLabel(root, "", {0, 0}, 28);
  const std::vector<std::string> sentences = Sentences();
  std::size_t next = 0;
  // Asking for the width makes the label measure the new text, although nothing is drawn.
  const auto set = [&] {
    label.SetText(sentences[next++ % sentences.size()]);
    benchmark::DoNotOptimize(label.width());
  };
  // One pass through all 64 sentences, so that no character is new in the timed loop.
  for (int i = 0; i < 64; ++i) set();
  const AllocationCounter count(state);
  for (auto _ : state) set();
}
BENCHMARK(NewText)->Name("widgets/text: a new sentence, measured")->Unit(benchmark::kMicrosecond);

void NewTextDrawn(benchmark::State& state) {
  Object& root = ResetScreens();
  Label& label = AddLabel(root, "", {0, 0}, 28);
  const std::vector<std::string> sentences = Sentences();
  std::size_t next = 0;
  const auto set = [&] {
    label.SetText(sentences[next++ % sentences.size()]);
    DrawScreens();
  };
  for (int i = 0; i < 64; ++i) set();
  const AllocationCounter count(state);
  for (auto _ : state) set();
}
BENCHMARK(NewTextDrawn)->Name("widgets/text: a new sentence in a frame")->Unit(benchmark::kMicrosecond);

void SameText(benchmark::State& state) {
  // Only the first pass brings a new text; every later one sets what the label already has.
  Label& label = AddLabel(ResetScreens(), "", {0, 0}, 28);
  const std::string sentence = Sentences().front();
  for (auto _ : state) {
    label.SetText(sentence);
    benchmark::DoNotOptimize(label.width());
  }
}
BENCHMARK(SameText)->Name("widgets/text: the sentence that it has already")->Unit(benchmark::kMicrosecond);

void ShapingAlone(benchmark::State& state) {
  ResetScreens();
  const FontFace& face = fonts->Find({})->first();
  hb_buffer_t* buffer = hb_buffer_create();
  const std::vector<std::string> sentences = Sentences();
  std::size_t next = 0;
  for (auto _ : state) {
    const std::string& sentence = sentences[next++ % sentences.size()];
    // Clearing also forgets the script, language and direction, so they are guessed again for each
    // sentence, after the text is in.
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf8(buffer, sentence.data(), static_cast<int>(sentence.size()), 0, -1);
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(face.harfbuzzFont, buffer, nullptr, 0);
  }
  hb_buffer_destroy(buffer);
}
BENCHMARK(ShapingAlone)->Name("widgets/text: HarfBuzz's shaping alone")->Unit(benchmark::kMicrosecond);

// Shared by NewCharacters and DrawingAlone, so that their times can be compared.
constexpr int newCharacters = 300;

void NewCharacters(benchmark::State& state) {
  Object& root = ResetScreens();
  std::u32string text;
  for (int i = 0; i < newCharacters; ++i) text.push_back(U'一' + static_cast<char32_t>(i));
  Label& label = AddLabel(root, EncodeUtf8(text), {0, 0}, 30);
  label.size = {700, 1200};
  DrawScreens();
  for (auto _ : state) {
    state.PauseTiming();
    *glyphCache = GlyphCache();
    // Switches between 1 and 0.5 so that the label has changed and is built again, which makes it
    // ask the emptied cache for its glyphs.
    label.color.r = label.color.r == 1 ? 0.5f : 1;
    glyphCache->Solid();  // makes the first page now, so that it isn't timed
    state.ResumeTiming();
    DrawScreens();
  }
}
BENCHMARK(NewCharacters)->Name("widgets/text: 300 new Chinese characters")->Unit(benchmark::kMillisecond);

void DrawingAlone(benchmark::State& state) {
  ResetScreens();
  // Takes the face that has the first of the characters and uses it for all 300.
  const FontFace& face = fonts->Find({})->FaceFor(U'一');
  FT_Library library = face.freetypeFace->glyph->library;
  FT_Stroker stroker = nullptr;
  FT_Stroker_New(library, &stroker);
  std::vector<std::uint8_t> pixels(200 * 200);
  constexpr float size = 30;
  for (auto _ : state)
    for (int i = 0; i < newCharacters; ++i) {
      // Without scaling, the outline comes in font units, and the matrix below does the scaling.
      FT_Load_Glyph(face.freetypeFace, face.GlyphOf(U'一' + static_cast<char32_t>(i)), FT_LOAD_NO_SCALE);
      FT_Outline& outline = face.freetypeFace->glyph->outline;
      // From font units to 64ths of a pixel, as a 16.16 number. With 1000 units to the em it is
      // 1.92 * 65536, so 500 units become 960, which is 15 pixels.
      const FT_Fixed scale = std::lround(size / face.unitsPerEm * 64 * 65536);
      const FT_Matrix matrix{scale, 0, 0, scale}, wide{0x20000, 0, 0, 0x10000};
      FT_Outline_Transform(&outline, &matrix);
      // The stroker wants a radius in 64ths of a pixel, hence 32, half of 64: a pen of 0.1 at size
      // 30 is 3 pixels wide and gives 96. Setting it also rewinds the stroker, which drops the
      // previous character's borders.
      FT_Stroker_Set(stroker, std::lround(face.pen * size * 32), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND,
                     0);
      FT_Stroker_ParseOutline(stroker, &outline, 0);
      unsigned points = 0, contours = 0;
      FT_Stroker_GetBorderCounts(stroker, FT_STROKER_BORDER_LEFT, &points, &contours);
      FT_Outline stroked;
      FT_Outline_New(library, points, static_cast<int>(contours), &stroked);
      // FT_Outline_New sets the counts to the full capacity, but the export appends after them, so
      // they have to start at zero.
      stroked.n_points = stroked.n_contours = 0;
      FT_Stroker_ExportBorder(stroker, FT_STROKER_BORDER_LEFT, &stroked);
      // Doubles the width only after stroking, so the pen's stroke is stretched along with the
      // shape.
      FT_Outline_Transform(&stroked, &wide);
      FT_Bitmap bitmap{};
      bitmap.rows = bitmap.width = 200;
      bitmap.pitch = 200;
      bitmap.buffer = pixels.data();
      bitmap.num_grays = 256;
      bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
      FT_Outline_Get_Bitmap(library, &stroked, &bitmap);
      // This outline was allocated for one character. The one in the glyph slot belongs to the
      // face and isn't released here.
      FT_Outline_Done(library, &stroked);
    }
  FT_Stroker_Done(stroker);
}
BENCHMARK(DrawingAlone)
    ->Name("widgets/text: FreeType's drawing of 300 characters alone")
    ->Unit(benchmark::kMillisecond);

// ---- touches

Object& MakeAreas(Object& root) {
  // A grid of 40 by 50 with narrow gaps, as areas of 16 by 18 stand 17 and 20 apart: i = 85 is at
  // (-255, -460).
  for (int i = 0; i < 2000; ++i) {
    Object& object = MakeObject("area", &root);
    object.SetLocalPosition({i % 40 * 17 - 340, i / 40 * 20 - 500, 0});
    object.Add<Widget>([](Widget& widget) { widget.size = {16, 18}; });
    object.Add<TouchArea>();
  }
  return root;
}

void FindArea(benchmark::State& state) {
  MakeAreas(ResetScreens());
  const WidgetCamera& camera = *WidgetCamera::For(0);
  for (auto _ : state) benchmark::DoNotOptimize(TopTouchAreaAt(camera, {1, 1}));
}
BENCHMARK(FindArea)->Name("widgets/touch: nothing under it among 2,000 areas")->Unit(benchmark::kMicrosecond);

// The areas and the world point are found before the timing. The loop tests every rectangle,
// without stopping at a hit or choosing the topmost.
void PlainLoop(benchmark::State& state) {
  const std::vector<TouchArea*> areas = MakeAreas(ResetScreens()).GetAllBelow<TouchArea>();
  const glm::vec3 point = WidgetCamera::For(0)->ToWorld({1, 1});
  for (auto _ : state)
    for (TouchArea* area : areas)
      benchmark::DoNotOptimize(area->rectangle().Transformed(area->object().Matrix()).Contains(glm::vec2(point)));
}
BENCHMARK(PlainLoop)->Name("widgets/touch: a plain loop over their rectangles")->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace play
