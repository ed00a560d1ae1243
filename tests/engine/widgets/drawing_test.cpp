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

struct Drawn : Screens {
  explicit Drawn(glm::ivec2 size = {720, 1280}) : Screens(size, true) {}

  /// Takes a picture of the next frame. Saves it if it has a name and the environment variable PICTURES names a folder.
  const Image& Shoot(const std::string& name = {}) {
    stage.Frames(1);
    image = window->Capture();
    if (const char* folder = std::getenv("PICTURES"); folder && !name.empty())
      SavePng(image, std::string(folder) + "/" + name + ".png");
    return image;
  }
  glm::ivec3 At(glm::vec2 place) const {  // in units from the middle of the screen
    const glm::vec2 pixel = Pixel(place);
    const std::uint8_t* color = image.At(static_cast<int>(pixel.x), image.height - 1 - static_cast<int>(pixel.y));
    return {color[0], color[1], color[2]};
  }
  Widget& Plain(const std::string& name, glm::vec2 place, glm::ivec2 size, glm::vec4 color, Object* parent = nullptr) {
    Sprite& sprite = Put<Sprite>(name, place, size, parent);
    sprite.sprite = "white";
    sprite.color = color;
    return sprite;
  }
  Image image;
};
constexpr glm::vec4 red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1}, white{1, 1, 1, 1};

TEST(Drawing, WhatIsOnTopIsSeen) {
  Drawn drawn;
  Widget& one = drawn.Plain("one", {0, 0}, {200, 200}, red);
  Widget& two = drawn.Plain("two", {50, 0}, {200, 200}, green);
  Widget& child = drawn.Plain("child", {0, 0}, {40, 40}, blue, &one.object());
  drawn.Shoot("order");
  EXPECT_EQ(drawn.At({-80, 0}), glm::ivec3(255, 0, 0));
  EXPECT_EQ(drawn.At({80, 0}), glm::ivec3(0, 255, 0));
  EXPECT_EQ(drawn.At({0, 0}), glm::ivec3(0, 255, 0));
  child.depth = 1;
  two.color.a = 0.5f;
  drawn.Shoot();
  EXPECT_EQ(drawn.At({0, 0}), glm::ivec3(0, 0, 255));
  EXPECT_NEAR(drawn.At({30, 0}).x, 128, 2);
  EXPECT_NEAR(drawn.At({30, 0}).y, 128, 2);
  one.color.a = 0;  // makes the widget's children transparent, too
  drawn.Shoot();
  EXPECT_NE(drawn.At({0, 0}).z, 255);
}

TEST(Drawing, APressDarkensWhatLiesOnTheWidget) {
  Drawn drawn;
  Widget& place = drawn.Put<Widget>("place", {0, 0}, {200, 200});
  drawn.Plain("icon", {0, 0}, {40, 40}, white, &place.object());
  place.press.tint = red;
  drawn.Shoot();
  EXPECT_EQ(drawn.At({0, 0}), glm::ivec3(255, 0, 0));
}

TEST(Drawing, PanelsCutAndFade) {
  Drawn drawn;
  Object& list = MakeObject("list", &drawn.root);
  Panel& panel = list.Add<Panel>([](Panel& made) { made.clip = {0, 0, 200, 100}; });
  drawn.Plain("row", {0, 0}, {400, 400}, red, &list);
  Object& inner = MakeObject("inner", &list);
  inner.Add<Panel>([](Panel& made) { made.clip = {80, 0, 100, 400}; });
  drawn.Plain("deep", {0, 0}, {400, 400}, green, &inner);
  drawn.Shoot("panels");
  EXPECT_EQ(drawn.At({0, 45}), glm::ivec3(255, 0, 0));
  EXPECT_NE(drawn.At({0, 55}).x, 255);
  EXPECT_EQ(drawn.At({90, 45}), glm::ivec3(0, 255, 0)) << "cut by both";
  EXPECT_NE(drawn.At({110, 0}).y, 255);
  EXPECT_NE(drawn.At({90, 55}).y, 255);
  panel.alpha = 0.5f;
  drawn.Shoot();
  EXPECT_GT(drawn.At({0, 45}).y, 50);
}

