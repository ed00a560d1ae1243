/*
 * Plays short made-up clips through the idle modes and the menu animation control, and looks at
 * which clip is enabled as time goes by. The fixture owns one player, and Watch hands it to a
 * mode, starts the mode and then drives it by calling OnUpdate after each frame. What was seen is
 * written as a string with one letter a second, so an expected order can be read off directly.
 */
#include <gtest/gtest.h>

#include "engine/core/fields.h"
#include "engine/motion/clip_player.h"
#include "game/reserve/animation_controls.h"
#include "game/reserve/stage_menu_sequence.h"
#include "tests/support/stage.h"

namespace play {
namespace {

class IdleModes : public testing::Test {
 protected:
  Stage stage;
  ClipPlayer& player = MakeObject("figure").Add<ClipPlayer>();

  static Asset<Clip> Of(std::string name, float seconds, Wrap wrap = Wrap::Once) {
    auto clip = std::make_shared<Clip>();
    clip->name = std::move(name);
    clip->length = seconds;
    clip->wrap = wrap;
    return clip;
  }
  // Gives the first enabled state, or an empty string if nothing plays. Watch would then add no
  // letter, and the result would be shorter than the number of seconds.
  std::string Playing() {
    for (const ClipState* state : player.States())
      if (state->enabled()) return state->name();
    return "";
  }
  /// The names of the clips that play, one for each second: "ABB".
  std::string Watch(StageMenuSequence& mode, int seconds) {
    mode.anim = player;
    mode.StartPlayIdleRummagesAnimation();
    std::string played;
    for (int second = 0; second < seconds; ++second) {
      played += Playing();
      for (int frame = 0; frame < 62; ++frame) {  // a clip takes 60 frames, and a few pass until the next one begins
        stage.Frames();
        mode.OnUpdate();
      }
    }
    return played;
  }
};

TEST_F(IdleModes, OneAfterTheOtherAndTheLastOneStays) {
  OrderMode& mode = MakeObject("mode").Add<OrderMode>();
  mode.orders = {Of("A", 1), Of("B", 1), Of("C", 1)};
  // Five looks at three clips: C is seen three times because it is the last and stays enabled,
  // although it doesn't loop.
  EXPECT_EQ(Watch(mode, 5), "ABCCC");
  mode.StopPlayIdleRummagesAnimation();
  // One more update after the stop must not start anything again, and the mode's clips have left
  // the player.
  mode.OnUpdate();
  EXPECT_FALSE(mode.IsPlaying());
  EXPECT_FALSE(player.Has("A"));
}

TEST_F(IdleModes, TheSameAgainAndAgain) {
  LoopMode& mode = MakeObject("mode").Add<LoopMode>();
  // The clip itself plays only once, so the repetition has to come from the mode.
  mode.loopClip = Of("A", 1);
  EXPECT_EQ(Watch(mode, 3), "AAA");
}

TEST_F(IdleModes, AtRandomButNeverOneTwiceInARow) {
  RandomMode& mode = MakeObject("mode").Add<RandomMode>();
  mode.idelRummages = {Of("A", 1), Of("B", 1), Of("C", 1)};
  const std::string played = Watch(mode, 30);
  for (const char* twice : {"AA", "BB", "CC"}) EXPECT_EQ(played.find(twice), std::string::npos) << played;
  // Thirty looks at three clips give about ten for each. Asking for more than four leaves room for
  // chance but still catches a clip that is hardly ever picked.
  for (const char each : {'A', 'B', 'C'}) EXPECT_GT(std::ranges::count(played, each), 4) << played;
}

/// A looping clip can be interrupted at any time, any other clip only at its end.
TEST_F(IdleModes, AMenuThingEndsWhatItDoes) {
  AnimationCtrl& thing = player.object().Add<AnimationCtrl>();
  thing.enterName = "enter", thing.idleName = "idle", thing.quitName = "quit";
  player.Add(Of("enter", 1));
  player.Add(Of("idle", 1, Wrap::Loop));
  player.Add(Of("quit", 1));
  thing.PlayEnterAni();
  stage.Seconds(0.5);
  thing.PlayQuitAni();
  stage.Seconds(0.4);
  // Quit was asked for at 0.5 seconds, but at 0.9 the one-second enter clip must still be running.
  EXPECT_EQ(Playing(), "enter");
  stage.Seconds(0.2);
  thing.PlayIdleAni();
  stage.Seconds(0.4);
  thing.PlayQuitAni();
  stage.Seconds(0.4);
  // Only 0.4 seconds have passed since the last request, less than the length of the quit clip, so
  // it can't have ended yet.
  EXPECT_EQ(Playing(), "quit");
}

}  // namespace
}  // namespace play
