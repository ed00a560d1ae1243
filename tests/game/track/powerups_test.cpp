/*
 * Sends a runner down a plain street frame by frame and checks how boards, magnet, shoes,
 * multiplier and raft start, overlap, pause and end. A test lays a thing on or ahead of the
 * runner, or double-taps to ride, then lets simulated time pass and reads the board, the figure
 * and the statistics. Those are shared instances, so leftovers of one ride or run can show up in
 * the next, and several tests look for exactly that. Times and distances belong together: at the
 * usual speed of 110, something 60 ahead is reached after about 0.55 seconds.
 */
#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/core/text.h"
#include "engine/draw/renderer.h"
#include "engine/draw/trail.h"
#include "engine/motion/clip_player.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/character_controller.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/models/droppable_model.h"
#include "game/presentation/models/helmet_model_preview_factory.h"
#include "game/run/game_stats.h"
#include "game/run/revive/revive.h"
#include "game/run/run_context.h"
#include "game/run/states/character_state.h"
#include "game/run/states/mine_car.h"
#include "game/run/states/wall_walking.h"
#include "game/startup/global_init.h"
#include "game/track/coins/coin.h"
#include "game/track/coins/coin_pool.h"
#include "game/track/powerups/character_attachment_collection.h"
#include "game/track/powerups/coin_magnet.h"
#include "game/track/powerups/helmet_manager.h"
#include "game/track/powerups/raft.h"
#include "game/track/powerups/super_shoes.h"
#include "game/track/powerups/water_board.h"
#include "tests/game/run/plain_street.h"
#include "tests/support/allocations.h"
#include "tests/support/logged_errors.h"
#include "tests/support/season.h"

namespace play {
namespace {

struct Powerups : testing::Test {
  // The copy's parts are activated here, because no track does it for a thing that is laid by
  // hand.
  Object& Lay(const std::string& name, const glm::vec3& position) {
    Object& made = CopyAt(*Load<Template>("run/" + name)->root, position);
    for (TrackObject* each : made.GetAllBelow<TrackObject>()) each->Activate();
    return made;
  }
  // The thing lies right where the runner is, and three frames pass until its effect is checked.
  // Times measured after this call are therefore shorter by those frames.
  void PickUp(const std::string& name) {
    Lay(name, street.runner().object().position());
    street.Frames(3);
  }
  // The type has to be set before the model is prepared. Without the preparation, the model would
  // have to be loaded first and the ride would begin later.
  void Ride(HelmType type) {
    street.player().currentHelmet.Set(type);
    HelmetModelPreviewFactory::PrepareHelmet();  // as when the player chooses the board
    DoubleTap();
  }
  void DoubleTap() {
    street.game().characterState()->HandleDoubleTap();
    street.Frames(2);
  }
  // The coin is also listed in `coins`, through which a test can get at it later.
  void PutCoin(float x, float y, float ahead) { CoinPool::Instance()->PlaceCoin(coins, {x, y, z() + ahead}); }

  float z() const { return street.runner().z; }
  int Stock() { return street.player().GetUpgradeAmount(PropType::helmet); }
  CharacterModel& figure() const { return *street.runner().characterModel; }
  bool Plays(std::string_view clip) const { return figure().GetAnimation()->State(clip)->enabled(); }
  /// Which parts of magnet and shoes can be seen, and whether the runner jumps high.
  std::string On() const {
    // The order of the parts and the space after each belong to the result, since the tests
    // compare whole strings such as "magnet arm ". Models count only while they are carried: one
    // that has been dropped may still be visible behind the runner.
    std::string on;
    if (figure().meshCoinMagnet->Get<DroppableModel>()->IsCarried()) on += "magnet ";
    if (Plays("hold_magnet")) on += "arm ";
    if (figure().meshSuperShoes.front()->Get<DroppableModel>()->IsCarried()) on += "shoes ";
    if (street.runner().isJumpingHigher) on += "high ";
    return on;
  }

