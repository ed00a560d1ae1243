/*
 * Puts small animation and figure components on bare objects, lets simulated time run where the
 * component needs it, and reads back the clip times, speeds, positions and active flags that
 * result. A stage, or a street with a running game, comes before the objects that live in it.
 * Dependencies between components are mostly filled in through the callback given to Add, so a
 * test shows in one place which fields a component needs. Times and speeds are chosen so that the
 * expected value can be worked out by hand.
 */
#include <gtest/gtest.h>

#include "engine/core/fields.h"
#include "engine/draw/particles.h"
#include "engine/draw/skin_renderer.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/root.h"
#include "game/presentation/models/character_model.h"
#include "game/reserve/animation_controls.h"
#include "game/reserve/customize_control.h"
#include "game/reserve/menu_models.h"
#include "game/reserve/sync_position_helper.h"
#include "tests/game/presentation/parts.h"
#include "tests/game/run/plain_street.h"
#include "tests/support/logged_errors.h"

namespace play {
namespace {

TEST(ClipControls, AClipsEventStartsParticles) {
  Stage stage;
  Object& thing = MakeObject("thing");
  const Asset<Clip> clip = EmptyClip("open");
  // The clip runs at double speed, so its event at 0.5 is due after 0.25 seconds. The first check
  // comes at clip time 0.4 and the second at 0.6, one on each side of it.
  clip->AddEvent(0.5f, "PlayParticleSystem");
  PlayerOf(thing, clip);
  Particles& sparks = RestingParticles(MakeObject("sparks", &thing));
  thing.Add<AnimationEventDriver>([&](AnimationEventDriver& made) { made.ps = sparks; });
  CharacterAnimationControl& control = thing.Add<CharacterAnimationControl>();
  control.Speed("open", 2);
  control.Play("open");
  stage.Seconds(0.2);
  EXPECT_FALSE(sparks.IsPlaying());
  stage.Seconds(0.1);
  EXPECT_TRUE(sparks.IsPlaying());
}

TEST(ClipControls, OneClipPlaysFromTheStartAtItsSpeed) {
  Stage stage;
  ClipPlayer& player = MakeObject("thing").Add<ClipPlayer>();
  // Nothing calls Play here: the controller starts the clip itself. One second at half speed
  // brings the clip to 0.5, give or take a frame.
  player.object().Add<AnimationPlaySpeedController>([](auto& made) { made.clipsAndSpeed = {EmptyClip("turn"), 0.5f}; });
  stage.Seconds(1);
  EXPECT_NEAR(player.State("turn")->time(), 0.5f, 0.02f);
}

TEST(ClipControls, OnlyTheFirstClipThatAsksKeepsUpWithTheRun) {
  PlainStreet street;
  // Twice the minimum speed gives a clip speed of 1.5, so the clip doesn't speed up in proportion
  // to the run.
  street.game().SetCurrentSpeed(2 * street.game().speed.min);
  std::vector<float> speeds;
  for (int i = 0; i < 2; ++i) {
    ClipPlayer& player = PlayerOf(MakeObject("runner"), EmptyClip("run"));
    // The two runners are separate objects, yet the second clip keeps its speed of 1. Whoever asks
    // first is therefore remembered beyond a single component, and the order of the loop decides
    // the result.
    player.object().Add<RunnerAnimation>().SetAnimationSpeedEvent(player.State("run"));
    speeds.push_back(player.State("run")->speed());
  }
  EXPECT_EQ(speeds, (std::vector{1.5f, 1.0f}));
}

TEST(FigureParts, AFigureWithAllItsOutfitsStandsStillAndChanges) {
  Stage stage;
  Object& figure = MakeObject("figure");
  ClipPlayer& player = figure.Add<ClipPlayer>();
  CustomizeControl& control = figure.Add<CustomizeControl>([&](CustomizeControl& made) {
    made.animClip = EmptyClip("pose");
    // Frame 15 of 30 is the middle of the pose. Both clips must still stand at 0.5 after a whole
    // second has passed, which shows that they are held there and don't play on.
    made.frame = 15, made.totalFrame = 30;
    made.body = MakeObject("body", &figure).Add<SkinRenderer>();
    made.animOther = PlayerOf(MakeObject("parcel", &figure), EmptyClip("pose_other"));
    for (const char* outfit : {"first", "second"}) {
      made.Skins.emplace_back(MakeObject(outfit, &figure).Add<SkinRenderer>());
      // Every outfit gets a material of its own, otherwise the comparison after the change
      // couldn't tell which outfit the body has taken it from.
      made.Skins.back()->materials = {std::make_shared<Material>()};
    }
  });
  stage.Seconds(1);
  EXPECT_EQ(player.State("pose")->time(), 0.5f);
  EXPECT_EQ(control.animOther->State("pose_other")->time(), 0.5f);
  control.ChangeSkin(1);
  // Choosing the second outfit hides both the first one and the parcel; the check fails if either
  // is still active.
  EXPECT_FALSE(figure.Child("first")->active() || figure.Child("parcel")->active());
  EXPECT_EQ(control.body->material(), control.Skins[1]->material());
  // Disabling the control also takes its pose clip out of the player, so the clip is gone and not
  // merely stopped.
  control.SetEnabled(false);
  EXPECT_FALSE(player.Has("pose"));
}

TEST(FigureParts, AHandFeelsTouchesOnceItIsEnabled) {
  PlayerStage stage;
  CharacterModel& model = Figure();
  RightHandCollider& hand =
      MakeObject("hand").Add<RightHandCollider>([&](auto& made) { made.characterModel_ = model; });
  // Adding the component switches its object off. Enable switches it on again and hangs it on the
  // model's right hand bone, so characterModel_ has to be set by then.
  EXPECT_FALSE(hand.object().active());
  std::string felt;
  hand.OnHi5Pressed.Add(&hand, std::function<void()>([&] { felt += "down "; }));
  hand.OnHi5Released.Add(&hand, std::function<void()>([&] { felt += "up"; }));
  hand.Enable();
  EXPECT_TRUE(hand.object().active());
  EXPECT_EQ(hand.object().parent(), model.BoneRightHand());
  hand.Pressed(true);
  hand.Pressed(false);
  // One string collects both events, so this checks their order as well as that each came exactly
  // once.
  EXPECT_EQ(felt, "down up");
}

TEST(FigureParts, AScalerPlacesByTheHeightOfTheScreen) {
  Stage stage;
  const Root& root = MakeObject("screens").Add<Root>();
  Object& figure = MakeObject("figure", &root.object());
  // The anchor is set after Add, so the figure can only be placed by it in the frames that follow.
  figure.Add<CharacterScaler>().anchorType_ = ScaleAnchorType::GameOverAnchor;
  stage.Frames(2);
  // The position below belongs to this height, so there is no point in going on with another.
  ASSERT_EQ(root.height(), 1280);
  EXPECT_EQ(figure.localPosition(), glm::vec3(-70, 410, 560));
  // Angles may come back as 337.5 instead of -22.5; the remainder brings both to the same value.
  EXPECT_NEAR(std::remainder(figure.localAngles().x, 360), -22.5f, 0.01f);
}

TEST(SyncPositionHelper, CopiesOnlyTheSideAndNeedsBothObjects) {
  // The error comes from the helper named "half", which has no target. It is announced before that
  // helper gets a chance to run.
  ExpectError("Both from and to must be set");
  Stage stage;
  Object &from = MakeObject("from"), &to = MakeObject("to");
  from.SetPosition({20, 1, 2});
  SyncPositionHelper& whole = MakeObject("whole").Add<SyncPositionHelper>();
  whole.fromObject = from;
  whole.toObject = to;
  MakeObject("half").Add<SyncPositionHelper>().fromObject = from;
  stage.Seconds(0.1);
  // Only x is copied: the source stands at (20, 1, 2), while the target keeps its own zeros for y
  // and z.
  EXPECT_EQ(to.position(), glm::vec3(20, 0, 0));
}

}  // namespace
}  // namespace play
