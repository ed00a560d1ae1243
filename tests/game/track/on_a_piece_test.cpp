// These tests check that things on a piece work as long as the piece is laid, and end with the run.
#include <gtest/gtest.h>

#include "engine/core/fields.h"
#include "engine/draw/camera.h"
#include "engine/draw/light.h"
#include "engine/draw/material.h"
#include "engine/draw/renderer.h"
#include "engine/motion/clip_player.h"
#include "engine/physics/capsule_collider.h"
#include "engine/sound/sound_source.h"
#include "game/presentation/audio/audio_player.h"
#include "game/presentation/models/character_model.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/states/mine_car.h"
#include "game/track/coins/coin.h"
#include "game/track/coins/coin_pool.h"
#include "game/track/laying/track.h"
#include "game/track/obstacles/mine_black_cat_controller.h"
#include "game/track/obstacles/moving_animal.h"
#include "game/track/obstacles/trigger_o.h"
#include "game/track/obstacles/wall.h"
#include "game/track/pickups/pickup_rotate.h"
#include "game/track/powerups/character_attachment_collection.h"
#include "game/track/powerups/helmet.h"
#include "game/track/powerups/super_shoes.h"
#include "tests/game/track/city_stage.h"

namespace play {
namespace {

// Offers a stage with the cities Start and Mine, where a test lays one piece or sets up one thing,
// lets frames pass and watches the effect. Reach() and Meet() each begin a new run, so a test can
// call them repeatedly in a loop without carrying over the run before.
class OnAPiece : public testing::Test {
 protected:
  /// Lays the piece in a run, and puts the runner on it, `along` units from its start.
  TrackPiece& Reach(TrackPiece& piece, float along = 0) {
    // The checks in this function are EXPECT and not ASSERT, because ASSERT returns without a
    // value and so works only in functions that return void.
    game.StartNewRun(false, false);
    EXPECT_EQ(stage.Play("obstacles off; pickups off; wait state Running"), "");
    track.LayTrackPiece(piece);
    stage.Seconds(2);
    // The position is read only after the two seconds above. Both z and the object are moved, so
    // they agree before the next frame. A negative `along` puts the runner before the piece.
    runner.z = piece.object().position().z + along;
    runner.object().SetPosition(track.GetPosition(runner.x, runner.z));
    return piece;
  }
  /// Begins a run with one thing of the street ahead.
  Object& Meet(std::string_view name) {
    // Takes away the thing of the previous call, so that a loop over several things never has two
    // of them on the street.
    Destroy(thing.get());
    Reach(Named("Roof"), -400);
    // The runner stands 400 units before the roof piece, so the thing lies 200 units before it, in
    // the middle lane.
    thing = &CopyAt(*Load<Template>(Format("City/things/{0}", {name}))->root, {0, 0, runner.z + 200});
    // The copy is made after the piece was laid, so its track objects are activated here.
    for (TrackObject* each : thing->GetAllBelow<TrackObject>()) each->Activate();
    return *thing;
  }
  // The name must be that of a loaded piece, as the search result is used directly. If several
  // pieces share it, the first one is taken.
  static TrackPiece& Named(std::string_view name) {
    const std::vector<TrackPiece*> all = FindAll<TrackPiece>(true);
    return **std::ranges::find_if(all, [&](const TrackPiece* piece) { return piece->object().name == name; });
  }
  // This colour is a global shader value that belongs to no piece, so a change made by a piece
  // lasts until something sets it back.
  static glm::vec4 Sky() { return globalShaderValues->Color(ShaderValueId("_SkyGradientTopColor")); }

