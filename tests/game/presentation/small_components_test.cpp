// Tests for components that content can use, although no scene needs them now.
#include <gtest/gtest.h>

#include "dev/figures/clip_tools.h"
#include "engine/core/fields.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/particles.h"
#include "engine/draw/skin_renderer.h"
#include "engine/draw/texture.h"
#include "engine/sound/sound_source.h"
#include "engine/widgets/picture.h"
#include "game/presentation/audio/audio_player.h"
#include "game/presentation/effects/activators.h"
#include "game/presentation/effects/material_effects.h"
#include "game/presentation/effects/particle_effects.h"
#include "game/presentation/effects/shaders.h"
#include "game/presentation/models/a_character.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/runner/avatar_eye_animation.h"
#include "tests/game/presentation/parts.h"
#include "tests/game/run/plain_street.h"

namespace play {
namespace {

// ---- on the track

TEST(Activators, SwitchWithTheirPiece) {
  // Two kinds of activators are tested side by side: those that switch a component on their own
  // object, and one on a group that switches the renderers below it.
  Stage stage;
  Object& thing = MakeObject("thing");
  TrackObject& laid = thing.Add<TrackObject>();
  const MeshRenderer& own = thing.Add<MeshRenderer>();
  ClipPlayer& player = PlayerOf(thing, EmptyClip("turn"));
  const SoundSource& hum =
      thing.Add<SoundSource>([](SoundSource& made) { made.clip = Load<SoundClip>("sounds/coin"); });
  thing.Add<RendererActivator>();
  thing.Add<AnimationActivator>();
  thing.Add<AudioSourceActivator>();
  Object& group = MakeObject("group");
  TrackObject& groupLaid = group.Add<TrackObject>();
  const MeshRenderer& below = MakeObject("part", &group).Add<MeshRenderer>();
  group.Add<RenderersActivator>();
  AudioPlayer::SetEffectVolume(0.5f);

  // The first round expects everything to be off before any activation, so adding the activators
  // must be enough to switch things off. Each round with `on` ends with a deactivation, and the
  // next round checks its result.
  for (const bool on : {false, true, false, true}) {
    if (on) laid.Activate(), groupLaid.Activate();
    EXPECT_EQ(own.enabled(), on);
    EXPECT_EQ(below.enabled(), on);
    EXPECT_EQ(player.State("turn")->enabled(), on);
    EXPECT_EQ(hum.IsPlaying(), on);
    if (on) laid.Deactivate(), groupLaid.Deactivate();
  }
  // The source has no volume set in this test, so the value must come from the effect volume
  // above.
  EXPECT_EQ(hum.volume(), 0.5f);
}

TEST(Activators, AMirrorSwapsAllItsChildrenAboutEverySecondTime) {
  Stage stage;
  Object& thing = MakeObject("thing");
  TrackObject& laid = thing.Add<TrackObject>();
  Object &one = MakeObject("one", &thing), &other = MakeObject("other", &thing);
  one.SetLocalPosition({20, 1, 2});
  other.SetLocalPosition({-5, 0, 0});
  thing.Add<Mirror>();
  int mirrored = 0;
  for (int i = 0; i < 200; ++i) {
    laid.Activate();
    // The side is read from the first child, and the second has to agree with it: at -1, they
    // stand at x = -20 and x = 5. Their distances must not change however often the piece is laid.
    const float side = one.localPosition().x < 0 ? -1 : 1;
    mirrored += side < 0;
    ASSERT_EQ(one.localPosition(), glm::vec3(20 * side, 1, 2));
    ASSERT_EQ(other.localPosition().x, -5 * side);
  }
  // About half of 200 is expected, with a standard deviation of about 7, so a margin of 30 leaves
  // chance very little room to fail the test.
  EXPECT_NEAR(mirrored, 100, 30);
}

// ---- materials and particles

TEST(MaterialEffects, ACloudDriftsRoundOnItsOwnMaterial) {
  Stage stage;
  const Asset<Material> shared = std::make_shared<Material>("Plain");
  MeshRenderer& cloud = MakeObject("cloud").Add<MeshRenderer>([&](MeshRenderer& made) { made.materials = {shared}; });
  cloud.object().Add<JetPackCloud>([](JetPackCloud& made) { made.startOffset = 0.75f; });
  stage.Seconds(1);
  // The offset started at 0.75 and is near 0.25 after a second. The tolerance allows for a frame
  // more or less.
  EXPECT_NEAR(cloud.material()->TextureOffset(Shaders::Instance().MainTex).x, 0.25f, 0.02f);
  // Other renderers may use the shared material, so the drift must not reach it.
  EXPECT_EQ(shared->TextureOffset(Shaders::Instance().MainTex).x, 0);
}

TEST(MaterialEffects, APictureGetsItsTwoColours) {
  Stage stage;
  Picture& picture = MakeObject("picture").Add<Picture>();
  // The material has to be there before the component is added, because the test runs no frames in
  // which the colour could be written later.
  picture.material = std::make_shared<Material>("TwoColor");
  picture.object().Add<GradientColorMaterial>([](GradientColorMaterial& made) { made.color2 = {1, 0, 0, 1}; });
  EXPECT_EQ(picture.material->Color(ShaderValueId("_Color2")), glm::vec4(1, 0, 0, 1));
  // The test does not set the radius, so this is the value that a picture gets by default.
  EXPECT_EQ(picture.material->Number(ShaderValueId("_Radius")), 0.5f);
}

TEST(MaterialEffects, TwoGradientsShareATexture) {
  Stage stage;
  TwoGradientToTexture& maker = MakeObject("maker").Add<TwoGradientToTexture>();
  maker.firstGradient.keys = {{0, {0, 0, 0, 1}}, {1, {1, 0, 0, 1}}};
  maker.secondGradient.keys = {{0, {0, 0, 0, 1}}, {1, {0, 0, 1, 1}}};
  const Asset<Texture> texture = maker.Initialize();
  // The 64 pixels hold the first gradient in their left half and the second in their right half.
  // With the position i / 63 doubled, pixel 31 is at 62/63 of the first, which gives 251 of 255.
  // Pixel 32 is at 1/63 of the second, which gives 4, and pixel 63 is exactly at its end.
  EXPECT_EQ(texture->pixels()[0], Texture::Pixel(0, 0, 0, 255));
  EXPECT_EQ(texture->pixels()[31], Texture::Pixel(251, 0, 0, 255));
  EXPECT_EQ(texture->pixels()[32], Texture::Pixel(0, 0, 4, 255));
  EXPECT_EQ(texture->pixels()[63], Texture::Pixel(0, 0, 255, 255));
}

TEST(ParticleEffects, AllBelowAHelperPlayAndStopTogether) {
  Stage stage;
  Object& firework = MakeObject("firework");
  const Particles &one = RestingParticles(MakeObject("one", &firework)),
                  &other = RestingParticles(MakeObject("other", &firework));
  PaticlesHelper& helper = firework.Add<PaticlesHelper>();
  helper.Play();
  stage.Seconds(2);
  EXPECT_TRUE(helper.IsPlaying() && one.IsPlaying() && other.IsPlaying());
  helper.Stop();
  stage.Seconds(2);
  // Fails if even one of them goes on playing, just as the check above fails if even one has
  // stopped.
  EXPECT_FALSE(helper.IsPlaying() || one.IsPlaying() || other.IsPlaying());
}

TEST(ParticleEffects, LeaveAlongTheTrackAsFastAsTheRunIs) {
  PlainStreet street(180);
  Object& wind = MakeObject("wind");
  // Turned sideways on purpose, so that the last check can show that the component turns it along
  // the track.
  wind.SetLocalAngles({0, 90, 0});
  // With a speed of 1 and no spread of its own, the particles can only reach 90 through the
  // component: 180 for the run, times 0.5.
  Particles& particles = wind.Add<Particles>([](Particles& made) { made.speed = {1, 1, {}}, made.spread = 0; });
  wind.Add<SetParticleZVelo>()._speedMultiplier = 0.5f;
  street.RunFor(0.5);
  // Stops the test when there are no particles, because back() must not be called on an empty
  // list.
  ASSERT_FALSE(particles.LiveParticles().empty());
  EXPECT_NEAR(particles.LiveParticles().back().velocity.z, 90, 1);
  EXPECT_NEAR(wind.forward().z, 1, 0.001f);
}

// ---- clips

TEST(ClipControls, ADeveloperTriesClipsAndFreezesThem) {
  Stage stage;
  const Asset<Clip> wave = EmptyClip("wave");
  ClipPlayer& player = PlayerOf(MakeObject("figure"), wave);
  TestAnimation& tools = player.object().Add<TestAnimation>();
  tools.Animations = {wave};
  player.object().Add<CharacterPopup>([&](CharacterPopup& made) { made.anim = player; });
  tools.SwingFirst();
  stage.Seconds(3);
  EXPECT_TRUE(player.State("wave")->enabled());
  tools.QueueFirst();
  tools.LogStates();
  // The log names the clip first and then its state. A queued copy is a state of its own with a
  // longer name, while its clip stays the same.
  EXPECT_TRUE(stage.Logged("wave as wave - Queued Clone"));
  keyboard->Press({Key::A, true});
  // The key takes effect in a frame, so one has to pass before the state is checked.
  stage.Frames();
  EXPECT_FALSE(player.State("wave")->enabled());
}

// ---- figures

TEST(FigureParts, EyesCloseForAMoment) {
  Stage stage;
  AvatarEyeAnimation& eyes = MakeObject("face").Add<AvatarEyeAnimation>(
      [](AvatarEyeAnimation& made) { made.closedEyes = MakeObject("lids").Add<MeshRenderer>(); });
  // Counts the frames in which the lids are visible, since a bool adds 0 or 1.
  const auto framesClosed = [&](int frames) {
    int closed = 0;
    for (; frames > 0; --frames) stage.Frames(), closed += eyes.closedEyes->enabled();
    return closed;
  };
  // Ten seconds without a blink: the eyes stay open until they are told to start.
  EXPECT_EQ(framesClosed(600), 0);
  eyes.StartAnimatingEyes();
  eyes.ForceBlink();
  // A blink lasts about six frames, a tenth of a second. The one forced above falls into this half
  // second.
  EXPECT_NEAR(framesClosed(30), 6, 1);
  // Within the next six seconds, at least one blink has to come without being forced.
  EXPECT_GT(framesClosed(360), 0);
}

TEST(FigureParts, ASkinFindsItsBonesByTheirNames) {
  Stage stage;
  Object& skeleton = MakeObject("skeleton");
  Object& hips = MakeObject("hips", &skeleton);
  Object& head = MakeObject("head", &MakeObject("spine", &hips));
  ACharacter& character = skeleton.Add<ACharacter>([&](ACharacter& made) { made.parent = skeleton; });
  SkinRenderer& skin = MakeObject("skin").Add<SkinRenderer>();
  // The order matters, since a skin refers to its bones by index. "tail" does not exist in the
  // skeleton and must leave a null in its place, or "hips" would move up to the wrong index.
  skin.object().Add<ModelData>().bones = {"head", "tail", "hips"};
  skin.object()
      .Add<AddChar>([&](AddChar& made) { made.childSkins = {skin}, made.character = character; })
      .ResetBonesForAllchild();
  // The root is the topmost of the bones, although its name comes last in the list.
  EXPECT_EQ(skin.rootBone(), &hips);
  EXPECT_EQ(skin.bones(), (std::vector<Object*>{&head, nullptr, &hips}));
}

TEST(FigureParts, ContentSwitchesTheShadowOfAnyFigureButTheRunner) {
  PlainStreet street;
  for (CharacterModel* model : {&Figure(), street.runner().characterModel.get()}) {
    // Both shadows start hidden, so a visible one afterwards can only come from the component.
    // That is expected for the separate figure, but not for the runner.
    model->HideBlobShadow();
    model->object().Add<CharacterShadow>([&](CharacterShadow& made) { made.characterModel = model; }).ShowBlobShadow();
    EXPECT_EQ(model->meshBlobShadow->enabled(), street.runner().characterModel != model);
  }
}

}  // namespace
}  // namespace play
