/*
 * Checks which colliders report contacts, when and in what order, and what rays hit. The fixture's
 * runner carries a capsule that looks for contacts and a recorder that collects the names its
 * callbacks receive. A test moves objects, lets the stage run frames, and then takes the recorded
 * names. Contacts are found along the way between frames, so the runner's position before a move
 * matters as much as the one after it, and a frame has to pass before a move that should count.
 */
#include <gtest/gtest.h>

#include <functional>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/sphere_collider.h"
#include "tests/support/stage.h"

namespace play {
namespace {

using Names = std::vector<std::string>;

/// Records what its object touches.
class ContactRecorder : public Component {
 public:
  COMPONENT(ContactRecorder)
  Names began, ended;
  int stays = 0;
  std::function<void(Collider&)> onBegan;

  void ContactBegan(Collider& other) override {
    began.push_back(other.object().name);
    // The name is recorded first, so the record is complete even if the handler disables or
    // destroys something.
    if (onBegan) onBegan(other);
  }
  void ContactStayed(Collider&) override { ++stays; }
  void ContactEnded(Collider& other) override { ended.push_back(other.object().name); }
  // Taking the names empties the list, so each check sees only what came after the one before. The
  // count of stays has to be reset separately.
  Names Began() { return std::exchange(began, {}); }
  Names Ended() { return std::exchange(ended, {}); }
};
DEFINE(ContactRecorder)

class ContactsTest : public testing::Test {
 protected:
  Stage stage;
  CapsuleCollider& body = MakeObject("Runner").Add<CapsuleCollider>([](CapsuleCollider& made) {
    made.trigger = true;
    made.SetFindsContacts(true);
    made.SetCenter({0, 7, 0});
    made.SetRadius(3);
    made.SetHeight(14);
  });
  Object& runner = body.object();
  ContactRecorder& recorder = runner.Add<ContactRecorder>();