TEST(Drawing, ATranslucentLabelShowsNoOutlineThroughItsLetters) {
  Drawn drawn;
  drawn.Plain("ground", {0, 0}, {720, 400}, white);
  Label& label = MakeObject("label", &drawn.root).Add<Label>([](Label& made) {
    made.text = "IIII";
    made.fontSize = 160;
    made.color = {1, 0, 0, 0.5f};
    made.outline = {{0, 0, 0, 1}, 16};
    made.shadow = {{0, 0, 0, 1}, {}};
  });
  drawn.Shoot("translucent");
  const Rectangle place = label.rectangle();
  const glm::vec2 letter{place.low.x + place.size().x / 8, 0}, between{place.low.x + place.size().x / 4, 0};
  EXPECT_NEAR(drawn.At(letter).x, 255, 3);
  EXPECT_NEAR(drawn.At(letter).y, 128, 3);
  EXPECT_NEAR(drawn.At(between).x, 128, 3) << "and outlines of neighbours don't add up";
}

TEST(Drawing, MarginsAndNeighboursOnThePageDontShow) {
  Drawn drawn;
  drawn.Plain("ground", {0, 0}, {720, 400}, white);
  Sprite& plain = drawn.Put<Sprite>("sprite", {0, 0}, {600, 300});
  plain.sprite = "white";
  plain.color = blue;
  drawn.Shoot();
  for (const glm::vec2 edge : {glm::vec2(-299, 0), glm::vec2(298, 0), glm::vec2(0, 148), glm::vec2(0, -149)})
    EXPECT_EQ(drawn.At(edge), glm::ivec3(0, 0, 255));
  plain.object().SetLocalScale({-1, 1, 1});
  drawn.Shoot();
  EXPECT_EQ(drawn.At({0, 0}), glm::ivec3(0, 0, 255)) << "mirrored, not gone";
}

TEST(Drawing, AnOwnMaterialIsDrawnSeparatelyAndReported) {
  Drawn drawn;
  Widget& sprite = drawn.Plain("sprite", {0, 0}, {100, 100}, white);
  sprite.material = std::make_shared<Material>("Sprite");
  int times = 0;
  sprite.beforeDraw.Add(&sprite, std::function<void(Material&)>([&](Material& material) {
    ++times;
    material.SetColor(ShaderValueId("_MainColor"), green);
  }));
  drawn.Shoot();
  EXPECT_EQ(times, 1);
  EXPECT_EQ(drawn.At({0, 0}), glm::ivec3(0, 255, 0));
}

TEST(Drawing, APictureShowsItsTexture) {
  Drawn drawn;
  Picture& picture = drawn.Put<Picture>("picture", {0, 0}, {100, 100});
  Asset<Texture> texture = Texture::Make(2, 2);
  texture->smooth = false;
  const Texture::Pixel colors[] = {{255, 0, 0, 255}, {0, 255, 0, 255}, {0, 0, 255, 255}, {255, 255, 255, 255}};
  std::copy(std::begin(colors), std::end(colors), texture->pixels().begin());
  texture->Apply();
  picture.SetTexture(texture);
  drawn.Shoot("picture");
  EXPECT_EQ(drawn.At({-25, 25}), glm::ivec3(255, 0, 0));
  EXPECT_EQ(drawn.At({25, 25}), glm::ivec3(0, 255, 0));
  EXPECT_EQ(drawn.At({-25, -25}), glm::ivec3(0, 0, 255));
  picture.area = {0.5f, 0.5f, 0.5f, 0.5f};
  drawn.Shoot();
  EXPECT_EQ(drawn.At({-25, -25}), glm::ivec3(0, 255, 0));
  picture.SetQuads({{{-50, -50}, {-40, 50}}});
  drawn.Shoot();
  EXPECT_EQ(drawn.At({-45, 0}), glm::ivec3(0, 255, 0));
  EXPECT_NE(drawn.At({0, 0}).y, 255);
}

TEST(Drawing, CamerasDrawTheirLayersInTheirOrder) {
  Drawn drawn;
  WidgetCamera::For(0)->camera().layers = 1;
  Object& eye = MakeObject("overlay", &drawn.root);
  eye.Add<Camera>([](Camera& camera) {
    camera.layers = 1 << 5;
    camera.order = 1;
    camera.viewport = {0, 0, 1, 0.5f};
  });
  WidgetCamera& second = eye.Add<WidgetCamera>();
  EXPECT_EQ(WidgetCamera::For(5), &second);
  EXPECT_EQ(WidgetCamera::For(9), nullptr);

  Widget& mark = drawn.Plain("mark", {0, 0}, {200, 200}, red);
  mark.object().layer = 5;
  drawn.Plain("later", {0, 0}, {400, 800}, blue);
  drawn.Shoot("cameras");
  EXPECT_EQ(drawn.At({0, -320}), glm::ivec3(255, 0, 0)) << "its middle is that of the viewport";
  EXPECT_EQ(drawn.At({0, -372}), glm::ivec3(0, 0, 255)) << "half as high, half as large";
  EXPECT_EQ(drawn.At({0, 0}), glm::ivec3(0, 0, 255));
  EXPECT_EQ(pointerInput->TargetAt(drawn.Pixel({0, -320})).object->name, "mark");
  EXPECT_EQ(pointerInput->TargetAt(drawn.Pixel({0, 0})).object->name, "later");
}

