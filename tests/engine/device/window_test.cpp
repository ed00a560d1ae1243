/*
 * Checks the window by drawing without a display and reading the pixels back. A stage supplies the
 * program's parts and steps frames, while test objects listen to the frame and window events.
 * Plain frames only ask the listeners, whereas a capture makes them really draw and adds the
 * overlay on top. Saved pictures and the relation between screen size and drawing size are checked
 * as well.
 */
#include "engine/device/window.h"

#include <SDL_image.h>
#include <epoxy/gl.h>
#include <gtest/gtest.h>

#include "engine/core/frame.h"
#include "engine/device/application.h"
#include "engine/device/overlay.h"
#include "tests/support/stage.h"

namespace play {
namespace {

using Pixel = std::vector<int>;

Pixel At(const Image& image, int x, int y) {
  const std::uint8_t* pixel = image.At(x, y);
  return {pixel[0], pixel[1], pixel[2], pixel[3]};
}

/// Takes the renderer's place: draws everything blue, and then the lower half green.
struct Painter : RefTarget {
  int asked = 0, drawn = 0;
  void Draw() {
    ++asked;
    if (!window->drawing()) return;
    ++drawn;
    glClearColor(0, 0, 1, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_SCISSOR_TEST);  // left enabled on purpose: later drawing must not depend on it
    // OpenGL counts rows from the bottom, so with a height of 160 this covers the rows 80 to 159
    // of the captured image, which counts from the top.
    glScissor(0, 0, window->size().x, window->size().y / 2);
    glClearColor(0, 1, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
  }
};

TEST(Window, DrawsTheFrameAndTheOverlayOverItWithoutADisplay) {
  Stage stage;
  Painter painter;
  frame->draw.Add(&painter, &Painter::Draw);
  window->OpenOffscreen({90, 160});
  stage.Frames(3);
  EXPECT_EQ(painter.asked, 3);
  EXPECT_EQ(painter.drawn, 0) << "a frame that nobody looks at isn't sent to the graphics library";

  overlay->DrawBox({10, 20}, {30, 40}, {1, 0, 0, 1});
  // Half of red over blue is 127.5 of each, hence the checks for 128 and 127 with a tolerance of
  // 1.
  overlay->DrawBox({50, 20}, {30, 40}, {1, 0, 0, 0.5f});
  const Image image = window->Capture();
  EXPECT_EQ(painter.drawn, 1);
  ASSERT_EQ(image.width, 90);
  ASSERT_EQ(image.height, 160);
  EXPECT_EQ(At(image, 0, 0), Pixel({0, 0, 255, 255}));
  EXPECT_EQ(At(image, 0, 159), Pixel({0, 255, 0, 255}));
  EXPECT_EQ(At(image, 9, 20), Pixel({0, 0, 255, 255}));
  EXPECT_EQ(At(image, 10, 20), Pixel({255, 0, 0, 255})) << "pixels count from the top left";
  // The box starts at 10, 20 and is 30 by 40 large, so its last column is 39 and its last row 59.
  EXPECT_EQ(At(image, 39, 59), Pixel({255, 0, 0, 255}));
  EXPECT_EQ(At(image, 40, 60), Pixel({0, 0, 255, 255}));
  EXPECT_NEAR(At(image, 60, 30)[0], 128, 1);
  EXPECT_NEAR(At(image, 60, 30)[2], 127, 1);
  EXPECT_EQ(window->Capture().pixels, image.pixels);

  stage.Frames();
  EXPECT_EQ(At(window->Capture(), 10, 20), Pixel({0, 0, 255, 255}))
      << "the overlay has to be drawn again in each frame";
}

TEST(Window, SavesPicturesAsPng) {
  Stage stage;
  Image image{2, 2, {255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 1, 2, 3, 255}};
  const std::string file = stage.folder / "picture.png";
  SavePng(image, file);
  const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> read(IMG_Load(file.c_str()), SDL_FreeSurface);
  ASSERT_TRUE(read);
  const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> same(
      SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
  // Rows are compared one at a time because a surface may pad them: pitch can exceed the 8 bytes
  // of two pixels.
  for (int y = 0; y < 2; ++y)
    EXPECT_EQ(std::memcmp(static_cast<char*>(same->pixels) + y * same->pitch, image.At(0, y), 8), 0);
  EXPECT_THROW(SavePng(image, (stage.folder / "none" / "picture.png").string()), std::runtime_error);
}

struct Counter : RefTarget {
  int count = 0;
  void Resized() { ++count; }
};

TEST(Window, DrawsFewerPixelsForWeakDevicesEvenAfterAResize) {
  Stage stage;
  Counter counter;
  window->resized.Add(&counter, &Counter::Resized);
  window->Resize({1080, 2340});
  window->SetDrawingSize({810, 1755});
  EXPECT_EQ(window->size(), glm::ivec2(810, 1755));
  EXPECT_EQ(window->density(), 240) << "an inch of the screen has 320 pixels, and 240 of the drawing's";
  window->Resize({1080, 2340});
  EXPECT_EQ(counter.count, 2) << "the same size isn't a change";
  // The scale is kept, not the drawing size: 810 / 1080 is 0.75, which turns 540 by 1000 into 405
  // by 750.
  window->Resize({540, 1000});
  EXPECT_EQ(window->size(), glm::ivec2(405, 750));
  EXPECT_EQ(counter.count, 3);
}

}  // namespace
}  // namespace play
