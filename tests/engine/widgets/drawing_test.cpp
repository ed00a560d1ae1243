/*
 * Checks by pixels and by counted costs how widgets, pictures, letters and models get onto the
 * screen. A typical test builds a small scene, takes a picture with Capture and compares single
 * pixels with colours worked out by hand; the ScreenCost tests compare draw calls or memory
 * allocations between pictures instead. DrawnScreens keeps the picture as a copy, so ColorAt sees
 * a change to the scene after the next Capture and not before. Positions are units from the middle
 * of the screen with y upwards, and a size reaches half to either side. Of two overlapping widgets
 * the one made later is on top, unless depth, a camera or a ModelView decides otherwise.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/core/text.h"
#include "engine/device/image.h"
#include "engine/draw/graphics.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/widgets/controls/pointer.h"
#include "engine/widgets/model_view.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/text/glyph_cache.h"
#include "engine/widgets/text/label.h"
#include "tests/engine/widgets/screens.h"
#include "tests/support/allocations.h"

namespace play {
namespace {

// Keeps the last picture beside the stage, so that several points of one frame can be compared.
// Some tests rely on the default size of 720 × 1280: in CamerasDrawTheirLayersInTheirOrder the
// lower half of the screen has its middle at -320, a quarter of 1280.
struct DrawnScreens : Screens {
  explicit DrawnScreens(glm::ivec2 size = {720, 1280}) : Screens(size, true) {}

  /// Takes a picture of the next frame. Saves it if it has a name and the environment variable PICTURES names a folder.
  const Image& Capture(const std::string& name = {}) {
    // The frame runs before the picture, so that components can react to what the test has just
    // changed. The tests that count allocations call window->Capture() directly and so leave this
    // step out of their numbers.
    stage.Frames(1);
    image = window->Capture();
    if (const char* folder = std::getenv("PICTURES"); folder && !name.empty())
      SavePng(image, std::string(folder) + "/" + name + ".png");
    return image;
  }
  // Needs a Capture first and a position on the screen. Pixel counts rows from the bottom and the
  // image counts them from the top, hence the flip: in a picture 1280 high, row 0 is read from row
  // 1279. Alpha is left out of the result.
  glm::ivec3 ColorAt(glm::vec2 position) const {  // in units from the middle of the screen
    const glm::vec2 pixel = Pixel(position);
    const std::uint8_t* color = image.At(static_cast<int>(pixel.x), image.height - 1 - static_cast<int>(pixel.y));
    return {color[0], color[1], color[2]};
  }
  // Tinting a white sprite gives the tint itself, so tests can expect exact values such as 255, 0,
  // 0 for red. The result is a Widget because colour, depth and material, which tests change
  // later, belong to that type.
  Widget& PutColor(const std::string& name, glm::vec2 position, glm::ivec2 size, glm::vec4 color,
                   Object* parent = nullptr) {
    Sprite& sprite = Put<Sprite>(name, position, size, parent);
    sprite.sprite = "white";
    sprite.color = color;
    return sprite;
  }
  Image image;
};
constexpr glm::vec4 red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1}, white{1, 1, 1, 1};

TEST(Drawing, WhatIsOnTopIsSeen) {
  DrawnScreens screens;
  // One reaches from -100 to 100, two from -50 to 150 and the child from -20 to 20. At -80 one is
  // alone. At 80 and at 0 two is on top, even of the child, because it comes after one and what
  // one contains.
  Widget& one = screens.PutColor("one", {0, 0}, {200, 200}, red);
  Widget& two = screens.PutColor("two", {50, 0}, {200, 200}, green);
  Widget& child = screens.PutColor("child", {0, 0}, {40, 40}, blue, &one.object());
  screens.Capture("order");
  EXPECT_EQ(screens.ColorAt({-80, 0}), glm::ivec3(255, 0, 0));
  EXPECT_EQ(screens.ColorAt({80, 0}), glm::ivec3(0, 255, 0));
  EXPECT_EQ(screens.ColorAt({0, 0}), glm::ivec3(0, 255, 0));
  // Depth lifts the child above two although its parent stays below. The next points are taken at
  // 30, just outside the child's edge at 20, where half of green over red leaves about 128 of
  // both.
  child.depth = 1;
  two.color.a = 0.5f;
  screens.Capture();
  EXPECT_EQ(screens.ColorAt({0, 0}), glm::ivec3(0, 0, 255));
  EXPECT_NEAR(screens.ColorAt({30, 0}).x, 128, 2);
  EXPECT_NEAR(screens.ColorAt({30, 0}).y, 128, 2);
  one.color.a = 0;  // makes the widget's children transparent, too
  screens.Capture();
  EXPECT_NE(screens.ColorAt({0, 0}).z, 255);
}

TEST(Drawing, APressDarkensWhatLiesOnTheWidget) {
  DrawnScreens screens;
  Widget& button = screens.Put<Widget>("button", {0, 0}, {200, 200});
  screens.PutColor("icon", {0, 0}, {40, 40}, white, &button.object());
  // No touch is simulated: the look is set directly on the button and nothing on the icon. The
  // icon is white, so multiplying it by the tint must give the tint, which shows that the look
  // reaches children.
  button.pressedLook.tint = red;
  screens.Capture();
  EXPECT_EQ(screens.ColorAt({0, 0}), glm::ivec3(255, 0, 0));
}

TEST(Drawing, PanelsClipAndFade) {
  DrawnScreens screens;
  Object& list = MakeObject("list", &screens.root);
  // A clip is a middle and a size, so this one keeps x from -100 to 100 and y from -50 to 50.
  Panel& panel = list.Add<Panel>([](Panel& made) { made.clip = {0, 0, 200, 100}; });
  screens.PutColor("row", {0, 0}, {400, 400}, red, &list);
  Object& inner = MakeObject("inner", &list);
  // Alone this clip would keep x from 30 to 130 and y from -200 to 200. Inside the list's clip, x
  // from 30 to 100 and y from -50 to 50 remain. That is why 90, 45 is green, while 110, 0 and 90,
  // 55 are cut by the outer panel, and 0, 45 still shows the red row.
  inner.Add<Panel>([](Panel& made) { made.clip = {80, 0, 100, 400}; });
  screens.PutColor("deep", {0, 0}, {400, 400}, green, &inner);
  screens.Capture("panels");
  EXPECT_EQ(screens.ColorAt({0, 45}), glm::ivec3(255, 0, 0));
  EXPECT_NE(screens.ColorAt({0, 55}).x, 255);
  EXPECT_EQ(screens.ColorAt({90, 45}), glm::ivec3(0, 255, 0)) << "clipped by both";
  EXPECT_NE(screens.ColorAt({110, 0}).y, 255);
  EXPECT_NE(screens.ColorAt({90, 55}).y, 255);
  // The row is pure red, so green at this point can come from the background alone, once the panel
  // lets it through.
  panel.alpha = 0.5f;
  screens.Capture();
  EXPECT_GT(screens.ColorAt({0, 45}).y, 50);
}

TEST(Drawing, ATranslucentLabelShowsNoOutlineThroughItsLetters) {
  DrawnScreens screens;
  screens.PutColor("ground", {0, 0}, {720, 400}, white);
  Label& label = MakeObject("label", &screens.root).Add<Label>([](Label& made) {
    made.text = "IIII";
    made.fontSize = 160;
    // Half of red over white is 255, 128, 128. If the black outline lay under the letter as well,
    // white would first fall to 128 and the letter would then give about 191, 64, 64.
    made.color = {1, 0, 0, 0.5f};
    made.outline = {{0, 0, 0, 1}, 16};
    made.shadow = {{0, 0, 0, 1}, {}};
  });
  screens.Capture("translucent");
  const Rectangle box = label.rectangle();
  // Four equal letters share the box, so an eighth of its width is the middle of the first one and
  // a quarter is the border between the first two. There the outlines of both letters overlap:
  // drawn once at half alpha they leave 128 of white, drawn twice they would leave 64.
  const glm::vec2 letter{box.low.x + box.size().x / 8, 0}, between{box.low.x + box.size().x / 4, 0};
  EXPECT_NEAR(screens.ColorAt(letter).x, 255, 3);
  EXPECT_NEAR(screens.ColorAt(letter).y, 128, 3);
  EXPECT_NEAR(screens.ColorAt(between).x, 128, 3) << "and outlines of neighbours don't add up";
}

TEST(Drawing, MarginsAndNeighboursOnThePageDontShow) {
  DrawnScreens screens;
  // White lies beneath, so that a blue edge which is blended or partly transparent would show up
  // as a lighter colour.
  screens.PutColor("ground", {0, 0}, {720, 400}, white);
  Sprite& plain = screens.Put<Sprite>("sprite", {0, 0}, {600, 300});
  plain.sprite = "white";
  plain.color = blue;
  screens.Capture();
  // The sprite ends at 300 to the sides and at 150 above and below. The points lie one or two
  // units inside these edges, and exact blue there means that nothing beside the sprite's own
  // image has been mixed in.
  for (const glm::vec2 edge : {glm::vec2(-299, 0), glm::vec2(298, 0), glm::vec2(0, 148), glm::vec2(0, -149)})
    EXPECT_EQ(screens.ColorAt(edge), glm::ivec3(0, 0, 255));
  // A negative scale turns the corners of the quad the other way round, so it would vanish if back
  // faces were left out.
  plain.object().SetLocalScale({-1, 1, 1});
  screens.Capture();
  EXPECT_EQ(screens.ColorAt({0, 0}), glm::ivec3(0, 0, 255)) << "mirrored, not gone";
}

TEST(Drawing, AnOwnMaterialIsDrawnSeparatelyAndReported) {
  DrawnScreens screens;
  Widget& sprite = screens.PutColor("sprite", {0, 0}, {100, 100}, white);
  sprite.material = std::make_shared<Material>("Sprite");
  int times = 0;
  // The handler runs before the draw and may still change the material. Its green multiplies the
  // white sprite, so a green pixel proves that the change arrives in time. Capture runs a frame
  // and takes a picture, yet the handler must be called once.
  sprite.beforeDraw.Add(&sprite, std::function<void(Material&)>([&](Material& material) {
    ++times;
    material.SetColor(ShaderValueId("_MainColor"), green);
  }));
  screens.Capture();
  EXPECT_EQ(times, 1);
  EXPECT_EQ(screens.ColorAt({0, 0}), glm::ivec3(0, 255, 0));
}

TEST(Drawing, APictureShowsItsTexture) {
  DrawnScreens screens;
  Picture& picture = screens.Put<Picture>("picture", {0, 0}, {100, 100});
  Asset<Texture> texture = Texture::Make(2, 2);
  // Without smoothing each of the four pixels fills a quarter of the picture with its exact
  // colour; otherwise neighbours would blend.
  texture->smooth = false;
  const Texture::Pixel colors[] = {{255, 0, 0, 255}, {0, 255, 0, 255}, {0, 0, 255, 255}, {255, 255, 255, 255}};
  std::copy(std::begin(colors), std::end(colors), texture->pixels().begin());
  // The pixels are written on the processor's side first; Apply comes after that, so that the
  // texture has them when it is drawn.
  texture->Apply();
  picture.SetTexture(texture);
  screens.Capture("picture");
  EXPECT_EQ(screens.ColorAt({-25, 25}), glm::ivec3(255, 0, 0));
  EXPECT_EQ(screens.ColorAt({25, 25}), glm::ivec3(0, 255, 0));
  EXPECT_EQ(screens.ColorAt({-25, -25}), glm::ivec3(0, 0, 255));
  // The area is a part of the texture, measured from its lower left corner. Starting at a half
  // both ways it covers the upper right pixel, and this one now fills the whole picture, so the
  // corner that was blue turns green. Measured from the top it would have been the white pixel.
  picture.area = {0.5f, 0.5f, 0.5f, 0.5f};
  screens.Capture();
  EXPECT_EQ(screens.ColorAt({-25, -25}), glm::ivec3(0, 255, 0));
  // A quad is given by two opposite corners. This one is a strip from -50 to -40, so the middle of
  // the picture is no longer covered.
  picture.SetQuads({{{-50, -50}, {-40, 50}}});
  screens.Capture();
  EXPECT_EQ(screens.ColorAt({-45, 0}), glm::ivec3(0, 255, 0));
  EXPECT_NE(screens.ColorAt({0, 0}).y, 255);
}

TEST(Drawing, CamerasDrawTheirLayersInTheirOrder) {
  DrawnScreens screens;
  // Layers are a mask with one bit for each layer, so 1 means layer 0. With the first camera kept
  // to that layer and the second to layer 5, there is none for layer 9, and For returns nullptr.
  WidgetCamera::For(0)->camera().layers = 1;
  Object& eye = MakeObject("overlay", &screens.root);
  eye.Add<Camera>([](Camera& camera) {
    camera.layers = 1 << 5;
    camera.order = 1;
    // The viewport is a share of the screen from its lower left corner: full width and the lower
    // half, from -640 to 0.
    camera.viewport = {0, 0, 1, 0.5f};
  });
  WidgetCamera& second = eye.Add<WidgetCamera>();
  EXPECT_EQ(WidgetCamera::For(5), &second);
  EXPECT_EQ(WidgetCamera::For(9), nullptr);

  // The mark is made before the larger blue sprite, but its camera has the higher order and draws
  // over it. Squeezed into half the height, its 200 units become 100, from -370 to -270 around
  // -320. So -372 already shows blue, which reaches down to -400.
  Widget& mark = screens.PutColor("mark", {0, 0}, {200, 200}, red);
  mark.object().layer = 5;
  screens.PutColor("later", {0, 0}, {400, 800}, blue);
  screens.Capture("cameras");
  EXPECT_EQ(screens.ColorAt({0, -320}), glm::ivec3(255, 0, 0)) << "its middle is that of the viewport";
  EXPECT_EQ(screens.ColorAt({0, -372}), glm::ivec3(0, 0, 255)) << "half as high, half as large";
  EXPECT_EQ(screens.ColorAt({0, 0}), glm::ivec3(0, 0, 255));
  EXPECT_EQ(pointerInput->TargetAt(screens.Pixel({0, -320})).object->name, "mark");
  EXPECT_EQ(pointerInput->TargetAt(screens.Pixel({0, 0})).object->name, "later");
}

TEST(Drawing, LettersMakeRoomForEachOtherAndNoneIsMissing) {
  DrawnScreens screens;
  // Writes count letters that follow each other in Unicode, one per label, and a dash below them.
  // Since the labels share a parent, a whole batch can be switched off at once.
  const auto write = [&](char32_t first, int count) -> Object& {
    Object& all = MakeObject("texts", &screens.root);
    for (int i = 0; i < count; ++i) {
      Label& label = MakeObject("label", &all).Add<Label>([&](Label& made) {
        made.text = EncodeUtf8(static_cast<char32_t>(first + static_cast<char32_t>(i)));
        made.fontSize = 250;
      });
      label.object().SetLocalPosition({i % 30 * 10 - 150, 200, 0});
    }
    Label& mark = MakeObject("mark", &all).Add<Label>([&](Label& made) {
      made.text = "—";
      made.fontSize = 250;
    });
    mark.object().SetLocalPosition({0, -200, 0});
    return all;
  };
  // Looks for the dash along a vertical line through its middle, because its exact height depends
  // on the font. The step of 4 has to be smaller than the dash is thick.
  const auto seesMark = [&] {
    for (float y = -320; y < -80; y += 4)
      if (screens.ColorAt({0, y}) == glm::ivec3(255, 255, 255)) return true;
    return false;
  };
  // This first sign is 0x4e00. The batches below begin 300, 600 and 1024 signs later and hold at
  // most 250, so no sign occurs in two of them and each batch needs new room.
  Object& one = write(U'一', 200);
  screens.Capture("letters");
  EXPECT_TRUE(seesMark());
  one.SetActive(false);
  for (const int first : {300, 600}) {
    screens.stage.Frames(3);
    Object& other = write(static_cast<char32_t>(0x4e00 + first), 200);
    screens.Capture();
    EXPECT_TRUE(seesMark());
    other.SetActive(false);
  }
  // 16u << 20 is 16 MB. Three batches of large letters have been shown by now, so the cache can't
  // simply have grown with each of them.
  EXPECT_LE(glyphCache->bytes(), 16u << 20);
  screens.stage.Frames(3);
  // These letters were last shown several batches ago. They have to appear again, whether or not
  // the cache has given their room away.
  one.SetActive(true);
  screens.Capture();
  EXPECT_TRUE(seesMark());

  write(0x5200, 250);  // together with the first 200, more letters than there is room for
  screens.Capture();
  // Even when the letters shown together need more than the limit, the mark must be drawn; the
  // shortage is reported in the log.
  EXPECT_TRUE(seesMark());
  EXPECT_TRUE(screens.stage.Logged("more than 16 MB")) << glyphCache->bytes();
}

// ---- models

/// A square of this size and colour, which faces the player.
Object& PutModel(Object& parent, float size, const glm::vec4& color, glm::vec3 position = {0, 0, 0}) {
  auto mesh = std::make_shared<Mesh>();
  // The corners lie half a unit from the middle, so the square has a side of 1 and the scale set
  // below is its size in units. The normal points to negative z, where the player is.
  for (const auto& [x, y] : {std::pair{-1, -1}, {-1, 1}, {1, 1}, {1, -1}}) {
    Vertex vertex;
    vertex.position = {static_cast<float>(x) / 2, static_cast<float>(y) / 2, 0};
    vertex.normal = Vertex::PackNormal({0, 0, -1});
    mesh->vertices.push_back(vertex);
  }
  // Two triangles share the diagonal from corner 0 to corner 2. Apply follows once vertices and
  // indices are complete.
  mesh->indices = {0, 1, 2, 0, 2, 3};
  mesh->Apply();
  const auto material = std::make_shared<Material>("Plain");
  material->SetColor(ShaderValueId("_MainColor"), color);
  Object& object = MakeObject("model", &parent);
  object.SetLocalPosition(position);
  object.SetLocalScale(size);
  object.Add<MeshRenderer>([&](MeshRenderer& renderer) {
    renderer.SetMesh(mesh);
    renderer.materials = {material};
  });
  return object;
}

TEST(ModelView, IsDrawnBetweenTheWidgets) {
  for (const float angle : {0.0f, 20.0f}) {
    DrawnScreens screens;
    // The first round keeps the stage's own camera. The second replaces it by one with an angle of
    // 20 and expects the same colours at the same points.
    if (angle > 0) {
      Destroy(&WidgetCamera::For(0)->object());
      Object& eye = MakeObject("camera", &screens.root);
      eye.Add<Camera>();
      eye.Add<WidgetCamera>([&](WidgetCamera& camera) { camera.angle = angle; });
    }
    screens.PutColor("card", {0, 0}, {400, 400}, white);
    Object& hero = MakeObject("hero", &screens.root);
    ModelView& view = hero.Add<ModelView>();
    Widget& name = screens.PutColor("name", {0, 0}, {400, 40}, blue);
    screens.Capture();
    // Red covers x from -100 to 100 and green from -40 to 160. Where both lie, at 80, red has to
    // win by its smaller z although green is added later.
    Object& model = PutModel(hero, 200, red, {0, 0, -250});  // added after the first picture; close to the player
    PutModel(hero, 200, green, {60, 0, 100});
    screens.Capture("models");
    EXPECT_EQ(screens.ColorAt({-80, 60}), glm::ivec3(255, 0, 0)) << angle;
    EXPECT_EQ(screens.ColorAt({80, 60}), glm::ivec3(255, 0, 0)) << "models hide each other by their distance";
    EXPECT_EQ(screens.ColorAt({140, 60}), glm::ivec3(0, 255, 0));
    EXPECT_EQ(screens.ColorAt({0, 0}), glm::ivec3(0, 0, 255)) << "and neither card nor name";
    EXPECT_EQ(screens.ColorAt({0, 180}), glm::ivec3(255, 255, 255));

    // With a widget to stand beside, order decides and no longer the place in the tree: 1 puts the
    // models above the name, -1 below it.
    view.beside = name;
    view.order = 1;
    screens.Capture();
    EXPECT_EQ(screens.ColorAt({0, 0}), glm::ivec3(255, 0, 0));
    view.order = -1;
    screens.Capture();
    EXPECT_EQ(screens.ColorAt({0, 0}), glm::ivec3(0, 0, 255));

    // At -60 there is red's square but not green's, which begins at -40. White there means that
    // red is gone and the card shows.
    model.SetLocalPosition({0, 0, 9370});
    screens.Capture();
    EXPECT_EQ(screens.ColorAt({-60, 60}), glm::ivec3(255, 255, 255)) << "it waits behind the scene";
  }
}

TEST(ModelView, KeepsItsSizeWhenTheScreenGetsAnotherShape) {
  DrawnScreens screens;
  Destroy(&WidgetCamera::For(0)->object());
  Object& eye = MakeObject("camera", &screens.root);
  eye.Add<Camera>();
  eye.Add<WidgetCamera>([](WidgetCamera& camera) { camera.angle = 20; });
  // The square reaches from 200 to 400. Points 10 units inside both edges and 10 units above the
  // upper one must keep their colours on a taller and on a wider screen.
  PutModel(screens.root, 200, red, {0, 300, 0});
  for (const glm::ivec2 screen : {glm::ivec2(720, 1680), glm::ivec2(1280, 720)}) {
    window->Resize(screen);
    screens.Capture();
    EXPECT_EQ(screens.ColorAt({0, 390}), glm::ivec3(255, 0, 0)) << screen.x;
    EXPECT_NE(screens.ColorAt({0, 410}), glm::ivec3(255, 0, 0)) << screen.x;
    EXPECT_EQ(screens.ColorAt({0, 210}), glm::ivec3(255, 0, 0)) << screen.x;
  }
}

TEST(ModelView, ThinLayersOfAModelDontFlicker) {
  Screens screens;
  Destroy(&WidgetCamera::For(0)->object());
  Object& eye = MakeObject("eye", &screens.root);
  const Camera& camera = eye.Add<Camera>();
  eye.Add<WidgetCamera>([](WidgetCamera& made) { made.angle = 20; });
  // Moves a point on the plane of the widgets towards the eye and returns its depth after
  // projection. Units become lengths in the scene by 2 / designHeight. Depth from -1 to 1 times 1
  // << 23 gives a range of 1 << 24 steps, and a tenth of a unit has to make a difference of more
  // than ten.
  const auto depth = [&](float pixelsInFront) {  // in steps of a depth buffer with 24 bits
    const float distance = -eye.position().z - pixelsInFront * 2 / Root::designHeight;
    const glm::vec4 clip = camera.Projection() * glm::vec4(0, 0, distance, 1);
    return clip.z / clip.w * (1 << 23);
  };
  EXPECT_GT(depth(0) - depth(0.1f), 10) << "the rims of eyes are hardly further in front of a face";
}

TEST(ModelView, PanelsClipModelsAndDrawThoseWithoutAView) {
  DrawnScreens screens;
  Object& list = MakeObject("list", &screens.root);
  list.Add<Panel>([](Panel& made) { made.clip = {0, 0, 200, 100}; });
  PutModel(list, 300, red);  // first in the tree, but drawn after the panel's widgets
  screens.PutColor("row", {0, 0}, {400, 400}, green, &list);
  // This sprite lies outside the list and comes after it, so it covers the list's model too. The
  // clip ends at 50 above the middle, hence red at 40 and none at 60.
  screens.PutColor("over", {80, 0}, {100, 20}, blue);
  screens.Capture("loose");
  EXPECT_EQ(screens.ColorAt({0, 40}), glm::ivec3(255, 0, 0));
  EXPECT_EQ(screens.ColorAt({80, 0}), glm::ivec3(0, 0, 255));
  EXPECT_NE(screens.ColorAt({0, 60}).x, 255);
}

TEST(ModelView, ModelsFadeWithWhatTheyStandOn) {
  DrawnScreens screens;
  screens.PutColor("ground", {0, 0}, {400, 400}, white);
  Object& popup = MakeObject("popup", &screens.root);
  Panel& panel = popup.Add<Panel>();
  Widget& card = screens.PutColor("card", {0, 0}, {400, 400}, white, &popup);
  Object& hero = MakeObject("hero", &card.object());
  hero.Add<ModelView>();
  // Both models are put into the opaque queue, and still they have to fade. Green stands 100
  // behind red and must stay hidden even while red is translucent.
  for (const auto& [color, z] : {std::pair(red, 0.0f), std::pair(green, 100.0f)})
    PutModel(hero, 200, color, {0, 0, z}).Get<MeshRenderer>()->materials[0]->queue = queues::opaque;
  panel.alpha = 0.5f;
  screens.Capture("fading");
  // Red and white both have 255 in the first channel, so it would drop if the green model shone
  // through. The other two channels tell how much of the white ground remains.
  const auto expect = [&](int remaining, const char* why) {
    EXPECT_EQ(screens.ColorAt({0, 0}).x, 255);
    EXPECT_NEAR(screens.ColorAt({0, 0}).y, remaining, 2) << why;
    EXPECT_NEAR(screens.ColorAt({0, 0}).z, remaining, 2) << why;
  };
  // Half of red over white leaves 255 × 0.5, about 128.
  expect(128, "half of the panel, and nothing of the model behind");
  // The alphas multiply: 0.5 of the card and 0.5 of the panel make 0.25, so 255 × 0.75, about 191,
  // remains of white.
  card.color.a = 0.5f;
  screens.Capture();
  expect(191, "the card's alpha holds for its models, too");

  for (const Object* model : hero.children())
    model->Get<MeshRenderer>()->materials = {std::make_shared<Material>("BlobShadow")};
  // Together with the card's 0.5 this makes an alpha of 0.005. Two black shadows that faint would
  // darken white from 255 to about 252, so more than 250 must remain.
  panel.alpha = 0.01f;
  screens.Capture();
  EXPECT_GT(screens.ColorAt({0, 0}).x, 250) << "a shadow grows lighter, not black";
}

// ---- what it costs

int DrawCalls(DrawnScreens& screens, const std::string& name = {}) {
  // The count is read after the second picture, so that work done when something first appears
  // isn't part of it. Callers subtract the count of an empty screen to get the cost of their own
  // widgets.
  screens.Capture();
  screens.Capture(name);
  return graphics->stats.drawCalls;
}

TEST(ScreenCost, APopupOf500WidgetsNeedsSixCalls) {
  DrawnScreens screens;
  const int empty = DrawCalls(screens);
  Object& card = screens.Put<Sprite>("card", {0, 0}, {700, 1260}).object();
  card.Get<Sprite>()->sprite = "panel";
  for (int row = 0; row < 25; ++row)
    for (int column = 0; column < 5; ++column) {
      // Steps of 136 and 48 leave gaps of 6 and 2 between buttons of 130 × 46, so none overlaps
      // its neighbour. 125 buttons with an icon and two labels each make 500 widgets on the card.
      Sprite& button = screens.Put<Sprite>("button", {column * 136 - 272, 590 - row * 48}, {130, 46}, &card);
      button.sprite = "inset";
      Sprite& icon = screens.Put<Sprite>("icon", {-45, 0}, {36, 36}, &button.object());
      icon.sprite = "coin";
      for (const float y : {10.0f, -10.0f}) {
        Label& label = MakeObject("label", &button.object()).Add<Label>();
        label.text = std::to_string(row * 100 + column) + "m";
        label.fontSize = 18;
        label.object().SetLocalPosition({20, y, 0});
      }
    }
  const int calls = DrawCalls(screens, "popup") - empty;
  EXPECT_LE(calls, 6);
  // Guards the limit above: a popup that isn't drawn would meet it too.
  EXPECT_GT(calls, 0);
}

TEST(ScreenCost, AModelBetweenWidgetsAddsItsOwnCallAndOneMore) {
  DrawnScreens screens;
  const auto card = [&](float y) {
    Sprite& sprite = screens.Put<Sprite>("card", {0, y}, {600, 300});
    sprite.sprite = "panel";
    return &sprite.object();
  };
  for (const float y : {-400.0f, 0.0f, 400.0f}) {
    Object* parent = card(y);
    Object& hero = MakeObject("hero", parent);
    hero.Add<ModelView>();
    Sprite& name = screens.Put<Sprite>("name", {0, 0}, {200, 60}, parent);
    name.sprite = "inset";
  }
  // Measured with the views in place but empty, so that the difference is caused by the models
  // alone.
  const int without = DrawCalls(screens);
  for (Object* parent : screens.root.children())
    if (Object* hero = parent->Child("hero")) PutModel(*hero, 200, red);
  // For each of the three cards one call is for the model and one more because the widgets before
  // and after it can't share a call across it.
  EXPECT_LE(DrawCalls(screens, "heroes") - without, 3 * 2);
}

TEST(ScreenCost, AListScrollsWithoutRebuildingAnything) {
  DrawnScreens screens;
  const int empty = DrawCalls(screens);
  Object& list = MakeObject("list", &screens.root);
  Panel& panel = list.Add<Panel>([](Panel& made) { made.clip = {0, 0, 700, 1000}; });
  for (int i = 0; i < 100; ++i) {
    Sprite& row = screens.Put<Sprite>("row", {0, 450 - i * 100}, {680, 96}, &list);
    row.sprite = "inset";
    for (int j = 0; j < 5; ++j)
      screens.Put<Sprite>("icon", {j * 130 - 300, 0}, {60, 60}, &row.object()).sprite = "coin";
    for (int j = 0; j < 6; ++j)
      screens.Put<Label>("label", {j * 110 - 250, j % 2 * 40 - 20}, {0, 0}, &row.object()).text =
          std::to_string(i * 100 + j);
  }
  const auto scroll = [&](int position) {
    list.SetLocalPosition({0, position, 0});
    // The clip moves against the list, so the window onto it stays where it is on the screen while
    // the rows pass through.
    panel.clipOffset = {0, -position};
    const std::size_t before = Allocations();
    const Image ignored = window->Capture();
    return Allocations() - before;
  };
  const auto positions = {300, 210, 133, 60};
  // The first round visits the positions once, so that memory needed on a first visit is allocated
  // before anything is compared.
  for (const int position : positions) scroll(position);
  // The list already rests at 60, so this picture changes nothing. Its count, with the pixels of
  // the picture itself, is what scrolling has to match. At 133, for example, the second row has
  // its middle at 483 and is cut by the edge at 500.
  const std::size_t resting = scroll(60);
  for (const int position : positions) EXPECT_EQ(scroll(position), resting) << position;
  // Sprites and letters are drawn in separate calls, and so are those that the edges of the view clip.
  EXPECT_LE(graphics->stats.drawCalls - empty, 8);
}

TEST(ScreenCost, ARunsDisplayAllocatesNothing) {
  DrawnScreens screens;
  std::vector<Label*> counters;
  std::vector<Sprite*> bars;
  const int empty = DrawCalls(screens);
  for (int i = 0; i < 60; ++i) {
    const glm::vec2 position(i % 6 * 110 - 280, 600 - i / 6 * 60);
    // Labels and sprites alternate, 30 of each, and the first four of both kinds are kept to be
    // changed.
    if (i % 2) {
      Label& label = screens.Put<Label>("label", position, {0, 0});
      label.text = "label";
      label.outline = {{0, 0, 0, 1}, -1};
      if (counters.size() < 4) counters.push_back(&label);
    } else {
      Sprite& sprite = screens.Put<Sprite>("sprite", position, {100, 24});
      sprite.sprite = "bar_go";
      if (bars.size() < 4) bars.push_back(&sprite);
    }
  }
  std::string number = "0000000";
  // Overwrites the last two digits in place, so the string keeps its length: step 11 gives
  // 0000011. Bars get a share from 1/50 to 1, never 0.
  const auto change = [&](int step) {
    number[6] = static_cast<char>('0' + step % 10);
    number[5] = static_cast<char>('0' + step / 10 % 10);
    for (Label* counter : counters) counter->SetText(number);
    for (Sprite* bar : bars) bar->ShortenTo(static_cast<float>(step % 50 + 1) / 50);
  };
  for (int step = 0; step < 12; ++step) {  // until every digit has been drawn once and all memory is allocated
    change(step);
    window->Capture();
  }
  std::size_t allocated = 0;
  for (int step = 0; step < 3; ++step) {
    // Each round compares two pictures: one with nothing changed since the last, and one after a
    // change. Both allocate their pixels, which cancel out. The change itself happens before its
    // count begins, so what is measured is the drawing; step + 7 makes sure that the digits really
    // differ.
    change(step);
    const Image ignored = window->Capture();  // its pixels are one allocation
    const std::size_t before = Allocations();
    const Image shot = window->Capture();
    const std::size_t still = Allocations() - before;
    change(step + 7);
    const std::size_t changing = Allocations();
    const Image changed = window->Capture();
    allocated += Allocations() - changing - still;
  }
  EXPECT_EQ(allocated, 0u);
  EXPECT_LE(DrawCalls(screens, "display") - empty, 4);
}

}  // namespace
}  // namespace play