  // Members are initialised in order, so the street is set up before the shared instances below
  // are looked up.
  PlainStreet street;
  Helmet& board = Helmet::Instance();
  GameStats& stats = GameStats::Instance();
  std::vector<Ref<TrackObject>> coins;
};

// ---- the board

TEST_F(Powerups, ABoardAbsorbsOneCrashAndThenCoolsDown) {
  // The bus stands 60 ahead, and in 0.9 seconds the runner covers about 99, so the crash surely
  // falls within the ride.
  Object& bus = street.Put("bus", 0, z() + 60);
  DoubleTap();
  EXPECT_EQ(Stock(), 2);
  street.RunFor(0.9);
  EXPECT_EQ(street.hits, "Center Middle, Bus!") << "The runner crashes into the bus only once.";
  EXPECT_FALSE(board.IsActive);
  EXPECT_FALSE(figure().currentHelmet);
  EXPECT_FALSE(Plays("hitMid"));
  Destroy(&bus);  // as when its piece of track is taken away

  // The cooldown ends between the next two taps: the first one costs no board and starts nothing,
  // the one 0.7 seconds later starts a ride.
  street.RunFor(4.5);
  DoubleTap();
  EXPECT_FALSE(board.AbsorbsCrashes());
  EXPECT_EQ(Stock(), 2);
  street.RunFor(0.7);
  DoubleTap();
  EXPECT_TRUE(board.IsActive);
  EXPECT_FALSE(street.game().isDead);
}

TEST_F(Powerups, ABoardRunsOut) {
  DoubleTap();
  street.RunFor(2);
  // The count begins only after two seconds, so what the start of a ride needs is left out. After
  // 29.8 seconds the board is still active and after 30.2 it isn't, which puts its time at about
  // 30.
  const std::size_t before = Allocations();
  street.RunFor(27.8);
  EXPECT_EQ(Allocations() - before, 0u);
  EXPECT_TRUE(board.IsActive);
  street.RunFor(0.4);
  EXPECT_FALSE(board.AbsorbsCrashes());
  EXPECT_TRUE(Plays("run") || Plays("run2"));
  street.Put("bus", 0, z() + 30);
  street.RunFor(1);
  EXPECT_TRUE(street.game().isDead);
}

TEST_F(Powerups, ABoardWithoutAModelGoesBackIntoTheStockAndAbsorbsNoCrash) {
  const_cast<Helmets::Helm&>(Helmets::helmData().at(HelmType::sled)).helmModelName = "boards/lost";
  // Both messages have to be announced before the ride that logs them.
  ExpectError("boards/lost");
  ExpectError("has no model");
  Ride(HelmType::sled);
  street.Frames(2);
  EXPECT_EQ(Stock(), 3);
  EXPECT_FALSE(board.AbsorbsCrashes());
  EXPECT_TRUE(stats.GetActivePowerups().empty());
}

TEST_F(Powerups, AModelThatComesAfterItsRideHasEndedIsNotRidden) {
  street.player().currentHelmet.Set(HelmType::racer);  // not prepared, so it has to be loaded
  CharacterAttachmentCollection& running = street.game().attachment();
  board.StartFromStock();
  running.Update();
  // While its model is loading, the board already absorbs crashes but isn't active yet. The ride
  // is stopped in just this state.
  ASSERT_TRUE(board.AbsorbsCrashes() && !board.IsActive);
  running.StopWithNoEnding();
  running.Update();
  EXPECT_FALSE(board.AbsorbsCrashes());
  street.Frames(5);
  EXPECT_FALSE(board.IsActive || figure().currentHelmet);
  // The model has arrived and hangs on the bone, but nobody may see it. Had the ride begun after
  // all, the multiplier below would be 3.
  EXPECT_FALSE(figure().BoneHelmet()->FindBelow("racer")->ActiveInScene());
  EXPECT_EQ(street.player().scoreMultiplier(), 1);
}

TEST_F(Powerups, EveryRideIsOnTheModelThatWasMadeBeforeTheRun) {
  street.RunFor(4);
  const Ref<Object> model = figure().BoneHelmet()->children().front();
  for (const std::size_t allowed : {20u, 0u}) {  // on the first ride, a few lists get their first entry
    const std::size_t before = Allocations();
    DoubleTap();
    street.RunFor(2);
    EXPECT_LE(Allocations() - before, allowed);
    EXPECT_TRUE(figure().currentHelmet == model.get() && model->ActiveInScene());
    // Together with the 2 seconds above this makes 36, enough for the ride of 30 and a cooldown of
    // about 5, so the tap in the next round starts a new ride.
    street.RunFor(34);
    EXPECT_FALSE(model->ActiveInScene());
  }
}

TEST_F(Powerups, AFastBoardIsFasterAndALowOnePassesUnderGates) {
  Ride(HelmType::racer);
  street.RunFor(1.1);
  EXPECT_EQ(street.game().currentSpeed(), 250);
  EXPECT_EQ(street.player().scoreMultiplier(), 3);

  street.StartRun();
  EXPECT_EQ(street.game().currentSpeed(), 110);
  EXPECT_EQ(street.player().scoreMultiplier(), 1);
  Ride(HelmType::tea_tray);
  street.Swipe(SwipeDir::Down);  // the runner stays low when the roll ends
  // The runner needs about 1.8 seconds to the gate. By then the roll is over, and only the low
  // board can bring the runner through.
  street.Put("gate", 0, z() + 200);
  street.RunFor(3);
  EXPECT_EQ(street.hits, "");
  EXPECT_TRUE(board.IsActive);
}

TEST_F(Powerups, AFastBoardWhoseTimeIsUpSlowsDownBitByBit) {
  Ride(HelmType::racer);
  street.RunFor(2);
  // Instead of waiting for the whole ride, the test lets the time run out almost at once. The
  // speed then falls by 140, from 250 to 110. In steps of less than 4 this takes more than 35
  // frames, so 75 leave room.
  board.Powerup->timeLeft = 0.05f;
  float speed = street.game().currentSpeed(), maxStep = 0;
  ASSERT_EQ(speed, 250);
  for (int frame = 0; frame < 75; ++frame) {
    street.Frame();
    maxStep = std::max(maxStep, std::abs(street.game().currentSpeed() - speed));
    speed = street.game().currentSpeed();
  }
  EXPECT_EQ(speed, 110);
  EXPECT_LT(maxStep, 4);
}

TEST_F(Powerups, ABoardFromTheStreetIsFreeAndOnAWednesdayShortUnlessTheCurrentOneLastsLonger) {
  PlayerInfo::HadShowActivityPopup.Set(1);
  street.player().onTryingHelmet.Set(true);
  PickUp("Board");
  EXPECT_EQ(Stock(), 3);
  EXPECT_NEAR(board.Powerup->timeLeft, 15, 0.1);
  EXPECT_TRUE(figure().currentHelmet->FindBelow("dinghy"));

  // After 21 seconds the found board, which lasts 15, has run out and cooled down. The tap then
  // starts a ride of 30 from the stock. Five seconds later 25 are left, more than the 15 that
  // another find would bring, so the longer time stays.
  street.RunFor(21);
  DoubleTap();
  street.RunFor(5);
  PickUp("Board");
  EXPECT_NEAR(board.Powerup->timeLeft, 25, 0.2);
  // The model from the first find is used again; a second one would hang on the same bone.
  EXPECT_EQ(figure().BoneHelmet()->children().size(), 1u);

  street.player().UnlockHelmet(HelmType::dinghy);
  EXPECT_EQ(HelmetManager::CurrentlyEquippedHelmet(), HelmType::normal);
}

TEST_F(Powerups, ASeasonsBoardIsOnOfferOnlyInsideItsWindow) {
  // This constant hides the fixture's member of the same name.
  constexpr HelmType board = GlobalInit::BattlePassHelmReward;
  EXPECT_TRUE(HelmetManager::isHelmActive(HelmType::normal));
  EXPECT_FALSE(HelmetManager::isHelmActive(board)) << "The server hasn't announced a season yet.";
  SetSeason(Duration::Days(1), Duration::Days(1));
  EXPECT_TRUE(HelmetManager::isHelmActive(board));
  SetSeason(Duration::Days(1), {});
  EXPECT_FALSE(HelmetManager::isHelmActive(board));
}

/// Within one frame, a thing may appear or vanish only where the player can't see it.
TEST_F(Powerups, WhatTheRunnerNoLongerNeedsFallsBehindAndABoardCatchesUp) {
  // A thing without a renderer of its own, such as a bone, is judged only by whether it is active.
  const auto isVisible = [](const Object& thing) {
    const Renderer* renderer = thing.Get<Renderer>();
    return thing.ActiveInScene() && (!renderer || renderer->enabled());
  };
  // Counts how often the thing appears or vanishes within 480 frames. For one that vanishes, the
  // distance from before the frame counts, since that is where it was last seen; for one that
  // appears, the distance after the frame. Vanishing 34 behind the runner passes, appearing 12
  // behind fails.
  const auto expectChanges = [&](int expected, const Object& thing) {
    constexpr float outOfSight = 30;
    const auto behind = [&] { return z() - thing.position().z; };
    int changes = 0;
    for (int frame = 0; frame < 480; ++frame) {
      const bool before = isVisible(thing);
      const float lastBehind = behind();
      street.Frame();
      if (isVisible(thing) == before) continue;
      ++changes;
      EXPECT_GT(before ? lastBehind : behind(), outOfSight) << thing.name;
    }
    EXPECT_EQ(changes, expected) << thing.name;
  };
  street.game().StartFlypack();
  street.RunFor(1);
  expectChanges(1, figure().meshFlypack.front()->object());
  street.game().StartSpringJump(false);
  street.RunFor(1);
  expectChanges(1, figure().meshPogoStick->object());

  DoubleTap();
  WallWalking::Instance()->SetData(SwipeDir::Left, 14, z() + 200);
  street.game().ChangeState(WallWalking::Instance());
  // Two changes: the board is left behind at the wall and comes back after it. Once its time is
  // up, it vanishes for good, which is the single change expected below.
  expectChanges(2, *figure().BoneHelmet());
  board.Powerup->timeLeft = 0.05f;
  expectChanges(1, *figure().currentHelmet);
}

TEST_F(Powerups, ABoardThatFallsBehindDoesNotOvertakeARunnerWhoHasCrashed) {
  DoubleTap();
  // The reference is taken during the ride, because the figure no longer names a current board
  // once it is over.
  const Object& model = *figure().currentHelmet;
  // The runner covers only about 6 until the board's time is up, so it can't absorb the crash with
  // the bus 50 ahead.
  board.Powerup->timeLeft = 0.05f;
  street.Put("bus", 0, z() + 50);
  street.RunFor(2);
  EXPECT_TRUE(street.game().isDead);
  EXPECT_LT(model.position().z, z() - 10);
}

TEST_F(Powerups, ABoardThatRunsOutOnAWallDoesNotComeBackUntilTheNextRide) {
  DoubleTap();
  const Object& model = *figure().currentHelmet;
  WallWalking::Instance()->SetData(SwipeDir::Left, 14, z() + 200);
  street.game().ChangeState(WallWalking::Instance());
  street.RunFor(1.2);
  // The wall is 200 long, about 1.8 seconds at 110. The runner has been on it for 1.2, so a board
  // with 0.3 left runs out before the wall ends. The 60 frames that follow reach beyond the end,
  // where a board would usually catch up.
  board.Powerup->timeLeft = 0.3f;
  for (int frame = 0; frame < 60; ++frame) {
    street.Frame();
    EXPECT_FALSE(model.ActiveInScene()) << frame;
  }
  // Ends the cooldown, so the next tap starts a ride at once.
  board.HardReset();
  DoubleTap();
  EXPECT_TRUE(model.ActiveInScene());
}

// ---- what board and power-up share

TEST_F(Powerups, MagnetAndShoesStayOnWhileAnybodyHoldsThem) {
  // Each board in the table has the same effect as the pickup next to it, so board and power-up
  // hold one thing together.
  const struct {
    HelmType board;
    const char *pickup, *on;
  } rows[] = {{HelmType::comb, "Magnet", "magnet arm "}, {HelmType::ladder, "Shoes", "shoes high "}};
  for (const auto& row : rows) {
    SCOPED_TRACE(row.pickup);
    street.StartRun();
    Ride(row.board);
    PickUp(row.pickup);
    PickUp(row.pickup);
    EXPECT_EQ(On(), row.on) << "picked up again";
    street.game().attachment().PauseInFlypackMode();
    EXPECT_EQ(On(), row.on) << "the board is paused";
    street.game().attachment().Resume();
    // A power-up lasts about 10 seconds, so after 11 only the board still holds the thing.
    street.RunFor(11);
    EXPECT_EQ(On(), row.on) << "the power-up has run out";
    // Now 26 seconds have passed, and the new power-up lasts until about 36. The board ends at 30
    // and has cooled down at 35. So at 35.8 only the power-up is left, and 0.4 seconds later
    // nothing is.
    street.RunFor(15);
    PickUp(row.pickup);
    street.RunFor(9.8);
    EXPECT_FALSE(board.isInCooldown || board.IsActive);
    EXPECT_EQ(On(), row.on) << "the board has run out and cooled down";
    street.RunFor(0.4);
    EXPECT_EQ(On(), "");
  }
}

TEST_F(Powerups, TheMagnetOutlastsAReviveAndTheShoesAnotherOutfit) {
  PickUp("Magnet");
  Object& bus = street.Put("bus", 0, z() + 30);
  street.RunFor(0.8);
  ASSERT_TRUE(street.game().isDead);
  // Otherwise the revived runner would stand in front of the same bus again.
  Destroy(&bus);
  Revive::Instance()->SendRevive();
  street.RunFor(2);
  Ride(HelmType::ladder);
  // This replaces the outfit during the ride, and the shoes that the board brings have to appear
  // on the new one. The magnet is less than 10 seconds old and has to be there, too.
  figure().ChangeCharacterOfPlayByPlayerInfo();
  street.RunFor(1);
  EXPECT_EQ(On(), "magnet arm shoes high ");
}

TEST_F(Powerups, NothingOfThemComesIntoTheNextRun) {
  // The first round leaves the run from the middle, the second after a death, because the two end
  // the power-ups in different ways.
  for (const bool broken : {false, true}) {
    Ride(HelmType::comet);
    for (const char* each : {"Magnet", "Shoes", "Multiplier"}) PickUp(each);
    if (broken) street.game().WillDie();
    street.Frames(2);
    street.game().StartTopMenu();
    EXPECT_FALSE(board.AbsorbsCrashes());
    street.StartRun();
    EXPECT_EQ(On(), "");
    EXPECT_EQ(street.player().scoreMultiplier(), 1);
    EXPECT_TRUE(stats.GetActivePowerups().empty());
    EXPECT_FALSE(board.isInCooldown || figure().currentHelmet);
  }
}

TEST_F(Powerups, TheMultiplierIsDoubledOnceAndForAFreshTime) {
  PickUp("Multiplier");
  // The second one is picked up with about 4 seconds left on the first. After 9 more, the first
  // would have run out long ago. The factor is still 2, not 4, and it goes about 10 seconds after
  // the second pickup.
  street.RunFor(6);
  PickUp("Multiplier");
  street.RunFor(9);
  EXPECT_EQ(street.player().scoreMultiplier(), 2);
  street.RunFor(1.1);
  EXPECT_EQ(street.player().scoreMultiplier(), 1);
  EXPECT_EQ(stats.doubleMultiplierPickups(), 2);
}

/// It would hang between the camera and the runner.
TEST_F(Powerups, ATrailComesDownFromAFlightWithItsBoard) {
  constexpr float highest = 25;
  Ride(HelmType::dinghy);
  street.game().StartFlypack();
  while (!street.game().IsInRunningMode()) street.Frame();
  const Trail& trail = *figure().currentHelmet->GetBelow<Trail>();
  // The check begins when the flight is over and goes on until the runner touches the ground, so
  // it covers the whole fall.
  do {
    street.Frame();
    ASSERT_LT(trail.Bounds().high().y, street.y() + highest);
  } while (!street.runner().characterController()->Grounded());
}

// ---- the pull of magnet and shoes

TEST_F(Powerups, TheMagnetTakesAllLanesButNothingFromAnotherStorey) {
  street.Swipe(SwipeDir::Left);
  PickUp("Magnet");
  // The runner is in the left lane, at x -20. The first two coins lie in other lanes, one of them
  // 25 high, and are taken. The others lie 30 below and 75 above the street and have to stay, even
  // the one in the runner's own lane.
  const struct {
    float x, y;
    int taken;
  } rows[] = {{20, 0, 1}, {0, 25, 1}, {20, -30, 0}, {-20, 75, 0}};
  for (const auto& row : rows) {
    const int before = stats.coins();
    PutCoin(row.x, row.y, 80);
    street.RunFor(1.2);
    EXPECT_EQ(stats.coins() - before, row.taken) << row.x << ", " << row.y;
  }
  EXPECT_EQ(stats.coinsCoinMagnet(), 2);
}

TEST_F(Powerups, APullEndsWhenItsCoinIsHandedBack) {
  PickUp("Magnet");
  PutCoin(20, 0, 50);
  street.Frames(5);
  TrackObject& coin = *coins.front();
  // The pull moves this inner part and not the coin's own object, so only here can the test see
  // whether a pull goes on.
  const Object& body = *coin.Get<Coin>()->PivotTransform();
  ASSERT_LT(body.position().x, 20);
  // The coin is moved while it is inactive and then used again, 900 ahead. In one second the
  // runner gets only about 110 farther, so a coin that moves or is counted can only be due to the
  // old pull.
  coin.Deactivate();
  const glm::vec3 elsewhere{20, 0, z() + 900};
  coin.object().SetPosition(elsewhere);
  coin.Activate();
  street.RunFor(1);
  EXPECT_EQ(glm::vec3(body.position().x, 0, body.position().z), elsewhere);
  EXPECT_EQ(stats.coins() + stats.coinsCoinMagnet(), 0);
}

TEST_F(Powerups, AMagnetInAFullStreetAsksForNoMemory) {
  PickUp("Magnet");
  // 70 rows, from 60 to 750 ahead, with 3 coins each make the 210 that are expected at the end.
  // The first 3 seconds let lists grow to their size before memory is counted.
  for (float ahead = 60; ahead < 760; ahead += 10)
    for (const float x : {-20.0f, 0.0f, 20.0f}) PutCoin(x, 0, ahead);
  street.RunFor(3);
  const std::size_t before = Allocations();
  street.RunFor(3);
  EXPECT_EQ(Allocations() - before, 0u);
  street.RunFor(1.5);
  EXPECT_EQ(stats.coins(), 210);
}

TEST_F(Powerups, OnlyTheFirstOfAKindAsksForMemory) {
  std::vector<Object*> pickups;
  // They wait behind the start, where the runner can't collect them before the first round.
  for (const char* each : {"Magnet", "Shoes", "Multiplier"}) pickups.push_back(&Lay(each, {0, 0, -100}));
  std::size_t asked = 0;
  for (int round = 0; round < 3; ++round) {
    float ahead = 0;
    for (Object* pickup : pickups) {
      pickup->SetPosition({0, 0, z() + (ahead += 40)});
      pickup->Get<TrackObject>()->Activate();
    }
    street.Frames(2);
    const std::size_t before = Allocations();
    // All three are collected within about 1.1 seconds and run out about 10 seconds later, so 12
    // cover their whole time. Each round overwrites the count, and only the third has to be free
    // of requests.
    street.RunFor(12);
    asked = Allocations() - before;
  }
  EXPECT_EQ(asked, 0u);
}

TEST_F(Powerups, ShoesCollectWhatTheRunnerJumpsOverInTheSameLane) {
  PickUp("Shoes");
  PutCoin(0, 0, 60);
  PutCoin(20, 0, 60);
  Lay("Multiplier", {0, 0, z() + 75});
  Lay("Raft", {0, 0, z() + 75});
  street.Swipe(SwipeDir::Up);
  // The runner has come about 68 far and is some 40 high: past the coins at 60, just before the
  // two things at 75. So whatever is collected there was jumped over.
  street.RunFor(0.62);
  EXPECT_NEAR(street.y(), 40, 1);
  street.RunFor(1);
  EXPECT_EQ(stats.coins(), 1);
  EXPECT_EQ(stats.coinsCoinMagnet(), 0);
  EXPECT_EQ(stats.doubleMultiplierPickups(), 1);
  EXPECT_FALSE(Raft::Instance().IsActive) << "The raft stays on the street.";
}

TEST_F(Powerups, ACoinBagPaysOnceEachTimeItIsLaidAndGivesItsCoinsBack) {
  Object& bag = Lay("CoinBag", {0, 0, z() + 20});
  // The runner passes the bag, 20 ahead, in this time. The pickup is then reported a second time,
  // which mustn't pay again.
  street.RunFor(0.3);
  street.runner().NotifyPickup(bag.Get<IPickup>());  // as the long magnet does
  EXPECT_EQ(stats.coins(), 10);
  EXPECT_EQ(CoinPool::Instance()->numberOfActiveCoins, 10);
  // The coins of the bag are still in flight, and taking the bag away has to give them back early.
  // After the second round they go back by themselves.
  bag.Get<TrackObject>()->Deactivate();
  EXPECT_EQ(CoinPool::Instance()->numberOfActiveCoins, 0);

  bag.SetPosition({0, 0, z() + 20});
  bag.Get<TrackObject>()->Activate();
  street.RunFor(1.5);
  EXPECT_EQ(stats.coins(), 20);
  EXPECT_EQ(CoinPool::Instance()->numberOfActiveCoins, 0);
}

// ---- on water

TEST_F(Powerups, ARaftLastsUntilAMineCarEndsItAndTheMagnetGoesOn) {
  PickUp("Raft");
  // Twice as long as a board lasts, to show that no such time ends the raft.
  street.RunFor(60);
  PickUp("Magnet");
  PickUp("Shoes");
  // Held here, because the figure may give up its current raft when the ride ends.
  const Ref<Object> model = figure().currentRaft;
  ASSERT_TRUE(model && model->ActiveInScene());
  street.game().attachment().StopWithNoEndinginMineCar();
  street.RunFor(0.3);
  EXPECT_FALSE(Raft::Instance().IsActive || model->ActiveInScene());
  EXPECT_NEAR(street.y(), 10, 1);
  EXPECT_EQ(On(), "magnet arm ");
}

/// The board would be lost in the mine.
TEST_F(Powerups, ABoardStaysInTheStockDuringARideOnARaft) {
  PickUp("Raft");
  DoubleTap();
  EXPECT_EQ(Stock(), 3);
  street.game().attachment().StopWithNoEnding();
  street.RunFor(1);
  DoubleTap();
  EXPECT_EQ(Stock(), 2);
}

/// Otherwise a second raft would seem to fly past below the runner's own.
TEST_F(Powerups, ARaftDisappearsFromTheWaterWhenTheRunnerTakesIt) {
  Object& waiting = Lay("Raft", {0, 0, z() + 60});
  const auto isSeen = [&] {
    return std::ranges::any_of(waiting.GetAllBelow<Renderer>(), [](const Renderer* part) { return part->enabled(); });
  };
  street.RunFor(0.2);
  // Without this check, a raft that was never visible would pass the last one.
  EXPECT_TRUE(isSeen());
  while (!Raft::Instance().IsActive && z() < waiting.position().z + 20) street.Frames();
  EXPECT_TRUE(figure().currentRaft);
  EXPECT_FALSE(isSeen());
}

// ---- another kind of power-up

struct Umbrella : ICharacterAttachment {
  // A power-up made for these tests: it runs for 3 seconds, and the flag decides whether it pauses
  // while the runner is in the air.
  explicit Umbrella(bool needsTrack) : needsTrack(needsTrack) {}
  Routine Begain() override {
    StartTimer(PropType::springJump);
    // Set after the timer has started, so it replaces the usual time of this type.
    Powerup->timeLeft = 3;
    while (Lasts()) co_await NextFrame();
  }
  bool ShouldPauseInFlypack() const override { return needsTrack; }
  const bool needsTrack;
};

TEST_F(Powerups, OneThatGoesOnInAMineCarAlsoEndsThere) {
  CharacterAttachmentCollection& running = street.game().attachment();
  for (const char* each : {"Magnet", "Multiplier", "Shoes"}) PickUp(each);
  DoubleTap();
  // Registered with the statistics alone, unlike the others, which are running attachments. It has
  // to outlast the change as well.
  stats.RegisterPowerup(PropType::scorebooster);
  Umbrella umbrella(false);
  running.Add(umbrella);
  street.Frames(2);
  street.game().ChangeState(MineCar::Instance());
  street.Frames(2);
  std::vector<PropType> last;
  for (const auto& timer : stats.GetActivePowerups()) last.push_back(timer->type);
  using enum PropType;
  // Shoes and board have ended in the mine car. The others remain in the order in which they were
  // started.
  EXPECT_EQ(last, (std::vector{coinmagnet, doubleMultiplier, scorebooster, springJump}));
  street.RunFor(3);
  EXPECT_FALSE(running.IsActive(umbrella));
}

TEST_F(Powerups, OneThatPausesInTheAirKeepsItsTimeThere) {
  for (const bool needsTrack : {true, false}) {
    Umbrella umbrella(needsTrack);
    street.game().attachment().Add(umbrella);
    street.Frames(2);
    street.game().StartSpringJump(false);
    const float before = umbrella.Powerup->timeLeft;
    street.RunFor(0.5);
    EXPECT_NEAR(before - umbrella.Powerup->timeLeft, needsTrack ? 0 : 0.5, 0.05);
    // Ends this umbrella before the next one is added.
    street.game().StartTopMenu();
    street.StartRun();
  }
}

// Not a test of the fixture, because each case needs a street with its own speed and frame rate.
// At 250 and 30 frames per second the runner moves more than 8 per frame, the hardest case for the
// gap of 120.
TEST(WaterBoard, CarriesTheRunnerOverAGapAtAnySpeedAndFrameRate) {
  for (const auto& [speed, framesPerSecond] : {std::pair{110.0f, 60.0}, {250.0f, 60.0}, {250.0f, 30.0}}) {
    SCOPED_TRACE(Format("{0} at {1}", {speed, framesPerSecond}));
    PlainStreet street(speed, framesPerSecond);
    constexpr float begin = 300, end = 420;
    Object& ground = *FindObject("ground");
    ground.SetPosition({0, 0, begin - ground.GetBelow<BoxCollider>()->Bounds().high().z});
    Object& otherSide = Copy(ground);
    // The copy takes over the shifted position, so it first goes back to 0. Only then do its
    // bounds tell how far its near edge is from its origin: if that edge were at -500, the copy
    // would move to 920 and begin at 420.
    otherSide.SetPosition({0, 0, 0});
    otherSide.SetPosition({0, 0, end - otherSide.GetBelow<BoxCollider>()->Bounds().low().z});
    CopyAt(*Load<Template>("run/WaterBoard")->root, {0, 0, (begin + end) / 2}).GetBelow<TrackObject>()->Activate();
    int boarded = 0;
    WaterBoard::GetOnWaterBoard().Add(&street, [&](int lane) { boarded += lane == 1; });

    float lowest = 0;
    // Stops after 600 frames at the latest, so a runner who is stuck fails the next checks instead
    // of hanging the test.
    for (int i = 0; i < 600 && street.runner().z < end + 40; ++i, street.Frame()) lowest = std::min(lowest, street.y());
    EXPECT_GT(lowest, -0.5);
    EXPECT_GE(street.runner().z, end + 40);
    EXPECT_EQ(boarded, 1);
  }
}

TEST_F(Powerups, ABoardThatBreaksInWaterThrowsTheRunnerUpWithoutAJerk) {
  DoubleTap();
  street.runner().OnCriticalHit(CriticalHitType::FallIntoWater);
  float highest = 0;
  for (int i = 0; i < 60; ++i) {
    const float before = street.y();
    street.Frame();
    // The height may rise by less than 3 in any frame, yet has to get above 14 in the end, so the
    // throw must be spread over several frames.
    EXPECT_LT(street.y() - before, 3);
    highest = std::max(highest, street.y());
  }
  EXPECT_GT(highest, 14);
}

// ---- a second stumble

TEST_F(Powerups, ASecondStumbleDoesNotRepeatTheCrashThatABoardHasAbsorbed) {
  DoubleTap();
  street.runner().OnCriticalHit(CriticalHitType::FallIntoWater);
  // Three seconds separate the absorbed fall from the stumbles, which come 0.3 seconds apart so
  // that the second one ends the run.
  street.RunFor(3);
  for (int i = 0; i < 2; ++i) {
    street.runner().HandleStumble(StumbleType::Bush, StumbleHorizontalHit::Center, StumbleVerticalHit::Lower, "bush");
    street.RunFor(0.3);
  }
  EXPECT_TRUE(street.game().isDead);
  // The fall into the water mustn't be left over as the cause of this death, or its ending would
  // be shown instead of the bounce.
  EXPECT_EQ(street.game().HitType(), CriticalHitType::None);
  EXPECT_TRUE(Plays("death_bounce"));
}

TEST_F(Powerups, ASecondStumbleInTheMineCarLeavesTheRunnerInIt) {
  MineCar::Instance()->OnMineCarStart();
  for (int i = 0; i < 2; ++i) {
    street.runner().HandleStumble(StumbleType::Bush, StumbleHorizontalHit::Center, StumbleVerticalHit::Lower, "bush");
    street.RunFor(0.3);
  }
  EXPECT_TRUE(street.game().isDead);
  // The same two stumbles as on the street, but in the car they end with its own clip.
  EXPECT_TRUE(Plays("carHit"));
  EXPECT_FALSE(Plays("death_bounce"));
}

}  // namespace
}  // namespace play
