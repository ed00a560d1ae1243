/*
 * Checks on a running street that sound sources play when they should: the loop of a flight across
 * pauses and changes of volume, and a train's own sound by the time the runner draws level with
 * it.
 */
#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/sound/sound_source.h"
#include "game/presentation/audio/audio_player.h"
#include "game/track/laying/track_object.h"
#include "tests/game/run/plain_street.h"

namespace play {
namespace {

TEST(Heard, AFlightFollowsTheSwitchThatWasSetInItsPause) {
  PlainStreet street;
  street.game().StartFlypack();
  street.RunFor(1);
  const SoundSource& loop = *AudioPlayer::Instance().GetAudioSource("vesko_Hr_flyPack_mainLOOP");
  // Silence comes first, so the second round also shows that a loop muted in one pause is audible
  // again after the next.
  for (const float volume : {0.0f, 1.0f}) {
    street.game().TriggerPause(true);
    EXPECT_FALSE(loop.IsPlaying());
    AudioPlayer::SetEffectVolume(volume);
    street.game().TriggerPause(false);
    EXPECT_TRUE(loop.IsPlaying());
    EXPECT_EQ(loop.volume(), volume);
  }
}

TEST(Heard, ATrainThatWasLaidFarAheadSoundsAsItPasses) {
  PlainStreet street;
  const float meeting = street.runner().z + 700;
  Object& train = Copy(*Load<Template>("City/things/TrainMoving")->root);
  train.SetPosition({20, 0, meeting});
  train.Get<TrackObject>()->Activate();
  street.RunTo(meeting);
  EXPECT_TRUE(train.Get<SoundSource>()->IsPlaying());
}

}  // namespace
}  // namespace play