  static BoxCollider& Box(const std::string& name, const glm::vec3& position, const glm::vec3& size,
                          bool trigger = true) {
    Object& object = MakeObject(name);
    object.SetPosition(position);
    return object.Add<BoxCollider>([&](BoxCollider& box) {
      box.trigger = trigger;
      box.SetSize(size);
    });
  }
};

TEST_F(ContactsTest, ARunTouchesTheSameAtAnyFrameRate) {
  struct Run {
    Names began, ended;
    int stays;
  };
  const auto run = [&](int rate) {
    Object& track = MakeObject("Track");
    const auto put = [&](const std::string& name, glm::vec3 position, glm::vec3 size, bool trigger = true) {
      Box(name, position, size, trigger).object().SetParent(&track);
    };
    // Made before the strip but reached 0.1 later, so the expected order can only come from the
    // way, not from the order of creation.
    put("late", {0, 7, 60.1f}, {10, 10, 0.5f});
    put("strip", {0, 7, 60}, {10, 10, 0.5f});  // crossed between two frames
    put("tunnel", {0, 7, 150}, {20, 20, 100}, false);
    put("coin", {2, 7, 100}, {2, 2, 2});  // as far away as the twin and the front of the tunnel
    // Coin and twin mirror each other at x 2 and -2 and are touched at the same moment. Their
    // order must still be the same at each frame rate.
    put("twin", {-2, 7, 100}, {2, 2, 2});
    put("high", {0, 17.1f, 120}, {10, 6, 10});    // above the runner's head
    Object& train = MakeObject("Train", &track);  // comes the other way
    train.SetPosition({0, 0, 500});
    // The two close in at 150 + 200 = 350 units per second and touch at about z 213, when the
    // runner has already left the tunnel, which ends at 200.
    train.Add<SphereCollider>([](SphereCollider& ball) { ball.SetRadius(2); });

    runner.SetPosition({0, 0, 0});
    stage.Frame(1.0 / rate);
    for (int i = 1; i <= rate * 2; ++i) {
      runner.SetPosition({0, 0, 150.0f * static_cast<float>(i) / static_cast<float>(rate)});
      train.SetPosition({0, 0, 500 - 200.0f * static_cast<float>(i) / static_cast<float>(rate)});
      stage.Frame(1.0 / rate);
    }
    Destroy(&track);
    // Far from the track, so that the next run begins without contacts.
    runner.SetPosition({1000, 0, 0});
    stage.Frames();
    return Run{recorder.Began(), recorder.Ended(), std::exchange(recorder.stays, 0)};
  };
  const Run at60 = run(60);
  EXPECT_EQ(at60.began, (Names{"strip", "late", "coin", "twin", "tunnel", "Train"}));
  EXPECT_EQ(at60.ended, (Names{"strip", "late", "coin", "twin", "tunnel", "Train"}));
  // At 13 frames per second a step is 150 / 13 = 11.5 units, longer than the 0.5 + 2 * 3 = 6.5
  // over which the runner touches the strip.
  for (const int rate : {30, 120, 13}) {
    const Run other = run(rate);
    EXPECT_EQ(other.began, at60.began) << rate;
    EXPECT_EQ(other.ended, at60.ended) << rate;
    // Stays don't follow the frame rate: the tunnel alone takes 106 / 150 = 0.7 seconds, which is
    // 42 frames at 60 but only 9 at 13, and yet the counts may differ by no more than 3.
    EXPECT_NEAR(other.stays, at60.stays, 3) << rate;  // a short contact may fall between two frames
  }
}

TEST_F(ContactsTest, OnlySomePairsCount) {
  struct Case {
    const char* what;
    bool trigger, otherTrigger, otherFindsContacts;
    int layer, otherLayer;
    bool touch;
  };
  // A pair counts if at least one of the two is a trigger and their layers collide, as 9 and 0 do,
  // but not 0 and 20 or 9 and 9.
  for (const Case& each : {Case{"trigger and solid", true, false, false, 0, 0, true},
                           Case{"trigger and trigger", true, true, false, 0, 0, true},
                           Case{"solid and solid", false, false, false, 0, 0, false},
                           Case{"both find contacts", true, true, true, 0, 0, true},
                           Case{"layers that don't collide", true, true, false, 0, 20, false},
                           Case{"the runner and the track", true, true, false, 9, 0, true},
                           Case{"the runner's own colliders", true, true, true, 9, 9, false}}) {
    body.trigger = each.trigger;
    runner.layer = each.layer;
    BoxCollider& box = Box("Box", {0, 7, 0}, {4, 4, 4}, each.otherTrigger);
    box.object().layer = each.otherLayer;
    box.SetFindsContacts(each.otherFindsContacts);
    ContactRecorder& other = box.object().Add<ContactRecorder>();
    // A disabled component still hears of contacts, as the check of other.Began() below shows.
    other.SetEnabled(false);
    stage.Frames(2);
    // Compares a count with a bool, so a touch must be reported exactly once, even when both
    // colliders look for contacts.
    EXPECT_EQ(recorder.Began().size(), each.touch) << each.what;
    EXPECT_EQ(other.Began().size(), each.touch) << each.what;
    Destroy(&box.object());
    stage.Frames();
  }
  Box("flat", {0, 7, 0}, {0, 0, 0});
  // The box begins at x 5 - 2 = 3, just where the capsule with its radius of 3 ends.
  Box("beside", {5, 7, 0}, {4, 4, 4});  // touches the body without overlapping it
  stage.Frames(2);
  EXPECT_EQ(recorder.Began(), Names{});
}

TEST_F(ContactsTest, AJumpCountsOnlyWhereItEnds) {
  Box("between", {0, 7, 50}, {4, 4, 4});
  Box("there", {0, 7, 101}, {4, 4, 4});
  stage.Frames();
  runner.SetPosition({0, 0, 101});
  stage.Frames();
  EXPECT_EQ(recorder.Began(), Names{"there"});
  // The way back is 96 units and still counts as a move, which crosses the box at 50. The 101
  // units before were a jump.
  runner.SetPosition({0, 0, 5});
  stage.Frames();
  EXPECT_EQ(recorder.Began(), Names{"between"});
}

/// A runner who rolls on a roof and then stands up hasn't moved through the roof.
TEST_F(ContactsTest, AChangeOfShapeIsNotAMove) {
  Box("Roof", {0, -10, 0}, {20, 20, 100});
  body.SetHeight(4);
  body.SetCenter({0, 2.1f, 0});
  stage.Frames(2);
  runner.SetPosition({0, 1, 2});
  // The tall shape at the old center of 2.1 would reach down to -4.9, into the roof whose top is
  // at 0. Sweeping it from there would report a contact that never was.
  body.SetHeight(14);
  body.SetCenter({0, 7.1f, 0});
  stage.Frames(2);
  EXPECT_EQ(recorder.Began(), Names{});
}

TEST_F(ContactsTest, ADisabledColliderReportsNoEnd) {
  BoxCollider& tunnel = Box("tunnel", {0, 7, 0}, {50, 50, 50});
  BoxCollider& coin = Box("coin", {0, 7, 0}, {2, 2, 2});
  stage.Frames();
  EXPECT_EQ(recorder.Began(), (Names{"tunnel", "coin"}));

  coin.SetEnabled(false);  // the end of a contact isn't reported when the other collider is disabled
  stage.Frames();
  EXPECT_EQ(recorder.Ended(), Names{});
  coin.SetEnabled(true);
  stage.Frames();
  EXPECT_EQ(recorder.Began(), Names{"coin"});

  body.SetEnabled(false);  // the runner flies out of the tunnel without noticing
  runner.SetPosition({0, 40, 0});
  stage.Frames(3);
  EXPECT_EQ(recorder.Ended(), Names{});
  // The disabled body has kept its contacts, so their ends are reported now, the coin's too.
  // Deactivating the whole object, as below, drops them silently.
  body.SetEnabled(true);
  Box("cloud", {0, 47, 0}, {2, 2, 2});
  stage.Frames();
  EXPECT_EQ(recorder.Ended(), (Names{"tunnel", "coin"}));
  EXPECT_EQ(recorder.Began(), Names{"cloud"});

  runner.SetActive(false);
  runner.SetActive(true);  // the contact with the cloud begins again, without an end
  stage.Frames();
  EXPECT_EQ(recorder.Ended(), Names{});
  EXPECT_EQ(recorder.Began(), Names{"cloud"});
  Destroy(&tunnel.object());
  stage.Frames();
  EXPECT_EQ(recorder.Ended(), Names{});
}

TEST_F(ContactsTest, AHandlerMayChangeEverything) {
  SphereCollider& magnet = MakeObject("Magnet", &runner).Add<SphereCollider>([](SphereCollider& made) {
    made.trigger = true;
    made.SetFindsContacts(true);
    made.SetCenter({20, 7, 0});
  });
  ContactRecorder& pull = magnet.object().Add<ContactRecorder>();
  // The tokens reach from x 0 to 20 and so touch both the runner's body and the magnet in the same
  // frame.
  Box("first", {10, 7, 0}, {20, 2, 2});
  Box("second", {10, 7, 0}, {20, 2, 2});
  int paid = 0;
  recorder.onBegan = pull.onBegan = [&](Collider& token) {  // a token pays once, whichever collider touches it first
    ++paid;
    // Disabling the token here must also cancel the contact that the other collider is about to
    // report, otherwise paid would be 4.
    token.SetEnabled(false);
  };
  stage.Frames(2);
  EXPECT_EQ(paid, 2);

  Box("third", {10, 7, 0}, {20, 2, 2});
  Box("fourth", {10, 7, 0}, {20, 2, 2});
  recorder.began.clear();
  magnet.SetEnabled(false);
  // The runner goes while the contact with the second box is still due. After the frames nothing
  // may use runner, body, recorder or magnet.
  recorder.onBegan = [&](Collider&) { Destroy(&runner); };
  stage.Frames(2);
  EXPECT_EQ(paid, 2);
  EXPECT_EQ(stage.Errors(), 0);
}

TEST_F(ContactsTest, NothingHappensInAPause) {
  Box("strip", {0, 7, 20}, {10, 10, 0.5f});
  stage.Frames();
  clock.timeScale = 0;
  runner.SetPosition({0, 0, 40});
  stage.Frames(5);
  EXPECT_EQ(recorder.Began(), Names{});
  clock.timeScale = 1;
  stage.Frames();
  // The move made during the pause isn't lost: the first running frame covers the way from 0 to 40
  // and crosses the strip at 20.
  EXPECT_EQ(recorder.Began(), Names{"strip"});
  EXPECT_EQ(recorder.stays, 0);
}

TEST_F(ContactsTest, MovingAPieceMovesWhatIsOnIt) {
  Object& piece = MakeObject("Piece");
  Object& holder = MakeObject("Holder", &piece);
  BoxCollider& box = Box("box", {0, 7, 500}, {4, 4, 4});
  box.object().SetParent(&holder);
  stage.Frames(2);
  piece.SetPosition({0, 0, -500});
  // No frame has passed since the move, so the bounds must follow a grandparent at once.
  EXPECT_EQ(box.Bounds().low(), glm::vec3(-2, 5, -2));
  stage.Frames();
  EXPECT_EQ(recorder.Began(), Names{"box"});
  // This halves the box's offset of 500 as well as its size, so the box goes to z -500 + 250 =
  // -250, away from the runner.
  holder.SetLocalScale(0.5f);
  EXPECT_EQ(box.Bounds().size(), glm::vec3(2));
  stage.Frames();
  EXPECT_EQ(recorder.Ended(), Names{"box"});
}

TEST(Physics, ARayInAnEmptyWorldHitsNothing) {
  Stage stage;
  EXPECT_FALSE(Physics::Raycast({0, 5, 0}, {0, -1, 0}));
  EXPECT_TRUE(Physics::RaycastAll({0, 5, 0}, {0, 0, 1}).empty());
  EXPECT_FALSE(Physics::Raycast({0, 5, 0}, {0, 0, 0}));
}

TEST_F(ContactsTest, RaysFindTheNearestThing) {
  BoxCollider& ground = Box("ground", {0, -1, 0}, {100, 2, 100}, false);
  BoxCollider& coin = Box("coin", {0, 5, 0}, {2, 2, 2});
  BoxCollider& roof = Box("roof", {0, 8, 0}, {10, 2, 10}, false);
  // Not of length 1 on purpose: distances below are in world units, not in multiples of the
  // direction.
  const glm::vec3 down(0, -2, 0);

  EXPECT_EQ(Physics::Raycast({0, 20, 0}, down).collider, &roof);
  const RayHit hit = Physics::Raycast({0, 8, 0}, down);  // begins inside the roof, and passes through the coin
  EXPECT_EQ(hit.collider, &ground);
  EXPECT_EQ(hit.distance, 8);
  EXPECT_EQ(hit.point, glm::vec3(0));
  EXPECT_FALSE(Physics::Raycast({0, 8, 0}, down, 7.9f));
  // The mask leaves out layer 0, where the ground is.
  EXPECT_FALSE(Physics::Raycast({0, 8, 0}, down, Physics::endless, ~1u));
  EXPECT_FALSE(Physics::Raycast({0, 8, 0}, {0, 1, 0}));

  std::vector<Collider*> hits;
  for (const RayHit& each : Physics::RaycastAll({0, 20, 0}, down)) hits.push_back(each.collider);
  // Unlike Raycast, RaycastAll reports triggers too, nearest first: the tops are at 14, 9, 6 and
  // 0.
  EXPECT_EQ(hits, (std::vector<Collider*>{&body, &roof, &coin, &ground}));

  roof.object().SetAngles({45, 0, 0});  // standing on its edge, the roof is as high as its diagonal
  roof.SetSize({10, 2, 2});
  // The square of 2 by 2 stands on its edge, so its top is half a diagonal, sqrt(2), above the
  // center at 8.
  EXPECT_NEAR(Physics::Raycast({0, 20, 0}, down).distance, 12 - std::sqrt(2), 1e-4);
  roof.object().SetPosition({0, 8, 110000});
  EXPECT_NEAR(Physics::Raycast({0, 20, 110000}, down).distance, 12 - std::sqrt(2), 1e-4);
}

}  // namespace
}  // namespace play
