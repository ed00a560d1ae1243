/*
 * Drives a simulated street run into events such as swipes, stumbles, rides and revivals, then
 * checks which clips the figure shows and how smoothly its bones move. Small helpers bring a
 * PlainStreet into a starting situation, and tables pair them with an event and the clip names
 * expected afterwards. Seen() turns the enabled states of a ClipPlayer into one string, so clip
 * checks compare plain text, while LongestMove() samples bones frame by frame to find sudden
 * jumps. The powerups and run states are singletons, so a test makes its street first and only
 * then calls them.
 */
#include <gtest/gtest.h>

#include <functional>
#include <glm/geometric.hpp>
#include <map>

#include "engine/core/fields.h"
#include "engine/motion/clip_player.h"
#include "engine/physics/character_controller.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/models/droppable_model.h"
#include "game/presentation/runner/character_rendering.h"
#include "game/run/revive/revive.h"
#include "game/run/runner/boss.h"
#include "game/run/states/bound_jump.h"
#include "game/run/states/flypack.h"
#include "game/run/states/mine_car.h"
#include "game/run/states/speed_up.h"
#include "game/run/states/traversing_city.h"
#include "game/run/states/wall_walking.h"
#include "game/screens/hud/ingame/ingame_chest_picked_helper.h"
#include "game/track/powerups/helmet.h"
#include "game/track/powerups/raft.h"
#include "game/track/powerups/super_shoes.h"
#include "game/track/powerups/water_board.h"
#include "tests/game/run/plain_street.h"
#include "tests/support/logged_errors.h"

