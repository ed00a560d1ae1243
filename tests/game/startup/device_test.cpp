/*
 * Checks how the start-up adapts to the device: its strength, window, sound and screen shape, and
 * the materials and sky colours it prepares. The tests write to shared objects such as systemInfo
 * and window, let frames pass where a component has to react, and read the outcome from the
 * window, the picture or the shader values. A new stage at the beginning keeps one case from
 * colouring the next.
 */
#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/device/preferences.h"
#include "engine/device/system_info.h"
#include "engine/device/window.h"
#include "engine/draw/shader_values.h"
#include "engine/sound/sound_listener.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/root.h"
#include "game/platform/tavro_sdk.h"
#include "game/startup/device_performance_util.h"
#include "game/startup/dynamic_resolution.h"
#include "game/startup/init_assets.h"
#include "game/startup/launch_adpter.h"
#include "game/startup/settings.h"
#include "tests/game/profile/player.h"
#include "tests/game/ui/controller.h"

namespace play {
namespace {

TEST(Device, IsAsStrongAsItsWeakestPart) {
  Stage stage;
  using enum DevicePerformanceLevel;
  // The lowest rating wins. With 6 processors, 6144 of graphics memory and 8192 of memory the
  // level is High. Memory of 7999 makes it Mid and 3999 Low, graphics memory of 5999 makes it Mid
  // and 1999 Low, and 4 processors are enough for Low. The first case is Low through its maker
  // alone, since its other values exceed those of the High one.
  const struct {
    int maker, processors, graphicsMemory, memory;
    DevicePerformanceLevel level;
  } cases[] = {{0x8086, 16, 9000, 32000, Low}, {1, 4, 6144, 8192, Low}, {1, 6, 4096, 6000, Mid},
               {1, 6, 6144, 8192, High},       {1, 6, 6144, 3999, Low}, {1, 6, 6144, 7999, Mid},
               {1, 6, 1999, 8192, Low},        {1, 6, 5999, 8192, Mid}};
  for (const auto& [maker, processors, graphicsMemory, memory, level] : cases) {
    systemInfo->graphicsVendor = maker;
    systemInfo->processorCount = processors;
    systemInfo->graphicsMemory = graphicsMemory;
    systemInfo->memory = memory;
    EXPECT_EQ(DevicePerformanceUtil::GetDevicePerformanceLevel(), level)
        << processors << " " << graphicsMemory << " " << memory;
  }
}

TEST(Device, DrawsLessWhenItIsWeak) {
  Stage stage;
  window->Resize({1080, 2340});
  // Four processors make the device weak, which has to be known before the component starts.
  systemInfo->processorCount = 4;
  DynamicResolution& resolution = MakeObject("resolution").Add<DynamicResolution>();
  stage.Frames();
  // Three quarters of 1080 by 2340. The two calls below end at half, 540 by 1170, with the shape
  // unchanged.
  EXPECT_EQ(window->size(), glm::ivec2(810, 1755));
  resolution.DownResolution();
  resolution.DownResolution();
  EXPECT_EQ(window->size(), glm::ivec2(540, 1170));
}

TEST(Device, KeepsTheSoundAsThePlayerHasLeftIt) {
  Stage stage;
  SoundListener::SetVolume(0);  // as the start-up does
  // Reading the option also applies it, which is what brings the volume back from 0 to 1.
  EXPECT_TRUE(Settings::optionSound());
  EXPECT_EQ(SoundListener::volume(), 1);
  Settings::SetOptionSound(false);
  EXPECT_EQ(SoundListener::volume(), 0);
  // The fallback is 1, so a 0 can only come from a stored value.
  EXPECT_EQ(preferences->ReadInt("OPTION_SOUND", 1), 0);
}

TEST(LaunchPicture, CoversEveryScreenUnstretched) {
  // The root is at least 720 wide and 1280 high. A 1080 by 2400 screen becomes 720 by 1600, and to
  // fill that height at 9:16 the picture has to be 900 wide. A 1536 by 2048 screen becomes 960 by
  // 1280, and filling its width takes a height of 1706.67, cut to 1706 by the conversion to int.
  const struct {
    glm::ivec2 screen, picture;
  } cases[] = {{{720, 1280}, {720, 1280}}, {{1080, 2400}, {900, 1600}}, {{1536, 2048}, {960, 1706}}};
  for (const auto& [screen, size] : cases) {
    Stage stage;
    Object& root = MakeObject("Screens");
    root.Add<Root>();
    Object& object = MakeObject("loading", &root);
    Picture& picture = MakeObject("picture", &object).Add<Picture>([](Picture& made) { made.size = {720, 1280}; });
    object.Add<LaunchAdpter>([&](LaunchAdpter& adapter) { adapter.texture = &picture; });
    stage.Frames();
    // The size changes after the first frame, so measuring the screen just once would not be
    // enough.
    window->Resize(screen);
    stage.Frames(2);
    EXPECT_EQ(glm::ivec2(picture.width(), picture.height()), size) << screen.x;
  }
}

/// Both special modes are entered through a popup, and the frame of popups begins below a banner or cut-out.
TEST(LaunchPicture, ReachesTheRealEdgesFromAPopupToo) {
  for (const glm::ivec2 shape : {glm::ivec2(720, 1280), glm::ivec2(1080, 2400), glm::ivec2(1536, 2048)}) {
    PlayerStage stage;
    window->Resize(shape);
    const UIScreenController& screens = MakeScreenController();
    const Object& popup = Copy(*Load<Template>("Prefabs/popups/CrazyRunnerLoading")->root, screens.popupAnchor.get());
    stage.Frames(2);
    // The banner comes when the popup is already laid out, so the picture has to follow a frame
    // that moves under it.
    TavroSdk::Instance().ShowBanner(TavroSdk::POS_BANNER_MIDDLE_TOP);
    stage.Frames(2);
    const Root& root = *screens.Get<Root>();
    const Picture& picture = *popup.FindBelow("crazypic")->Get<Picture>();
    // Brings the picture's corners into the root's coordinates, since the popup's frame has its
    // own position and only there can they be compared with the screen.
    const Rectangle seen =
        picture.rectangle().Transformed(glm::inverse(root.object().Matrix()) * picture.object().Matrix());
    const Rectangle screen = root.screen();
    // The picture may stick out beyond the screen but not fall short of it by more than 0.1.
    EXPECT_TRUE(glm::all(glm::lessThan(seen.low, screen.low + 0.1f)))
        << shape.x << ": " << seen.low.x << " " << seen.low.y;
    EXPECT_TRUE(glm::all(glm::greaterThan(seen.high, screen.high - 0.1f)))
        << shape.x << ": " << seen.high.x << " " << seen.high.y;
    // A stretched picture would pass the two checks of the edges, so the shape is checked as well.
    EXPECT_NEAR(seen.size().y / seen.size().x, 16 / 9.0f, 0.01f);
  }
}

TEST(InitAssets, KeepsTheSkyAndCopiesMaterials) {
  Stage stage;
  // One material for each way of copying: a single named one, one from the list of chests, and one
  // that InitAssets doesn't know.
  const Asset<Material> glow(std::make_shared<Material>()), chest(std::make_shared<Material>()),
      other(std::make_shared<Material>());
  InitAssets& assets = MakeObject("Air").Add<InitAssets>([&](InitAssets& made) {
    made.fogGradientTop = {0.8f, 0.6f, 0.4f, 1};
    made.glowGold = glow;
    made.chestBoxs = {chest};
  });
  assets.SetSkyFogRate(0.5f);
  // The rate multiplies all four parts, so 0.8, 0.6, 0.4 and 1 become 0.4, 0.3, 0.2 and 0.5.
  EXPECT_EQ(globalShaderValues->Color(ShaderValueId("_SkyGradientTopColor")), glm::vec4(0.4f, 0.3f, 0.2f, 0.5f));
  assets.SetCharacterShadowLight(1);
  EXPECT_EQ(globalShaderValues->Vector(ShaderValueId("_LightDir")), glm::vec4(0.6f, 0.66f, 0.27f, 2));

  // The glow has one copy that is shared by all who ask, while a chest gets a new copy with each
  // call. An unknown material gives an empty result.
  EXPECT_EQ(assets.CloneMaterial(glow), assets.CloneMaterial(glow));
  EXPECT_FALSE(assets.CloneMaterial(glow) == glow);
  EXPECT_FALSE(assets.CloneMaterial(chest) == assets.CloneMaterial(chest));
  EXPECT_FALSE(assets.CloneMaterial(other));
}

}  // namespace
}  // namespace play
