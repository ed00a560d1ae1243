/*
 * Runs visual effects for a set number of frames or seconds and then checks either the state they
 * leave on materials and objects or the pixels of the captured window. The first tests build
 * single objects or copy a ribbon onto a screen, while the last two need a whole street with a
 * runner. Since the effects depend on time, the frame counts add up within a test, and a check
 * belongs to the moment at which it stands.
 */
#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/core/fields.h"
#include "engine/core/the_one.h"
#include "engine/device/image.h"
#include "engine/device/system_info.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/skin_renderer.h"
#include "game/presentation/effects/flow_light.h"
#include "game/presentation/effects/glow.h"
#include "game/presentation/effects/shaders.h"
#include "game/presentation/effects/speed_stripes.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/runner/character_rendering.h"
#include "game/presentation/runner/character_rendering_effects.h"
#include "game/run/game.h"
#include "game/run/states/flypack.h"
#include "game/track/powerups/helmet.h"
#include "tests/engine/widgets/screens.h"
#include "tests/game/run/plain_street.h"

namespace play {
namespace {

TEST(Effects, LightSweepsPausesAndSweepsAgain) {
  Stage stage;
  Object& sign = MakeObject("sign");
  MeshRenderer& mesh = sign.Add<MeshRenderer>();
  sign.Add<EffectFlowLoightForMesh>([&](EffectFlowLoightForMesh& light) {
    light.render = mesh;
    light.mCurMaterial = std::make_shared<Material>("Flow");
  });
  const auto shines = [&] { return mesh.material()->Number(Shaders::Instance().IsOpenFlowLight) == 1; };
  // The light is on at frame 45, or 0.75 s, and off one frame later. The pause then ends between
  // 2.9 and 3.1 s.
  stage.Frames(45);
  EXPECT_TRUE(shines());
  stage.Frames(1);
  EXPECT_FALSE(shines());
  stage.Seconds(2.9);
  EXPECT_FALSE(shines());
  stage.Seconds(0.2);
  EXPECT_TRUE(shines());
}

/// The ends of a ribbon keep their width when it is stretched. The band of light has to look the same there.
TEST(Effects, OneBandOfLightGlidesOverAWholeRibbon) {
  Screens screens({720, 1280}, true);
  Copy(*Load<Template>("kit/ShiningRibbon")->root, &screens.root);
  // The ribbon's face, in pixels. Without the light, its blue is below `dark`.
  constexpr int left = 130, right = 590, height = 640, dark = 120;
  int seen = 0, width = 0, middle = 0;
  for (int frame = 0; frame < 70; ++frame) {
    screens.stage.Frames(1);
    const Image image = window->Capture();
    const auto isLit = [&](int x) { return image.At(x, height)[2] > dark; };
    // Both ends walk inwards to the first lit pixel. On a dark face they pass each other, with
    // `from` at 590 and `to` at 130, and the frame is left out.
    int from = left, to = right;
    while (from < right && !isLit(from)) ++from;
    while (to > left && !isLit(to)) --to;
    if (from == left || to == right || from > to) continue;  // the band isn't completely on the face
    // The first complete band has no predecessor and only gives the values to compare with. After
    // that, the band must keep its width and move about 10 pixels a frame.
    if (seen++ > 0) {
      EXPECT_NEAR(to - from, width, 2) << frame;
      EXPECT_NEAR((to + from) / 2 - middle, 10, 1) << frame;
    }
    width = to - from;
    middle = (to + from) / 2;
  }
  // Without this, a ribbon that never shines would pass. The face is 460 pixels wide, which takes
  // 46 frames at 10 pixels each, less those in which the band touches an edge.
  EXPECT_GT(seen, 35);
}

/// On these phones, a column of pixels lies on the seam of two slices. It used to shine from top to bottom.
TEST(Effects, ARibbonHasNoLineOfLightBesideTheBand) {
  for (const int phone : {1206, 1220, 1344}) {
    Screens screens({phone, phone * 16 / 9}, true);
    Copy(*Load<Template>("kit/ShiningRibbon")->root, &screens.root);
    // The second number counts from the first capture, so the pictures are taken after 14 and 60
    // frames.
    for (const int frames : {14, 46}) {  // the band is near the left seam, then near the right one
      screens.stage.Frames(frames);
      const Image image = window->Capture();
      const auto light = [&](int x) { return image.At(x, image.height / 2)[2]; };
      int lines = 0;
      // The face has the same share of the width as at 720 pixels; for 1206 it runs from 217 to
      // 987. A narrow line is brighter than the pixels two steps away on both sides, whereas the
      // slope of the band is brighter than one side only.
      for (int x = phone * 130 / 720; x < phone * 590 / 720; ++x)
        if (light(x) > std::max(light(x - 2), light(x + 2)) + 4) ++lines;
      EXPECT_EQ(lines, 0) << phone;
    }
  }
}

TEST(Effects, CoinsGlowOnStrongDevicesOnly) {
  for (const int processors : {8, 1}) {
    Stage stage;
    // The number has to be set before the glow is made and shown, which decides by it whether to
    // have a renderer.
    systemInfo->processorCount = processors;
    for (const char* of : {"coin", "key"}) {
      Object& thing = MakeObject(of);
      Object& glow = MakeObject("glow", &thing);
      MakeObject("halo", &glow).Add<MeshRenderer>();
      Glow& shown = glow.Add<Glow>();
      shown.SetVisible(true);
      // Of the four combinations, only the coin on one processor stays without a glow. A key glows
      // on both devices.
      EXPECT_EQ(static_cast<bool>(shown.meshRenderer), processors == 8 || std::string_view(of) == "key")
          << of << processors;
    }
  }
}

TEST(Effects, WhatComesAgainLastsAsLongAgain) {
  PlainStreet street;
  // The figure isn't there from the first frame, and `glows` reads the material of its renderer.
  CharacterModel& figure = *street.runner().characterModel;
  while (!figure.currentRender()) street.Frame();
  const auto glows = [&] { return figure.currentRender()->material()->Number(Shaders::Instance().Factor) != 1; };
  const auto celebrates = [] { return TheOne<CharacterRenderingEffects>()->CelebratePS->active(); };
  // The second round starts 0.4 s after the first, while its effects still run. The checks below
  // come 0.4, 1.3 and 1.7 s after the second start. If the first start still set the end, the
  // celebration would be over at the middle check, 1.7 s after it.
  for (int twice = 0; twice < 2; ++twice) {
    figure.PlayLevelup();
    CharacterRendering::Instance()->ActivateCelebratePs();
    street.RunFor(0.4);
  }
  EXPECT_TRUE(glows());
  street.RunFor(0.9);
  EXPECT_FALSE(glows());
  EXPECT_TRUE(celebrates());
  street.RunFor(0.4);
  EXPECT_FALSE(celebrates());
}

TEST(Effects, StripesShowSpeedAndNothingElse) {
  PlainStreet street;
  const SpeedStripes& stripes = *SpeedStripes::Instance();
  // Both parts are needed: an enabled renderer without an active animator doesn't count as
  // stripes.
  const auto shown = [&] { return stripes._renderer->enabled() && stripes._animator->active(); };
  Flypack& flight = *Flypack::Instance();
  flight.OnStart(false);
  EXPECT_FALSE(shown());
  flight.OnStart(true);
  EXPECT_TRUE(shown());
  // The helmet is a second reason for the stripes, so the end of the headstart must leave them on.
  Helmet::Instance().IsActive = true;
  flight.OnDeactivateTurboHeadstart();
  EXPECT_TRUE(shown());
  street.game().OnStageMenuSequence();
  street.RunFor(0.6);  // no earlier fade may show them again
  EXPECT_FALSE(shown());
}

}  // namespace
}  // namespace play