namespace play {
namespace {

/// The clips that a clip player shows, with "|" between them. A queued copy counts as its clip, and a number at the end
/// of a name is left out, since it only tells variants apart.
std::string Seen(ClipPlayer& player) {
  std::string seen;
  for (const ClipState* state : player.States()) {
    // Several states can be enabled at once while clips blend, which gives a result such as
    // "dodgeLeft|run".
    if (!state->enabled()) continue;
    // A queued copy has a name such as "run2 - Queued Clone". The cut at the first space leaves
    // "run2", and the loop below shortens that to "run". Without a space, find() returns npos and
    // substr() keeps the whole name.
    std::string name = state->name().substr(0, state->name().find(' '));
    while (!name.empty() && std::isdigit(static_cast<unsigned char>(name.back()))) name.pop_back();
    if (!seen.empty()) seen += "|";
    seen += name;
  }
  return seen;
}

// The second swipe comes in mid-air, 0.4 seconds into the jump. The loop then stops in the first
// frame on the ground, so whatever the caller does next happens during the landing itself. The
// runner has to come down for the loop to end.
void LandInARoll(PlainStreet& street) {
  street.Swipe(SwipeDir::Up);
  street.RunFor(0.4);
  street.Swipe(SwipeDir::Down);
  while (!street.runner().characterController()->Grounded()) street.Frame();
}
// The spring jump starts only 0.1 seconds into the roll, so it interrupts the roll before its clip
// is through.
void RollOntoAPogoStick(PlainStreet& street) {
  street.Swipe(SwipeDir::Down);
  street.RunFor(0.1);
  street.game().StartSpringJump(false);
  street.RunFor(0.1);
}
// The wait leaves time to get on, so callers start from the riding clips. Where this serves as the
// event itself, its 0.8 seconds come on top of the times that the table gives.
void PutOnBoard(PlainStreet& street) {
  Helmet::Instance().StartFromStock();
  street.RunFor(0.8);
}
void RideABoardToItsEnd(PlainStreet& street) {
  PutOnBoard(street);
  // The ride runs out through its remaining time here, in the frames that follow. Other tests end
  // it at once by calling the handlers of Helmet themselves.
  Helmet::Instance().Powerup->timeLeft = 0;
  street.RunFor(0.8);
}
// The helmet counts as active but has no object, since null is passed for the board. The flight
// has to start after that, so that it begins with the board already in use.
void FlyWithABoardThatCannotBeSeen(PlainStreet& street) {
  Helmet::Instance().IsActive = true;
  Helmet::Instance().OnSwitchToHelmet(nullptr);
  Flypack::Instance()->OnStart(false);
  street.RunFor(0.5);
}
void PutOnRaft(PlainStreet& street) {
  Raft::Instance().IsActive = true;
  // The model and the powerup must get the same copy, and the model gets it first. The template
  // itself stays untouched for later tests.
  Object& raft = Copy(*Load<Template>("figures/Raft")->root);
  street.runner().characterModel->SetRaft(&raft);
  Raft::Instance().OnSwitchToRoft(&raft);
  street.RunFor(0.8);
}
void FlyOffARaft(PlainStreet& street) {
  PutOnRaft(street);
  Flypack::Instance()->OnStart(false);
  street.RunFor(0.5);
}
// Returns without running any frames, so the clip of getting in can still be seen. Callers that
// need a moving car wait for it themselves.
void PutInCar(PlainStreet&) { MineCar::Instance()->OnMineCarStart(); }

// Makes an event for the tables below. It captures by value, because the parameters are gone by
// the time a test calls the function. The name of the obstacle matters too: with "lightSignal", a
// hit on the left is expected to show "stumbleMix".
std::function<void(PlainStreet&)> Stumble(StumbleType type, StumbleHorizontalHit horizontal,
                                          StumbleVerticalHit vertical, std::string what = "crate") {
  return [=](PlainStreet& street) { street.runner().OnStumble(type, horizontal, vertical, what); };
}
std::function<void(PlainStreet&)> Swiped(SwipeDir direction) {
  return [direction](PlainStreet& street) { street.Swipe(direction); };
}

TEST(Reactions, EachEventHasItsClipsAndWhatFollowsThem) {
  using enum StumbleType;
  using H = StumbleHorizontalHit;
  using V = StumbleVerticalHit;
  // An empty `before` means that the event meets a runner who is simply running.
  struct Case {
    const char* name;
    std::function<void(PlainStreet&)> before, act;
    const char *soon, *later;  // the clips after `soonSeconds`, and after 1.2 seconds
    // Rows that leave this out are checked after 0.35 seconds. Lane changes are checked after 0.1
    // seconds instead, while the dodge is still showing.
    double soonSeconds = 0.35;
  };
  // The first row has to name its type, since the type of the whole list is deduced from it. The
  // other rows can then do with braces.
  for (const Case& each : {
           Case{"to the left", {}, Swiped(SwipeDir::Left), "dodgeLeft", "run", 0.1},
           {"to the right", {}, Swiped(SwipeDir::Right), "dodgeRight", "run", 0.1},
           {"to the left during the landing", LandInARoll, Swiped(SwipeDir::Left), "dodgeLeft", "run", 0.1},
           {"a jump", {}, Swiped(SwipeDir::Up), "jump", "run"},
           {"a roll", {}, Swiped(SwipeDir::Down), "roll", "run"},
           {"a roll off the pogo stick that a roll led to", RollOntoAPogoStick, Swiped(SwipeDir::Down), "roll", "run"},
           {"over a kerb", {}, Stumble(Normal, H::Center, V::Lower), "stumble", "run"},
           {"against a bar", {}, Stumble(Normal, H::Center, V::Upper), "hitUpper", "hitUpper"},
           {"along a wall", {}, Stumble(Side, H::Left, V::Middle), "stumbleLeftSide", "run"},
           {"a corner", {}, Stumble(Normal, H::RightCorner, V::Middle), "stumbleRightCorner", "run"},
           {"a bush", {}, Stumble(Bush, H::Center, V::Upper), "stumbleMix", "run"},
           {"a signal", {}, Stumble(Normal, H::Left, V::Upper, "lightSignal"), "stumbleMix", "run"},
           {"into water", {}, [](PlainStreet& street) { street.runner().OnFallIntoWater(); }, "intoWater", "intoWater"},
           {"a train that breaks the board",
            {},
            [](PlainStreet& street) { street.runner().OnJumpIfHitByTrain(); },
            "jump",
            "run"},
           {"a chest", {}, [](PlainStreet&) { CharacterRendering::Instance()->OnLevelup(); }, "pickChest", "run"},
           {"along a house",
            {},
            [](PlainStreet&) { WallWalking::Instance()->OnJumpAheadStart(SwipeDir::Right); },
            "startWallRunRight",
            "wallRunRight"},
           {"very fast", {}, [](PlainStreet&) { SpeedUp::Instance()->OnStart(); }, "superRun", "superRun"},
           {"very fast, after a board", RideABoardToItsEnd, [](PlainStreet&) { SpeedUp::Instance()->OnStart(); },
            "superRun", "superRun"},
           {"onto a house with a jump",
            {},
            [](PlainStreet&) { CharacterRendering::Instance()->OnStartWallRun(SwipeDir::Left); },
            "jump",
            "wallRun"},
           {"a flight", {}, [](PlainStreet&) { Flypack::Instance()->OnStart(false); }, "fly", "fly"},
           {"a launch", {}, [](PlainStreet&) { BoundJump::Instance()->OnStart(); }, "jump", "hangtime"},
           {"new shoes",
            {},
            [](PlainStreet&) { SuperShoes::Instance().IsActive = true, SuperShoes::Instance().OnSwitchToSuperShoes(); },
            "shoesRun",
            "shoesRun"},
           {"a board, to the right", PutOnBoard, Swiped(SwipeDir::Right), "rideDodgeRight", "ride", 0.1},
           {"a board rolls", PutOnBoard, Swiped(SwipeDir::Down), "rideRoll", "ride"},
           {"a board in the middle of a roll", Swiped(SwipeDir::Down),
            [](PlainStreet&) { Helmet::Instance().StartFromStock(); }, "roll", "ride"},
           {"a board along a wall", PutOnBoard, Stumble(Normal, H::Center, V::Upper), "ride", "ride"},
           {"down from a flight", FlyWithABoardThatCannotBeSeen,
            [](PlainStreet& street) { Flypack::Instance()->OnStop(), street.Swipe(SwipeDir::Up); }, "jump", "run"},
           {"a raft rolls", PutOnRaft, Swiped(SwipeDir::Down), "raftRoll", "raftRun"},
           {"shoes on a raft", PutOnRaft, [](PlainStreet&) { SuperShoes::Instance().OnSwitchToSuperShoes(); },
            "raftRun", "raftRun"},
           {"a board on a raft", PutOnRaft, PutOnBoard, "raftRun", "raftRun"},
           {"down to the raft from a flight", FlyOffARaft,
            [](PlainStreet& street) { Flypack::Instance()->OnStop(), street.Swipe(SwipeDir::Down); }, "raftRoll",
            "raftRun"},
           {"a flight off a float", [](PlainStreet&) { WaterBoard::GetOnWaterBoard()(1); },
            [](PlainStreet&) { Flypack::Instance()->OnStart(false), WaterBoard::GetOffWaterBoard()(1); }, "fly", "fly"},
           {"into the car", {}, PutInCar, "intoMineCar", "carRun"},
       }) {
    SCOPED_TRACE(each.name);
    PlainStreet street;
    street.RunFor(0.5);
    // Calling an empty std::function would throw, so the rows without a preparation are skipped
    // here.
    if (each.before) each.before(street);
    each.act(street);
    ClipPlayer& figure = *street.runner().characterModel->GetAnimation();
    street.RunFor(each.soonSeconds);
    // Looks for a part of the text, because the previous clip may still be fading out at this
    // moment.
    EXPECT_NE(Seen(figure).find(each.soon), std::string::npos)
        << Seen(figure);  // in a light stumble, the legs go on with "run"
    // Both times count from the end of the event: after 0.35 seconds, another 0.85 follow, and
    // after 0.1 seconds, another 1.1.
    street.RunFor(1.2 - each.soonSeconds);
    // The whole text has to match here, so a clip that was left enabled beside the right one fails
    // the test.
    EXPECT_EQ(Seen(figure), each.later);
  }
}

// Combines each ride with each surprise, which makes nine rounds. In each, the left foot has to
// stay within one unit of where it stood when the surprise came.
TEST(Reactions, ARiderWhoCheersOrBumpsIntoSomethingKeepsTheFeetStill) {
  using enum StumbleType;
  using H = StumbleHorizontalHit;
  using V = StumbleVerticalHit;
  using Acts = std::map<std::string, std::function<void(PlainStreet&)>>;
  // The car needs its own wait of 1.6 seconds, because PutInCar() returns while the runner is
  // still getting in.
  const Acts rides = {{"a board", PutOnBoard}, {"a raft", PutOnRaft}, {"the mine car", [](PlainStreet& street) {
                                                                         PutInCar(street), street.RunFor(1.6);
                                                                       }}};
  const Acts surprises = {{"a chest", [](PlainStreet&) { IngameChestPickedHelper::OnPickedChest()(); }},
                          {"a hedge", Stumble(Bush, H::Center, V::Lower)},
                          {"a corner", Stumble(Normal, H::LeftCorner, V::Middle)}};
  for (const auto& [ride, getOn] : rides)
    for (const auto& [surprise, meet] : surprises) {
      SCOPED_TRACE(ride + ", " + surprise);
      PlainStreet street;
      street.RunFor(0.5);
      getOn(street);
      const CharacterModel& figure = *street.runner().characterModel;
      // Measured relative to the figure. In world space, the run along the street would move the
      // foot in every frame.
      const auto foot = [&] { return figure.object().ToLocal(figure.leftFoot->position()); };
      const glm::vec3 stood = foot();
      meet(street);
      // The first comparison comes before any frame has passed, so a foot that is moved at once is
      // noticed as well. Sixty frames are one second.
      for (int frame = 0; frame < 60; ++frame, street.Frame()) ASSERT_LT(glm::distance(foot(), stood), 1) << frame;
    }
}

// The runner has a z of its own besides the position of its object. Both have to agree shortly
// after the take-off, or the figure would be left behind while the run goes on.
TEST(Reactions, AJetpackCarriesTheRunnerAwayFromATrain) {
  PlainStreet street;
  street.RunFor(0.5);
  street.runner().OnHitByTrain();
  street.game().StartFlypack();
  street.RunFor(0.3);
  EXPECT_FLOAT_EQ(street.runner().object().position().z, street.runner().z);
}

/// The board plays the same clips as the runner, and is put away when the ride ends.
TEST(Reactions, ABoardRidesAlong) {
  PlainStreet street;
  PutOnBoard(street);
  // The test holds its own reference, because it still asks the board after the ride, when the
  // model may no longer name it as the current one.
  const Ref<Object> board = street.runner().characterModel->currentHelmet;
  ClipPlayer& mount = *board->Get<ClipPlayer>();
  street.Swipe(SwipeDir::Up);
  street.RunFor(0.3);
  EXPECT_EQ(Seen(mount), Seen(*street.runner().characterModel->GetAnimation()));
  // The comparison above would also hold if both showed the same wrong clip, so the name is
  // checked as well.
  EXPECT_EQ(Seen(mount), "rideJump");
  street.RunFor(1.2);
  // Ends the ride by hand: first the flag, then the end of the helmet, then the return to running.
  // The flag comes first so that the two handlers already find the helmet inactive.
  Helmet::Instance().IsActive = false;
  Helmet::Instance().OnEndHelmet();
  Helmet::Instance().OnRun();
  street.RunFor(0.5);
  EXPECT_FALSE(board->Get<DroppableModel>()->IsCarried());
  EXPECT_EQ(Seen(*street.runner().characterModel->GetAnimation()), "run");
}

// Both rides replace the clips of the runner. This checks that a raft which has ended leaves
// nothing behind that keeps the next board from playing its own jump.
TEST(Reactions, ABoardRidesAlongAfterARaftToo) {
  PlainStreet street;
  PutOnRaft(street);
  Raft::Instance().IsActive = false;
  Raft::Instance()._OnEndRaft();
  street.RunFor(1);
  PutOnBoard(street);
  street.Swipe(SwipeDir::Up);
  street.RunFor(0.3);
  EXPECT_EQ(Seen(*street.runner().characterModel->currentHelmet->Get<ClipPlayer>()), "rideJump");
}

TEST(Reactions, ABoardWithAGapInItsClipsIsRiddenAnyway) {
  ExpectError("character cannot be null");
  PlainStreet street;
  Object& board = Copy(*Load<Template>("figures/Board")->root);
  // Adds an empty entry behind the real clips. The switch has to log the error and still take over
  // "ride" and "ride2", as well as the clips for other actions.
  board.Get<HelmetRendering>()->runAnimations.emplace_back();
  Helmet::Instance().OnSwitchToHelmet(&board);
  const RunnerAnimations& now = CharacterRendering::Instance()->animations;
  EXPECT_EQ(now.Names(RunnerAction::Run), (std::vector<std::string>{"ride", "ride2"}));
  EXPECT_EQ(now.Names(RunnerAction::GetOn), (std::vector<std::string>{"rideGetOn"}));
}

/// The runner may be rolling under a gate.
TEST(Reactions, ARollOutlastsTheEndOfABoardAndTheJoyOverAChest) {
  for (const bool onBoard : {true, false}) {
    SCOPED_TRACE(onBoard ? "the board" : "the chest");
    PlainStreet street;
    street.RunFor(0.5);
    if (onBoard) PutOnBoard(street);
    street.Swipe(SwipeDir::Down);
    // Three frames into the roll, so the interruption comes while nearly all of it is still ahead.
    street.RunFor(0.05);
    if (onBoard) Helmet::Instance().OnRun();
    else IngameChestPickedHelper::OnPickedChest()();
    // The roll is now 0.45 seconds old and must still be going on.
    street.RunFor(0.4);
    EXPECT_TRUE(street.runner().isRolling);
    street.RunFor(1);
    // Only OnRun() was called for the board, without ending the helmet, so the runner is expected
    // to ride on after the roll.
    EXPECT_EQ(Seen(*street.runner().characterModel->GetAnimation()), onBoard ? "ride" : "run");
  }
}

TEST(Reactions, ARunnerWhoseBoardBreaksBeforeAPortalRunsOutOfIt) {
  ExpectError("has not exit!!!");
  PlainStreet street;
  street.RunFor(0.5);
  PutOnBoard(street);
  street.Swipe(SwipeDir::Down);
  street.RunFor(0.1);
  street.Swipe(SwipeDir::Left);  // interrupts the roll
  Helmet::Instance().IsActive = false;
  Helmet::Instance().OnEndHelmet();
  Helmet::Instance().OnRun();
  street.game().ChangeState(TraversingCity::Instance());
  street.RunFor(2);
  // Stops here if the runner has not come out of the portal after two seconds, since the clip
  // would then say nothing about running on.
  ASSERT_TRUE(street.game().IsInRunningMode());
  EXPECT_EQ(Seen(*street.runner().characterModel->GetAnimation()), "run");
}

/// An interrupted roll has ended, too, although its clip never reaches its end.
TEST(Reactions, ARevivalEndsARoll) {
  PlainStreet street;
  street.Swipe(SwipeDir::Down);
  street.RunFor(0.1);
  // Without this check, the last line would also pass if the roll had not begun at all.
  ASSERT_TRUE(street.runner().isRolling);
  Revive::Instance()->OnRevive();
  EXPECT_FALSE(street.runner().isRolling);
}

TEST(Reactions, ARevivedRunnerIsUpInTheFrameThatTheCountdownHolds) {
  PlainStreet street;
  ClipPlayer& figure = *street.runner().characterModel->GetAnimation();
  street.runner().OnStumble(StumbleType::Normal, StumbleHorizontalHit::Center, StumbleVerticalHit::Upper, "");
  street.RunFor(0.3);
  // Shows that no jump is visible before the revival, so the one below must come from it.
  ASSERT_EQ(Seen(figure).find("jump"), std::string::npos);
  Revive::Instance()->OnRevive();
  street.Frame();
  // Exact equality after a single frame leaves no room for a blend: the clip of the fall has to be
  // off already, because the countdown shows this very frame.
  EXPECT_EQ(Seen(figure), "jump");
}

constexpr float stride = 2.5f;  // farther than a foot moves in one frame of a run

/// How far one of these bones moves within one frame at most, apart from the figure itself.
float LongestMove(PlainStreet& street, const Object& figure, double seconds,
                  std::initializer_list<const char*> bones = {"hand.L", "hand.R", "foot.L", "foot.R"}) {
  std::map<std::string, glm::vec3> places;
  float longest = 0;
  for (double elapsed = 0; elapsed < seconds; elapsed += 1.0 / 60, street.Frame())
    for (const char* bone : bones) {
      // Places are relative to the given object, so its own movement does not count. Each bone
      // must exist below that object, since the result of the search is used unchecked.
      const glm::vec3 place = figure.ToLocal(figure.FindBelow(bone)->position());
      // On the first visit, this only stores the place. Later, `before` points to the place from
      // the previous frame.
      const auto [before, isNew] = places.try_emplace(bone, place);
      // exchange() stores the new place and hands back the old one. A bone at x = 1, then 1.5,
      // then 1.2 moves by 0.5 and 0.3, so the result is 0.5.
      if (!isNew) longest = std::max(longest, glm::distance(std::exchange(before->second, place), place));
    }
  return longest;
}

TEST(Reactions, TheChaserNeverChangesItsPoseWithinOneFrame) {
  PlainStreet street;
  const Object& chaser = Boss::Instance()->guardAnimation->object();
  street.RunFor(6);
  street.runner().HandleStumble(StumbleType::Side, StumbleHorizontalHit::Left, StumbleVerticalHit::Middle, "side");
  // The guard may take any pose over the 1.5 seconds, but no hand or foot may cover 2.5 units
  // between two frames, as it would if a clip were switched without a blend.
  EXPECT_LT(LongestMove(street, chaser, 1.5), stride) << "closes in";
  street.Swipe(SwipeDir::Up);
  EXPECT_LT(LongestMove(street, chaser, 1.5), stride) << "jumps";
}

/// The run continues with the foot whose turn it is. Otherwise, the legs would swap places within a few frames.
TEST(Reactions, TheRunnerGetsBackIntoStride) {
  using enum StumbleHorizontalHit;
  const auto bump = [](StumbleHorizontalHit side) {
    return Stumble(StumbleType::Normal, side, StumbleVerticalHit::Middle);
  };
  // The loop has to run a frame before it asks, because the runner is still on the ground right
  // after the swipe and the wait would end at once.
  const std::function<void(PlainStreet&)> land = [](PlainStreet& street) {
    street.Swipe(SwipeDir::Up);
    do street.Frame();
    while (!street.runner().characterController()->Grounded());
  };
  for (const auto& [name, act] :
       std::map<std::string, std::function<void(PlainStreet&)>>{{"to the right", Swiped(SwipeDir::Right)},
                                                                {"to the left", Swiped(SwipeDir::Left)},
                                                                {"a landing", land},
                                                                {"a wall on the left", bump(Left)},
                                                                {"a wall on the right", bump(Right)},
                                                                {"a corner on the left", bump(LeftCorner)},
                                                                {"a corner on the right", bump(RightCorner)}}) {
    SCOPED_TRACE(name);
    PlainStreet street;
    const Object& runner = street.runner().characterModel->GetAnimation()->object();
    const auto place = [&](const char* limb) { return runner.ToLocal(runner.FindBelow(limb)->position()); };
    street.RunFor(6);
    // The same event happens twice: after the first, the size of the steps is checked, and after
    // the second, the distance between the feet.
    act(street);
    street.RunFor(0.2);
    EXPECT_LT(LongestMove(street, runner, 0.9), stride);
    act(street);
    street.RunFor(0.2);
    // Starts at infinity so that the first frame sets the minimum.
    float apart = INFINITY;
    // 54 frames are 0.9 seconds, as long as the measurement above. The difference is positive
    // while the right foot is on its own side: feet at 1.5 and -1.5 give 3, and crossed legs give
    // a negative number.
    for (int frame = 0; frame < 54; ++frame, street.Frame())
      apart = std::min(apart, place("foot.R").x - place("foot.L").x);
    EXPECT_GT(apart, 1) << "the legs cross";
  }
}

TEST(Reactions, TheScarfDoesNotJumpWhenTheRunnerChangesLane) {
  for (const auto& [where, getThere] : std::map<std::string, std::function<void(PlainStreet&)>>{
           {"on foot", [](PlainStreet&) {}}, {"on a board", PutOnBoard}, {"in the mine car", PutInCar}}) {
    SCOPED_TRACE(where);
    PlainStreet street;
    // The scarf is measured against the chest, so the lean and the sideways movement of the body
    // do not count, only what the scarf does by itself.
    const Object& chest = *street.runner().characterModel->GetAnimation()->object().FindBelow("chest");
    street.RunFor(6);
    getThere(street);
    street.RunFor(2);
    // Right and then left, so that the second change starts from the lane that the first one led
    // to.
    for (const SwipeDir direction : {SwipeDir::Right, SwipeDir::Left}) {
      street.Swipe(direction);
      EXPECT_LT(LongestMove(street, chest, 0.9, {"trail3"}), stride);
    }
  }
}

/// A player who misses a lesson twice falls on the belly, and is carried back to try again.
TEST(Reactions, TheArmsDoNotFlickerWhileTheRunnerIsCarriedBack) {
  PlainStreet street;
  ClipPlayer& figure = *street.runner().characterModel->GetAnimation();
  // Plays the fall directly, which spares the test from failing a lesson twice.
  figure.Play("hitLower");
  street.RunFor(0.7);
  street.runner().OnTutorialMoveBackToCheckPoint(1);
  EXPECT_LT(LongestMove(street, figure.object(), 1), stride);
}

// A jump and its hangtime belong together by their place in the two lists. The third jump has no
// partner here, so drawing it could not give an equal pair. The choice is random, hence the twenty
// draws.
TEST(Reactions, ABoardsJumpKeepsItsHangtime) {
  Stage stage;
  for (int i = 0; i < 20; ++i) {
    const auto [jump, hangtime] = RunnerAnimations::GetRandomHoverJumps({"1", "2", "3"}, {"1", "2"});
    EXPECT_EQ(jump, hangtime);
  }
  EXPECT_TRUE(stage.Logged("helmetJump.Length (3) != (2) helmetHangtime.Length"));
}

}  // namespace
}  // namespace play
