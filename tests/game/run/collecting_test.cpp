/*
 * Collects coins and checks what is seen and, above all, the pitch at which they sound. Only the
 * first test lets the runner reach a coin; the others report pickups directly, so that the height
 * of each coin can be chosen freely. Pitch looks for a sound that has just started, so it has to
 * be read right after the pickup and before the next frame. The short run after each check moves
 * that sound on.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <set>

#include "engine/content/assets.h"
#include "engine/draw/particles.h"
#include "engine/physics/box_collider.h"
#include "engine/sound/sound_source.h"
#include "game/presentation/audio/audio_player.h"
#include "game/run/game_stats.h"
#include "game/track/coins/coin.h"
#include "game/track/laying/track_object.h"
#include "game/track/pickups/pickup_particles.h"
#include "tests/game/run/plain_street.h"

namespace play {
namespace {

struct Collecting : testing::Test {
  Coin& PutCoin(const glm::vec3& position) {
    Object& coin = Copy(*Load<Template>("run/Coin")->root);
    coin.SetPosition(position);
    // The copy is placed before it is activated.
    coin.Get<TrackObject>()->Activate();
    return *coin.Get<Coin>();
  }
  /// The pitch of the coin that has just begun to sound, or 0 if there is none.
  float Pitch() const {
    // Sounds are kept as copies below the audio player. Before the first coin there may be none,
    // which counts as silence.
    const Object* copies = AudioPlayer::Instance().object().Child("Recycle/vesko_Hr_coin_recycle");
    if (!copies) return 0;
    for (const SoundSource* source : copies->GetAllBelow<SoundSource>())
      if (source->IsPlaying() && source->time() == 0) return source->pitch();
    return 0;
  }
  PlainStreet street;
};

TEST_F(Collecting, ACoinIsSeenAndHeard) {
  const PickupParticles& seen = *street.runner().CharacterPickupParticleSystem();
  PutCoin({0, 0, street.runner().z + 60});
  ASSERT_FALSE(seen.coinPs->IsPlaying());
  // Stops in the very frame of the pickup, while the sound is still at its start; sixty frames are
  // the upper limit if the coin is never reached.
  for (int i = 0; i < 60 && GameStats::Instance().coins() == 0; ++i) street.Frame();
  EXPECT_EQ(GameStats::Instance().coins(), 1);
  EXPECT_TRUE(seen.coinPs->IsPlaying());
  EXPECT_EQ(Pitch(), 1);
}

TEST_F(Collecting, CoinsSoundHigherAndHigherAlongAnArc) {
  const struct {
    float height;
    int halfTones;
  } row[] = {{0, 0}, {4, 2}, {9, 4}, {12, 7}, {9, 9}, {0, 0}, {29, 0}, {31, 2}};
  // The pitch climbs through the steps of a five-tone scale, even where the arc comes down again
  // from 12 to 9. Back at 0 it starts over, and so it does at 29.
  for (const auto& [height, halfTones] : row) {
    street.runner().CharacterPickupParticleSystem()->PickedupCoin(PutCoin({0, height, -500}));
    // A semitone is a twelfth of an octave, and an octave doubles the pitch: 7 semitones give
    // about 1.498.
    EXPECT_FLOAT_EQ(Pitch(), std::exp2(static_cast<float>(halfTones) / 12)) << "at " << height;
    street.RunFor(0.1);
  }
}

TEST_F(Collecting, CoinsClimbInTheHallBelowTheStreetToo) {
  Object& hall = MakeObject("hall");
  hall.tag = "Lomtra";
  hall.SetPosition({0, -17, street.runner().z});
  hall.Add<BoxCollider>([](BoxCollider& box) {
    // The box is 46 high around -17, so its floor is at -40. Heights count from there: -36 and -31
    // are 4 and 9 above it and sound like 4 and 9 on the street, and -11 is 29 above it and starts
    // over.
    box.SetSize({100, 46, 400});
    box.trigger = true;
  });
  // Gives the runner time to be noticed by the trigger before the first coin.
  street.RunFor(0.1);
  for (const auto& [height, halfTones] : {std::pair(-40, 0), {-36, 2}, {-31, 4}, {-11, 0}}) {
    street.runner().CharacterPickupParticleSystem()->PickedupCoin(PutCoin({0, height, -500}));
    EXPECT_FLOAT_EQ(Pitch(), std::exp2(static_cast<float>(halfTones) / 12)) << "at " << height;
    street.RunFor(0.1);
  }
}

TEST_F(Collecting, TheCoinsOfAFlightClimbInTheKeyOfTheMusic) {
  std::set<long> heard;  // pitches, in hundredths of a semitone
  for (int coin = 0; coin < 50; ++coin) {
    street.runner().CharacterPickupParticleSystem()->PickedupCoin(PutCoin({0, 100, -500}));
    heard.insert(std::lround(1200 * std::log2(Pitch())));
    street.RunFor(0.05);
  }
  // Fifty coins use just these six pitches, a five-tone scale up to its octave. The set drops
  // repeats and order, so only the choice of tones is fixed here.
  EXPECT_EQ(heard, (std::set<long>{0, 200, 400, 700, 900, 1200}));
}

}  // namespace
}  // namespace play