  CityStage stage{{"Start", "Mine"}};
  Game& game = *Game::Instance();
  Character& runner = *Character::Instance();
  TrackController& track = *TrackController::Instance();
  Ref<Object> thing;
};

TEST_F(OnAPiece, APortalSpinsOnlyWhileItIsLaid) {
  TrackPiece& piece = Named("ToMine");
  // Notes the rotation of each ring in the doors, lets five frames pass and counts the rings that
  // have turned since.
  const auto spinning = [&] {
    std::vector<std::pair<const Object*, glm::quat>> before;
    for (const Renderer* each : piece.GetAllBelow<Renderer>())
      if (each->object().name == "ring" && each->object().parent()->name.starts_with("door"))
        before.emplace_back(&each->object(), each->object().localRotation());
    stage.Frames(5);
    return std::ranges::count_if(before, [](const auto& ring) { return ring.first->localRotation() != ring.second; });
  };
  // The second round shows that the same piece spins again when it is laid after a stay in the
  // menu.
  for (int run = 0; run < 2; ++run) {
    Reach(piece);
    EXPECT_GT(spinning(), 0);
    game.StartTopMenu();
    EXPECT_EQ(spinning(), 0);
  }
}

TEST_F(OnAPiece, CoinsComeDownWithTheRampAndTheRoofOnWhichTheyLie) {
  TrackPiece& piece = Reach(Named("Roof"));
  const auto aboveTheStreet = [&] {
    // Read anew at each call, because the piece may lie elsewhere after it has been laid a second
    // time.
    const float start = piece.object().position().z;
    return std::ranges::count_if(FindAll<PickupRotate>(), [&](const PickupRotate* pickup) {
      const glm::vec3 position = pickup->object().position();
      return pickup->Get<IPickup>()->canPickup() && position.y > 1 && position.z > start && position.z < start + 300;
    });
  };
  ASSERT_GE(aboveTheStreet(), 10);
  // Lays empty street over the same 300 units that the count covers, so the ramp and the roof are
  // gone from under the coins.
  track.LayEmptyPieces(piece.object().position().z, 300);
  EXPECT_EQ(aboveTheStreet(), 0);
  // The coins must have come down onto the street, not through it; 0.1 is the tolerance.
  for (const Coin* coin : FindAll<Coin>())
    if (coin->canPickup()) EXPECT_GE(coin->object().position().y, -0.1f);
  track.LayTrackPiece(piece);
  stage.Seconds(2);
  EXPECT_GE(aboveTheStreet(), 10);
}

TEST_F(OnAPiece, TheRunnerLandsInTheCarThatWaitsAfterARailJump) {
  TrackPiece& piece = Reach(Named("Shaft"));
  game.ChangeState(MineCar::Instance());
  ASSERT_EQ(stage.Play("wait state MineBoundJump within 9; wait 0.05"), "");
  const Object& car = *runner.characterModel->mineCar;
  // Taken shortly after the jump has begun. The exact comparison below holds only if nothing moves
  // the car during the next 0.1 seconds.
  const float ramp = car.position().z;
  stage.Seconds(0.1);
  EXPECT_TRUE(car.ActiveInScene());
  EXPECT_EQ(car.position().z, ramp) << "The car that he leaves stays behind.";
  ASSERT_EQ(stage.Play("wait state MineCar within 4"), "");
  // The runner must come down within 5 units of the waiting car, not merely change back to the
  // state.
  EXPECT_NEAR(runner.z, piece.object().Child("car1")->position().z, 5);
}

TEST_F(OnAPiece, APortalOpensOnAStreetWithAllItsCoins) {
  Reach(Named("Roof"));
  // Decides where the portal leads, so it has to be set before PickupTransition().
  track.nextTrackOrder = 0;
  game.PickupTransition();
  ASSERT_EQ(stage.Play("wait not state TraversingCity within 5"), "");
  // The stretch is fixed once, so both counts look at the same street although the runner moves
  // on. Its lead of 150 units keeps him from collecting the coins in 0.8 seconds, unless he runs
  // faster than 187 units a second.
  const float from = runner.z + 150, to = runner.z + 400;
  const auto coins = [&] {
    return std::ranges::count_if(FindAll<Coin>(), [&](const Coin* coin) {
      const float z = coin->object().position().z;
      return coin->canPickup() && z > from && z < to;
    });
  };
  const auto atOnce = coins();
  EXPECT_GT(atOnce, 0);
  stage.Seconds(0.8);
  // Equal counts mean that no coins turn up late in view of the runner, and that none vanish.
  EXPECT_EQ(coins(), atOnce);
}

TEST_F(OnAPiece, APortalFadesToTheTuneOfTheNewCityUnlessItIsTheSame) {
  for (const auto& [city, expected] : {std::pair{0, "city"}, {3, "city, quieter, mine"}}) {
    Reach(Named("Roof"));
    track.LayTrackPiece(Named("StairsDown"));  // its tune would start at a position that the runner never reaches
    stage.Seconds(1);
    track.nextTrackOrder = city;
    game.PickupTransition();
    // A protocol of what is heard. Playing time that jumps back means a tune has started, and its
    // name is added. Falling volume adds "quieter" once. A portal to the mine thus gives "city",
    // then "city, quieter", then "city, quieter, mine", and one to the same city adds nothing.
    std::string heard = "city";
    // Starting from 0, the first frame can show neither a jump back nor a fall in volume.
    float time = 0, volume = 0;
    for (int frame = 0; frame < 300; ++frame) {
      const SoundSource& music = *AudioPlayer::Instance().currentMusic();
      if (music.time() < time) heard += ", " + music.clip->name;
      else if (music.volume() < volume && !heard.ends_with("quieter")) heard += ", quieter";
      time = music.time();
      volume = music.volume();
      stage.Frames();
    }
    EXPECT_EQ(heard, expected);
  }
}

TEST_F(OnAPiece, CoinsTurnAgainForARunnerWhoIsPutBack) {
  const TrackPiece& piece = Reach(Named("Roof"));
  // Counts the coins and other pickups that turn within two frames, from 50 units ahead of the
  // runner to the end of the piece. The rotation is that of `target`, the object which the
  // component turns.
  const auto turning = [&] {
    std::vector<std::pair<const Object*, glm::quat>> before;
    for (const PickupRotate* each : FindAll<PickupRotate>())
      if (each->Get<IPickup>()->canPickup() && each->Z() > runner.z + 50 && each->Z() < piece.End())
        before.emplace_back(each->target.get(), each->target->localRotation());
    stage.Frames(2);
    return std::ranges::count_if(before, [](const auto& coin) { return coin.first->localRotation() != coin.second; });
  };
  const auto all = turning();
  ASSERT_GT(all, 0);
  // For one step of the pool the runner is 1000 units further on, with these coins far behind him.
  // Then he is back, as if he had been put there, and the same number must turn again.
  runner.z += 1000;
  CoinPool::Instance()->Step();
  runner.z -= 1000;
  EXPECT_EQ(turning(), all);
}

/// The player's swipes were meant for the street before the portal.
TEST_F(OnAPiece, APortalEndsAJumpAndCancelsTheNext) {
  // The second jump is asked for 0.1 or 0.6 seconds after the first, right before the portal, to
  // cover an early and a late moment.
  for (const double seconds : {0.1, 0.6}) {
    Reach(Named("Roof"), -200);
    runner.Jump();
    stage.Seconds(seconds);
    runner.Jump();
    track.nextTrackOrder = 0;
    game.PickupTransition();
    ASSERT_EQ(stage.Play("wait not state TraversingCity within 5"), "");
    // The highest point in the 60 frames after the portal. It stays below 1 only if neither the
    // old jump goes on nor the second one begins.
    float top = 0;
    for (int frame = 0; frame < 60; ++frame) {
      stage.Frames();
      top = std::max(top, runner.object().position().y);
    }
    EXPECT_LT(top, 1) << seconds;
  }
}

/// The portals out of the mine are in its last tunnel, so no flash covers the change of city.
TEST_F(OnAPiece, TheLightChangesGraduallyOnTheWayOutOfTheMine) {
  Reach(Named("Roof"));
  // Both the portal's destination and the current city are set to the mine before the portal is
  // taken.
  track.nextTrackOrder = MineCar::MineCityOrder;
  game.SetCurrentCityType(MineCar::MineCityOrder);
  game.PickupTransition();
  ASSERT_EQ(stage.Play("wait state MineCar within 5"), "");
  track.LayTrackPiece(Named("ToStart"));
  ASSERT_EQ(stage.Play("wait piece ToStart within 60"), "");
  // The first colour of the ramp stands for the whole light that the main camera gets.
  const auto light = [] { return Light::For(*Camera::Main()).ramp.front(); };
  const glm::vec4 inTheMine = light();
  float fastest = 0;
  // `end` is computed once, so the loop covers 1500 units from here and does not move along with
  // the runner.
  for (float end = runner.z + 1500; runner.z < end;) {
    const glm::vec4 before = light();
    stage.Frames();
    fastest = std::max(fastest, glm::distance(before, light()));
  }
  // Without this check, a light that never changes would pass as perfectly gradual.
  EXPECT_GT(glm::distance(inTheMine, light()), 0.1f);
  EXPECT_EQ(light(), track.GetCurrentLight()->ramp.front());
  // The largest step between two frames. With a total change above 0.1 and steps below 0.02, the
  // change takes more than five frames.
  EXPECT_LT(fastest, 0.02f);
}

TEST_F(OnAPiece, StairsThatWereLeftHalfWayDarkenNoLaterSky) {
  for (const bool toMenu : {true, false}) {
    Reach(Named("StairsDown"), 60);
    const glm::vec4 bright = Sky();
    // Stops at the first frame in which the sky differs, so the run is left while the stairs are
    // still darkening it. The check after the loop tells this from 120 frames without any change.
    for (int frame = 0; frame < 120 && Sky() == bright; ++frame) stage.Frames();
    ASSERT_NE(Sky(), bright);
    toMenu ? game.StartTopMenu() : game.StartNewRun(false, false);
    stage.Seconds(1);
    // Compared exactly: the colour must be fully restored, not just be on its way back.
    EXPECT_EQ(Sky(), bright) << (toMenu ? "in the menu" : "in the next run");
  }
}

TEST_F(OnAPiece, StairsAreOverForARunnerWhoRisesFromARollAfterThem) {
  Reach(Named("StairsDown"), 60);
  ASSERT_EQ(stage.Play("wait piece StairsDown 185"), "");
  ASSERT_TRUE(runner.isStairing());
  // The roll begins on the stairs and lasts beyond them, and EndRoll() is called only once the
  // stairs are over. The camera must then be back in its normal mode.
  runner.Roll();
  while (runner.isStairing()) stage.Frames();
  runner.EndRoll();
  stage.Frames(5);
  EXPECT_EQ(CharacterCamera::Instance()->mode(), CameraFollowMode::Normal);
}

TEST_F(OnAPiece, ABoardLiesOnTheStairs) {
  Reach(Named("StairsDown"), 60);
  Helmet::Instance().StartFromPickup();
  // Rise of the model's forward direction for each unit along the track. -0.5 means one unit down
  // for every two ahead, and 0 means level.
  const auto slope = [&] {
    const glm::vec3 ahead = runner.characterModel->object().forward();
    return ahead.y / ahead.z;
  };
  ASSERT_EQ(stage.Play("wait piece StairsDown 160"), "");
  EXPECT_NEAR(slope(), -0.5f, 0.02f);
  ASSERT_EQ(stage.Play("wait piece StairsDown 240"), "");
  EXPECT_NEAR(slope(), 0, 0.01f);
}

TEST_F(OnAPiece, TheBlastInTheMineKeepsNoCameraOverTheMenu) {
  MineBlackCatController& blast = *Reach(Named("Blast"), -400).GetBelow<MineBlackCatController>();
  // Called directly, as if the runner had touched the blast, so the test need not steer him there.
  blast.ContactBegan(*runner.characterCollider);
  // Makes sure that the blast's camera was on, since otherwise the check after the return to the
  // menu would prove nothing.
  ASSERT_TRUE(blast.cameraBC->enabled());
  game.StartTopMenu();
  EXPECT_FALSE(blast.cameraBC->enabled());
}

/// The pigeons of a flock look in different directions, and super shoes carry the runner high over the street.
TEST_F(OnAPiece, AnimalsWakeJustBeforeTheRunnerReachesThem) {
  for (const auto& [name, clip] : {std::pair("Pigeons", "fly"), std::pair("CrocodileLurking", "snap")}) {
    for (const bool jumps : {false, true}) {
      SCOPED_TRACE(Format("{0}, {1}", {name, jumps ? "jumping" : "running"}));
      const Object& animals = Meet(name);
      const std::vector<TriggerO*> all = animals.GetAllBelow<TriggerO>();
      // An animal counts as awake once the state of its clip is enabled.
      const auto awake = [&] {
        return std::ranges::count_if(all, [&](const TriggerO* each) { return each->anim->State(clip)->enabled(); });
      };
      // The z at which the animals should wake: the distance that the runner covers in `interval`
      // seconds before he reaches them. At a speed of 100 and an interval of 0.5, that is 50 units
      // before them. The interval of the first one stands for all.
      const float trigger = animals.position().z - game.currentSpeed() * all.front()->interval;
      if (jumps) CharacterAttachmentCollection::Instance().Add(SuperShoes::Instance());
      while (runner.z < trigger - 70) stage.Frames();
      // The jump begins 70 units before the trigger, so the runner is meant to pass it in the air,
      // where height could disturb a measure of distance.
      if (jumps) runner.Jump();
      while (runner.z < trigger - 15) stage.Frames();
      // None may be awake 15 units before the trigger and all must be 15 units after it, which
      // leaves a tolerance of 30 units for the whole flock.
      EXPECT_EQ(awake(), 0);
      while (runner.z < trigger + 15) stage.Frames();
      EXPECT_EQ(awake(), std::ssize(all));
    }
  }
}

TEST_F(OnAPiece, PigeonsFlyOutOfTheRunnersWay) {
  for (const float x : {-20.0f, 0.0f, 20.0f}) {
    const Object& flock = Meet("Pigeons");
    runner.x = x;
    // Goes on until 30 units past the flock, so birds that are late or fly along with the runner
    // are caught too.
    while (runner.z < flock.position().z + 30) {
      stage.Frames();
      for (const TriggerO* bird : flock.GetAllBelow<TriggerO>()) {
        const glm::vec3 offset = bird->object().FindBelow("body")->position() - runner.object().position();
        // A box around the runner, 10 wide and 10 long, up to 16 above his position. The body of
        // the bird is measured, not the object that carries it.
        const bool touches = std::abs(offset.x) < 5 && std::abs(offset.z) < 5 && offset.y < 16;
        ASSERT_FALSE(touches) << "in the lane at " << x << ": " << bird->object().name;
      }
    }
  }
}

TEST_F(OnAPiece, ABarCountsAsRolledUnderOrAsJumpedOver) {
  for (const bool jumps : {false, true}) {
    const Object& bar = Meet("Bar");
    // A jump starts half its length before the bar, so that its middle is over the bar: with a
    // length of 80, that is 40 units before it. A roll starts 20 units before.
    const float ahead = jumps ? runner.JumpLength(game.currentSpeed(), runner.jumpHeightNormal) / 2 : 20;
    while (runner.z < bar.position().z - ahead) stage.Frames();
    jumps ? runner.Jump() : runner.Roll();
    while (runner.z < bar.position().z + 20) stage.Frames();
    // The other count is expected to be 0 in both rounds, so the numbers must start afresh with
    // the run that Meet() begins.
    EXPECT_EQ(GameStats::Instance().rollUnderBarrier(), jumps ? 0 : 1);
    EXPECT_EQ(GameStats::Instance().jumpBarrier(), jumps ? 1 : 0);
  }
}

TEST_F(OnAPiece, ACrashLeavesTheRunnerJustInFrontOfTheObstacle) {
  for (const char* name : {"Houseboat", "CrocodileSnapping", "CrocodileLurking", "CrocodileRunning", "CatRunning"}) {
    const Object& obstacle = Meet(name);
    while (!game.isDead && runner.z < obstacle.position().z) stage.Frames();
    // Distance from the runner to the nearest front of any visible part, except the shadow. The
    // start value of 100 fails the upper bound if no part is found.
    float gap = 100;
    for (const Renderer* part : obstacle.GetAllBelow<Renderer>())
      if (part->object().name != "shadow") gap = std::min(gap, part->Bounds().low().z - runner.z);
    EXPECT_GT(gap, 1) << name;
    EXPECT_LT(gap, 6) << name;
  }
}

TEST_F(OnAPiece, ACrocodileGoesBackWhenItsPieceIsTakenAway) {
  const Object& crocodile = Meet("CrocodileLurking");
  const Object& body = *crocodile.children().front();
  const float start = body.localPosition().z;
  while (!game.isDead && runner.z < crocodile.position().z) stage.Frames();
  // Makes sure that the crocodile has come towards the runner, as otherwise there would be nothing
  // to take back.
  ASSERT_LT(body.localPosition().z, start);
  crocodile.Get<TrackObject>()->Deactivate();
  EXPECT_EQ(body.localPosition().z, start);
}

TEST_F(OnAPiece, APogoStickTakesItsLightAlongAndALaunchPadStays) {
  for (const auto& [name, stays] : {std::pair("PogoStick", false), std::pair("LaunchPad", true)}) {
    const IPickup& pickup = *Meet(name).GetBelow<IPickup>();
    while (pickup.canPickup() && runner.z < pickup.object().position().z + 20) stage.Frames();
    EXPECT_FALSE(pickup.canPickup()) << name;
    // Leaves time for the parts to disappear before they are checked; those of the launch pad must
    // still be there afterwards.
    stage.Seconds(0.2);
    for (const Renderer* part : pickup.GetAllBelow<Renderer>())
      EXPECT_EQ(part->enabled(), stays) << part->object().Path();
  }
}

/// After a crash, a pickup right in front of the camera is hidden in each frame.
TEST_F(OnAPiece, AColumnOfLightDisappearsEvenIfItIsHiddenAgainAndAgain) {
  IPickup& pickup = *Meet("PogoStick").GetBelow<IPickup>();
  // A disappearance that began anew with each call would make no progress here, so repeated calls
  // must let the first one go on.
  for (int frame = 0; frame < 12; ++frame) {
    pickup.SetVisible(false);
    stage.Frames();
  }
  for (const Renderer* part : pickup.GetAllBelow<Renderer>()) EXPECT_FALSE(part->enabled()) << part->object().Path();
}

/// The street is cleared when a board has broken.
TEST_F(OnAPiece, TheChaserRollsUnderAGateOnlyIfItIsStillThere) {
  int rolls = 0;
  runner.OnRollGuard.Add(&runner, [&] { ++rolls; });
  // Also stops if the runner dies, so a failed roll cannot make the test wait forever.
  const auto runTo = [&](float z) {
    while (runner.z < z && !game.isDead) stage.Frames();
  };
  float gate = Meet("Gate").position().z;
  runTo(gate - 20);
  runner.Roll();
  runTo(gate + 20);
  // Reads the count and sets it back to 0 for the second half.
  EXPECT_EQ(std::exchange(rolls, 0), 1);

  gate = Meet("Gate").position().z;
  runTo(gate - 20);
  Helmet::Instance().StartFromPickup();
  stage.Seconds(0.2);
  // Makes sure that the runner, who does not roll this time, has lost his board at the gate and is
  // still protected.
  ASSERT_TRUE(Helmet::Instance().isInCooldown && Helmet::Instance().AbsorbsCrashes());
  // Sinking the gate by 500 units stands for clearing the street. The chaser has not reached it
  // yet and must not roll for it any more.
  thing->SetPosition(thing->position() - glm::vec3(0, 500, 0));
  stage.Frames(5);
  EXPECT_EQ(rolls, 0);
}

/// One flees from the blast in the mine, the other comes towards the runner.
TEST_F(OnAPiece, ACatMovesItsLegsAsLongAsItRuns) {
  // One leg stands for the animation: it must have turned between two moments three frames apart.
  const auto runs = [&](const ClipPlayer& cat) {
    const Object& leg = *cat.object().Child("body/leg_front_left");
    const glm::quat before = leg.localRotation();
    stage.Frames(3);
    return leg.localRotation() != before;
  };
  MineBlackCatController& blast = *Reach(Named("Blast"), -400).GetBelow<MineBlackCatController>();
  blast.ContactBegan(*runner.characterCollider);
  // Long enough after the blast to show that the legs keep moving and do not stop after a first
  // step.
  stage.Seconds(2);
  EXPECT_TRUE(runs(*blast.charAni.curAnimation));
  game.StartTopMenu();
  EXPECT_FALSE(runs(*blast.charAni.curAnimation));

  const MovingAnimal& cat = *Reach(Named("CatStreet"), -150).GetBelow<MovingAnimal>();
  while (runner.z < cat.object().position().z - 50) stage.Frames();
  EXPECT_TRUE(runs(*cat.anim));
}

TEST_F(OnAPiece, AWallTakesItsArrowAlong) {
  const std::vector<Wall*> walls = FindAll<Wall>(true);
  // The piece that holds the first wall is reached, and the wall is then looked up on it again.
  Wall& wall = *Reach(*walls.front()->GetAbove<TrackPiece>(true), -400).GetBelow<Wall>();
  // The arrow is a child of the main camera and not of the wall, so it does not disappear just
  // because the piece does.
  const Object& arrow = *Camera::Main()->object().Child("Arrow");
  stage.Seconds(0.2);
  // Puts the wall on the lane that the runner is heading for before it is triggered by hand.
  wall.trackIndex = runner.trackIndexTarget;
  wall.OnTrigger();
  stage.Frames(2);
  ASSERT_TRUE(arrow.active());
  game.StartTopMenu();
  EXPECT_FALSE(arrow.active());
}

}  // namespace
}  // namespace play