TEST(Drawing, LettersMakeRoomForEachOtherAndNoneIsMissing) {
  Drawn drawn;
  const auto write = [&](char32_t first, int count) -> Object& {
    Object& all = MakeObject("texts", &drawn.root);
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
  const auto seesMark = [&] {
    for (float y = -320; y < -80; y += 4)
      if (drawn.At({0, y}) == glm::ivec3(255, 255, 255)) return true;
    return false;
  };
  Object& one = write(U'一', 200);
  drawn.Shoot("letters");
  EXPECT_TRUE(seesMark());
  one.SetActive(false);
  for (const int first : {300, 600}) {
    drawn.stage.Frames(3);
    Object& other = write(static_cast<char32_t>(0x4e00 + first), 200);
    drawn.Shoot();
    EXPECT_TRUE(seesMark());
    other.SetActive(false);
  }
  EXPECT_LE(glyphCache->bytes(), 16u << 20);
  drawn.stage.Frames(3);
  one.SetActive(true);
  drawn.Shoot();
  EXPECT_TRUE(seesMark());

  write(0x5200, 250);  // together with the first 200, more letters than there is room for
  drawn.Shoot();
  EXPECT_TRUE(seesMark());
  EXPECT_TRUE(drawn.stage.Logged("more than 16 MB")) << glyphCache->bytes();
}

// ---- models

/// An upright square of this size and colour, which faces the player.
Object& PutModel(Object& parent, float size, const glm::vec4& color, glm::vec3 place = {0, 0, 0}) {
  auto mesh = std::make_shared<Mesh>();
  for (const auto& [x, y] : {std::pair{-1, -1}, {-1, 1}, {1, 1}, {1, -1}}) {
    Vertex corner;
    corner.position = {static_cast<float>(x) / 2, static_cast<float>(y) / 2, 0};
    corner.normal = Vertex::PackNormal({0, 0, -1});
    mesh->vertices.push_back(corner);
  }
  mesh->indices = {0, 1, 2, 0, 2, 3};
  mesh->Apply();
  const auto material = std::make_shared<Material>("Plain");
  material->SetColor(ShaderValueId("_MainColor"), color);
  Object& object = MakeObject("model", &parent);
  object.SetLocalPosition(place);
  object.SetLocalScale(size);
  object.Add<MeshRenderer>([&](MeshRenderer& renderer) {
    renderer.SetMesh(mesh);
    renderer.materials = {material};
  });
  return object;
}

TEST(ModelView, StandsAtItsPlaceBetweenTheWidgets) {
  for (const float angle : {0.0f, 20.0f}) {
    Drawn drawn;
    if (angle > 0) {
      Destroy(&WidgetCamera::For(0)->object());
      Object& eye = MakeObject("camera", &drawn.root);
      eye.Add<Camera>();
      eye.Add<WidgetCamera>([&](WidgetCamera& camera) { camera.angle = angle; });
    }
    drawn.Plain("card", {0, 0}, {400, 400}, white);
    Object& hero = MakeObject("hero", &drawn.root);
    ModelView& view = hero.Add<ModelView>();
    Widget& name = drawn.Plain("name", {0, 0}, {400, 40}, blue);
    drawn.Shoot();
    Object& model = PutModel(hero, 200, red, {0, 0, -250});  // added after the first picture; close to the player
    PutModel(hero, 200, green, {60, 0, 100});
    drawn.Shoot("models");
    EXPECT_EQ(drawn.At({-80, 60}), glm::ivec3(255, 0, 0)) << angle;
    EXPECT_EQ(drawn.At({80, 60}), glm::ivec3(255, 0, 0)) << "models hide each other by their distance";
    EXPECT_EQ(drawn.At({140, 60}), glm::ivec3(0, 255, 0));
    EXPECT_EQ(drawn.At({0, 0}), glm::ivec3(0, 0, 255)) << "and neither card nor name";
    EXPECT_EQ(drawn.At({0, 180}), glm::ivec3(255, 255, 255));

    view.beside = name;
    view.order = 1;
    drawn.Shoot();
    EXPECT_EQ(drawn.At({0, 0}), glm::ivec3(255, 0, 0));
    view.order = -1;
    drawn.Shoot();
    EXPECT_EQ(drawn.At({0, 0}), glm::ivec3(0, 0, 255));

    model.SetLocalPosition({0, 0, 9370});
    drawn.Shoot();
    EXPECT_EQ(drawn.At({-60, 60}), glm::ivec3(255, 255, 255)) << "it waits behind the scene";
  }
}

TEST(ModelView, KeepsItsSizeWhenTheScreenGetsAnotherShape) {
  Drawn drawn;
  Destroy(&WidgetCamera::For(0)->object());
  Object& eye = MakeObject("camera", &drawn.root);
  eye.Add<Camera>();
  eye.Add<WidgetCamera>([](WidgetCamera& camera) { camera.angle = 20; });
  PutModel(drawn.root, 200, red, {0, 300, 0});
  for (const glm::ivec2 screen : {glm::ivec2(720, 1680), glm::ivec2(1280, 720)}) {
    window->Resize(screen);
    drawn.Shoot();
    EXPECT_EQ(drawn.At({0, 390}), glm::ivec3(255, 0, 0)) << screen.x;
    EXPECT_NE(drawn.At({0, 410}), glm::ivec3(255, 0, 0)) << screen.x;
    EXPECT_EQ(drawn.At({0, 210}), glm::ivec3(255, 0, 0)) << screen.x;
  }
}

TEST(ModelView, PanelsCutModelsAndCarryThoseWithoutAView) {
  Drawn drawn;
  Object& list = MakeObject("list", &drawn.root);
  list.Add<Panel>([](Panel& made) { made.clip = {0, 0, 200, 100}; });
  PutModel(list, 300, red);  // first in the tree, but drawn after the panel's widgets
  drawn.Plain("row", {0, 0}, {400, 400}, green, &list);
  drawn.Plain("over", {80, 0}, {100, 20}, blue);
  drawn.Shoot("loose");
  EXPECT_EQ(drawn.At({0, 40}), glm::ivec3(255, 0, 0));
  EXPECT_EQ(drawn.At({80, 0}), glm::ivec3(0, 0, 255));
  EXPECT_NE(drawn.At({0, 60}).x, 255);
}

TEST(ModelView, ModelsFadeWithWhatTheyStandOn) {
  Drawn drawn;
  drawn.Plain("ground", {0, 0}, {400, 400}, white);
  Object& popup = MakeObject("popup", &drawn.root);
  Panel& panel = popup.Add<Panel>();
  Widget& card = drawn.Plain("card", {0, 0}, {400, 400}, white, &popup);
  Object& hero = MakeObject("hero", &card.object());
  hero.Add<ModelView>();
  for (const auto& [color, z] : {std::pair(red, 0.0f), std::pair(green, 100.0f)})
    PutModel(hero, 200, color, {0, 0, z}).Get<MeshRenderer>()->materials[0]->queue = queues::opaque;
  panel.alpha = 0.5f;
  drawn.Shoot("fading");
  const auto expect = [&](int rest, const char* why) {
    EXPECT_EQ(drawn.At({0, 0}).x, 255);
    EXPECT_NEAR(drawn.At({0, 0}).y, rest, 2) << why;
    EXPECT_NEAR(drawn.At({0, 0}).z, rest, 2) << why;
  };
  expect(128, "half of the panel, and nothing of the model behind");
  card.color.a = 0.5f;
  drawn.Shoot();
  expect(191, "the card's alpha holds for its models, too");

  for (const Object* model : hero.children())
    model->Get<MeshRenderer>()->materials = {std::make_shared<Material>("BlobShadow")};
  panel.alpha = 0.01f;
  drawn.Shoot();
  EXPECT_GT(drawn.At({0, 0}).x, 250) << "a shadow grows lighter, not black";
}

// ---- what it costs

int Calls(Drawn& drawn, const std::string& name = {}) {
  drawn.Shoot();
  drawn.Shoot(name);
  return graphics->stats.drawCalls;
}

TEST(ScreenCost, APopupOf500WidgetsNeedsSixCalls) {
  Drawn drawn;
  const int empty = Calls(drawn);
  Object& card = drawn.Put<Sprite>("card", {0, 0}, {700, 1260}).object();
  card.Get<Sprite>()->sprite = "panel";
  for (int row = 0; row < 25; ++row)
    for (int column = 0; column < 5; ++column) {
      Sprite& button = drawn.Put<Sprite>("button", {column * 136 - 272, 590 - row * 48}, {130, 46}, &card);
      button.sprite = "inset";
      Sprite& icon = drawn.Put<Sprite>("icon", {-45, 0}, {36, 36}, &button.object());
      icon.sprite = "coin";
      for (const float y : {10.0f, -10.0f}) {
        Label& label = MakeObject("label", &button.object()).Add<Label>();
        label.text = std::to_string(row * 100 + column) + "m";
        label.fontSize = 18;
        label.object().SetLocalPosition({20, y, 0});
      }
    }
  const int calls = Calls(drawn, "popup") - empty;
  EXPECT_LE(calls, 6);
  EXPECT_GT(calls, 0);
}

TEST(ScreenCost, AModelBetweenWidgetsAddsItsOwnCallAndOneMore) {
  Drawn drawn;
  const auto card = [&](float y) {
    Sprite& sprite = drawn.Put<Sprite>("card", {0, y}, {600, 300});
    sprite.sprite = "panel";
    return &sprite.object();
  };
  for (const float y : {-400.0f, 0.0f, 400.0f}) {
    Object* parent = card(y);
    Object& hero = MakeObject("hero", parent);
    hero.Add<ModelView>();
    Sprite& name = drawn.Put<Sprite>("name", {0, 0}, {200, 60}, parent);
    name.sprite = "inset";
  }
  const int without = Calls(drawn);
  for (Object* parent : drawn.root.children())
    if (Object* hero = parent->Child("hero")) PutModel(*hero, 200, red);
  EXPECT_LE(Calls(drawn, "heroes") - without, 3 * 2);
}

TEST(ScreenCost, AListScrollsWithoutBuildingAnythingAnew) {
  Drawn drawn;
  const int empty = Calls(drawn);
  Object& list = MakeObject("list", &drawn.root);
  Panel& panel = list.Add<Panel>([](Panel& made) { made.clip = {0, 0, 700, 1000}; });
  for (int i = 0; i < 100; ++i) {
    Sprite& row = drawn.Put<Sprite>("row", {0, 450 - i * 100}, {680, 96}, &list);
    row.sprite = "inset";
    for (int j = 0; j < 5; ++j) drawn.Put<Sprite>("icon", {j * 130 - 300, 0}, {60, 60}, &row.object()).sprite = "coin";
    for (int j = 0; j < 6; ++j)
      drawn.Put<Label>("label", {j * 110 - 250, j % 2 * 40 - 20}, {0, 0}, &row.object()).text =
          std::to_string(i * 100 + j);
  }
  const auto scroll = [&](int place) {
    list.SetLocalPosition({0, place, 0});
    panel.clipOffset = {0, -place};
    const std::size_t before = Allocations();
    const Image ignored = window->Capture();
    return Allocations() - before;
  };
  const auto places = {300, 210, 133, 60};
  for (const int place : places) scroll(place);
  const std::size_t resting = scroll(60);
  for (const int place : places) EXPECT_EQ(scroll(place), resting) << place;
  // Sprites and letters are drawn in separate calls, and so are those that the edges of the view cut.
  EXPECT_LE(graphics->stats.drawCalls - empty, 8);
}

TEST(ScreenCost, ARunsDisplayAllocatesNothing) {
  Drawn drawn;
  std::vector<Label*> counters;
  std::vector<Sprite*> bars;
  const int empty = Calls(drawn);
  for (int i = 0; i < 60; ++i) {
    const glm::vec2 place(i % 6 * 110 - 280, 600 - i / 6 * 60);
    if (i % 2) {
      Label& label = drawn.Put<Label>("label", place, {0, 0});
      label.text = "label";
      label.outline = {{0, 0, 0, 1}, -1};
      if (counters.size() < 4) counters.push_back(&label);
    } else {
      Sprite& sprite = drawn.Put<Sprite>("sprite", place, {100, 24});
      sprite.sprite = "bar_go";
      if (bars.size() < 4) bars.push_back(&sprite);
    }
  }
  std::string number = "0000000";
  const auto change = [&](int step) {
    number[6] = static_cast<char>('0' + step % 10);
    number[5] = static_cast<char>('0' + step / 10 % 10);
    for (Label* counter : counters) counter->SetText(number);
    for (Sprite* bar : bars) bar->Shorten(static_cast<float>(step % 50 + 1) / 50);
  };
  for (int step = 0; step < 12; ++step) {  // until every digit has been drawn once and all memory is allocated
    change(step);
    window->Capture();
  }
  std::size_t made = 0;
  for (int step = 0; step < 3; ++step) {
    change(step);
    const Image ignored = window->Capture();  // its pixels are one allocation
    const std::size_t before = Allocations();
    const Image shot = window->Capture();
    const std::size_t still = Allocations() - before;
    change(step + 7);
    const std::size_t changing = Allocations();
    const Image changed = window->Capture();
    made += Allocations() - changing - still;
  }
  EXPECT_EQ(made, 0u);
  EXPECT_LE(Calls(drawn, "display") - empty, 4);
}

}  // namespace
}  // namespace play
