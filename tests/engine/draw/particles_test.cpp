/*
 * Checks the life of particles by counting them and by looking at their bounds. The fixture's
 * particles stand still and live for a fixed time, so counts follow from rate and time, and bounds
 * show where particles were born or carried. The tests play, stop, pause, move and nest such
 * effects, some together with a trail. The last one reads particle fields from JSON.
 */
#include <gtest/gtest.h>

#include "engine/content/records.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/draw/particles.h"
#include "engine/draw/trail.h"
#include "tests/support/stage.h"

namespace play {
namespace {

// At 60 a second and a life of half a second, 30 particles are alive once births and deaths
// balance. They have no speed and start at one point, so only a change of space or position moves
// them.
struct Smoke : testing::Test {
  Stage stage;
  Object& object = MakeObject("smoke");
  Particles& smoke = object.Add<Particles>([](Particles& made) {
    made.autoPlay = false;
    made.rate = 60;
    made.lifetime = {0.5f, 0.5f, {}};
    made.speed = {0, 0, {}};
    made.shape = ParticleShape::Point;
  });
  std::size_t count() { return smoke.LiveParticles().size(); }
};

TEST_F(Smoke, PlaysStopsAndClears) {
  stage.Seconds(1);
  EXPECT_EQ(count(), 0u);
  EXPECT_FALSE(smoke.IsPlaying());
  smoke.Play();
  stage.Seconds(1);
  EXPECT_NEAR(static_cast<double>(count()), 30, 1);
  smoke.Stop();
  stage.Seconds(0.25);
  // No more are born after Stop, and after half of a lifetime half of the 30 are left.
  EXPECT_NEAR(static_cast<double>(count()), 15, 1);
  // An effect counts as playing until its last particle has died.
  EXPECT_TRUE(smoke.IsPlaying());
  stage.Seconds(0.5);
  EXPECT_FALSE(smoke.IsPlaying());
  smoke.Emit(7);
  EXPECT_EQ(count(), 7u);
  smoke.Clear();
  EXPECT_EQ(count(), 0u);
}

TEST_F(Smoke, OneLongStepGivesAsMuchAsManyShortOnes) {
  smoke.loop = false;
  smoke.duration = 0.4f;
  smoke.bursts = {{0, 5}, {0.2f, 3}};
  smoke.Play();
  // The step goes beyond the duration of 0.4, so births must end within it: 60 * 0.4 gives 24, and
  // the bursts add 5 and 3. The life of 0.5 is longer than the step, so none has died.
  smoke.Advance(0.45f);
  const std::size_t once = count();
  smoke.Clear();
  smoke.Play();
  for (int i = 0; i < 45; ++i) smoke.Advance(0.01f);
  EXPECT_NEAR(static_cast<double>(count()), static_cast<double>(once), 1);
  EXPECT_NEAR(static_cast<double>(once), 24 + 8, 1);
  smoke.Clear();
  smoke.maxCount = 10;
  smoke.Play();
  smoke.Advance(0.3f);
  // Without the limit there would be 18 from the rate and 8 from the bursts.
  EXPECT_EQ(count(), 10u);
}

TEST_F(Smoke, StandsStillInAPauseUnlessItRunsInRealTime) {
  smoke.Play();
  stage.Seconds(0.2);
  const std::size_t before = count();
  clock.timeScale = 0;
  stage.Seconds(0.2);
  EXPECT_EQ(count(), before);
  smoke.realTime = true;
  stage.Seconds(0.2);
  // Only 0.4 seconds have counted for the particles so far, less than a life, so the number can
  // only have grown.
  EXPECT_GT(count(), before);
}

TEST_F(Smoke, StaysWithTheSpaceItWasBornIn) {
  Object& cart = MakeObject("cart");
  // Emits one particle at the origin and then moves both objects in different directions. The
  // centre of the bounds tells which of them the particle followed.
  const auto positionAfterMove = [&](auto set) {
    smoke.Clear();
    object.SetPosition({0, 0, 0});
    cart.SetPosition({0, 0, 0});
    set();
    smoke.Emit(1);
    object.SetPosition({10, 0, 0});
    cart.SetPosition({0, 5, 0});
    return smoke.Bounds().center;
  };
  EXPECT_EQ(positionAfterMove([&] { smoke.space = ParticleSpace::Local; }), glm::vec3(10, 0, 0));
  EXPECT_EQ(positionAfterMove([&] { smoke.space = ParticleSpace::World; }), glm::vec3(0, 0, 0));
  EXPECT_EQ(positionAfterMove([&] { smoke.spaceObject = cart; }), glm::vec3(0, 5, 0));
}

TEST_F(Smoke, DrawsNoStreakFromWhereItWasOff) {
  smoke.autoPlay = true;
  smoke.space = ParticleSpace::World;
  Trail& trail = object.Add<Trail>();
  stage.Seconds(0.2);
  object.SetActive(false);
  stage.Frames();
  object.SetPosition({0, 0, 50});
  object.SetActive(true);
  stage.Seconds(0.1);
  EXPECT_GT(count(), 0u);
  // A single particle or trail point left at the old place would pull the lower bound to about 0.
  EXPECT_GT(smoke.Bounds().low().z, 48);
  EXPECT_GT(trail.Bounds().low().z, 48);
}

TEST_F(Smoke, IncludesWhatIsActiveBelow) {
  // These don't start by themselves, so any particles they have come from playing the parent.
  const auto add = [&](const char* name) -> Particles& {
    return MakeObject(name, &object).Add<Particles>([](Particles& made) { made.autoPlay = false; });
  };
  Particles& child = add("child");
  Particles& inactive = add("inactive");
  inactive.object().SetActive(false);
  smoke.Play();
  stage.Seconds(0.5);
  EXPECT_GT(child.LiveParticles().size(), 0u);
  EXPECT_EQ(inactive.LiveParticles().size(), 0u);
  // Clearing first leaves nothing alive, so Stop ends the playing at once. Both calls reach the
  // child too.
  smoke.Clear();
  smoke.Stop();
  EXPECT_FALSE(smoke.IsPlaying());
  EXPECT_EQ(child.LiveParticles().size(), 0u);
}

TEST_F(Smoke, CodeReadsAndWritesTheLivingOnes) {
  smoke.Emit(3);
  // The loop takes references, so it moves the effect's own particles, as the bounds then show.
  for (Particles::Particle& particle : smoke.LiveParticles()) particle.position = {0, 0, 9};
  EXPECT_EQ(smoke.Bounds().center, glm::vec3(0, 0, 9));
}

TEST(ParticleFields, AreWrittenAsOneValueARangeOrWithALife) {
  Stage stage;
  EXPECT_EQ(FromJson<ParticleValue>("3").high, 3);
  EXPECT_EQ(FromJson<ParticleValue>("[2, 4]").low, 2);
  const ParticleValue size = FromJson<ParticleValue>(R"({"birth": [2, 4], "life": [[0, 1], [1, 0]]})");
  EXPECT_EQ(size.high, 4);
  EXPECT_EQ(size.life(1), 0);
  EXPECT_EQ(FromJson<ParticleColor>(R"("FF0000")").high, glm::vec4(1, 0, 0, 1));
  EXPECT_EQ(FromJson<ParticleColor>(R"({"birth": ["FF0000", "00FF00"]})").high, glm::vec4(0, 1, 0, 1));
  // A misspelt key, a text and a list of three numbers are refused.
  for (const char* wrong : {R"({"birt": 3})", R"("much")", "[1, 2, 3]"})
    EXPECT_THROW(FromJson<ParticleValue>(wrong), FieldError) << wrong;
}

}  // namespace
}  // namespace play
