/*
 * Plays music and sounds on an AudioPlayer in simulated time and checks what can be heard: the
 * current piece, the volume of its source, and which sounds still run. The fixture fills the two
 * lists of the player, and each test then alternates between requests to it and steps of the
 * stage. A check right after a request sees its immediate effect; one after a step sees how far
 * the fades, delays and loops have come. The player's volumes for music and effects are set
 * through static functions, the levels of single pieces through their entries in the lists.
 */
#include "game/presentation/audio/audio_player.h"

#include <gtest/gtest.h>

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/sound/sound_source.h"
#include "game/presentation/audio/score_counter_sound_player.h"
#include "tests/game/profile/player.h"

namespace play {
namespace {

class AudioPlayerTest : public testing::Test {
 protected:
  // Stands before `player`, because members are built in this order and the player's object is
  // made on the running stage.
  PlayerStage stage;
  AudioPlayer& player = MakeObject("Audio").Add<AudioPlayer>([](AudioPlayer& made) {
    const auto sound = [](std::string name, const char* clip, float level, bool loop) {
      AudioPlayer::Sound sound;
      sound.name = std::move(name);
      sound.Clip = Load<SoundClip>(clip);
      // With equal ends, the range holds one value, so the tests can compare volumes with exact
      // numbers.
      sound.minVolume = sound.maxVolume = level;
      sound.minPitch = sound.maxPitch = 1;
      sound.loop = loop;
      return sound;
    };
    made.musics = {sound("menu", "sounds/menu", 0.8f, true), sound("city", "sounds/city", 0.4f, true),
                   sound("silence", "sounds/mine", 0, true)};
    made.sounds = {sound("coin", "sounds/coin", 1, false), sound("cart", "sounds/cart_loop", 1, true)};
  });

  // -1 stands for no music at all, which keeps it apart from a piece that plays at volume 0.
  float Music() const { return player.currentMusic() ? player.currentMusic()->volume() : -1; }
  // This is the name of the clip, not of the entry: "silence" uses the clip of another name, so
  // its test compares sources instead.
  std::string Current() const { return player.currentMusic() ? player.currentMusic()->clip->name : ""; }
};

TEST_F(AudioPlayerTest, MusicFadesToItsOwnLevel) {
  player.PlayMusic("menu", 1);
  stage.Seconds(0.5);
  // Halfway through a fade of 1 s to 0.8, the volume is 0.4. The tolerance covers about two
  // frames, at 0.8 / 60 = 0.013 each.
  EXPECT_NEAR(Music(), 0.4, 0.03);
  stage.Seconds(0.6);
  EXPECT_FLOAT_EQ(Music(), 0.8f);
  // Asking for the current piece again must not restart its fade, which would bring the volume
  // close to 0 after one frame.
  player.PlayMusic("menu", 1);
  stage.Frames(1);
  EXPECT_FLOAT_EQ(Music(), 0.8f) << "it plays on";

  player.PlayMusic("city", 0.5f, 0.5f, 0.5f);  // 0.5 s each: fades out, pauses, plays "city" silently, fades in
  // The checks come 0.6, 1.3 and 2.2 s after the request: in the pause, in the silent part of
  // "city", and after the end of the fade at 2 s.
  stage.Seconds(0.6);
  EXPECT_EQ(Current(), "menu");
  EXPECT_EQ(Music(), 0);
  stage.Seconds(0.7);
  EXPECT_EQ(Current(), "city");
  EXPECT_EQ(Music(), 0);
  stage.Seconds(0.9);
  EXPECT_FLOAT_EQ(Music(), 0.4f);
}

TEST_F(AudioPlayerTest, ADelayedSoundIsAsLoudAsThePlayerWantsIt) {
  AudioPlayer::SetEffectVolume(0);
  player.PlaySoundAfter("coin", 0.1f, true);
  stage.Seconds(0.2);
  EXPECT_EQ(player.GetAudioSource("coin")->volume(), 0);
}

TEST_F(AudioPlayerTest, ASoundLowersTheMusic) {
  player.PlayMusic("menu");
  player.PlaySound("coin", 0.5f, 1, 1);
  EXPECT_TRUE(player.IsPlaying("coin"));
  stage.Seconds(0.6);
  EXPECT_EQ(Music(), 0);
  player.PlayMusic("city", 0.5f, 0.5f, 0.5f);  // during a fade, another piece begins at once …
  EXPECT_EQ(Current(), "city");
  // The sound's three times add up to 2.5 s, of which 0.6 have passed. Another 2.1 s outlast the
  // rest, so a lowering that still held the music down would show.
  stage.Seconds(2.1);
  EXPECT_GT(Music(), 0.3f);  // … and doesn't stay silent
  EXPECT_LE(Music(), 1);
}

TEST_F(AudioPlayerTest, TheLastPieceAskedForIsHeard) {
  // "menu" returns to the piece that is just fading out, "silence" goes on to a third one.
  for (const char* last : {"menu", "silence"}) {
    player.PlayMusic("menu");
    player.PlayMusic("city", 0.5f, 0.5f, 0.5f);
    stage.Seconds(0.2);
    player.PlayMusic(last, 1);  // the player has already left the city
    stage.Seconds(3);
    // A volume of 0 couldn't tell the silent piece from a failed change, so this compares the
    // source itself, found by the name of the piece.
    EXPECT_EQ(player.currentMusic(), player.object().Child("Music")->Child(last)->Get<SoundSource>());
  }
  player.PlayMusic("city");  // after a silent piece, too, it plays at its own level
  EXPECT_FLOAT_EQ(Music(), 0.4f);
  EXPECT_EQ(stage.Errors(), 0);
}

TEST_F(AudioPlayerTest, ALoopThatIsStoppedStaysSilent) {
  player.PlaySound("cart", true);
  player.PlaySound("cart", true);  // lets it start again at its end
  stage.Seconds(0.5);
  player.StopSound("cart");
  // Waits beyond the end of the clip, where a loop that still had a restart pending would be heard
  // again.
  stage.Seconds(player.GetAudioSource("cart")->length() + 1);
  EXPECT_FALSE(player.IsPlaying("cart"));
}

TEST_F(AudioPlayerTest, ALoopStartsAgainAtOnceOnlyByARestart) {
  const SoundSource& cart = *player.GetAudioSource("cart");
  player.PlaySoundRestart("cart");
  stage.Seconds(0.3);
  player.PlaySound("cart", true);
  // An ordinary request leaves a running loop at its position of about 0.3 s. The restart below
  // sets it to 0, exactly, as no frame passes before the check.
  EXPECT_GT(cart.time(), 0.2f);
  player.PlaySoundRestart("cart");
  EXPECT_TRUE(cart.IsPlaying());
  EXPECT_EQ(cart.time(), 0);
}

TEST_F(AudioPlayerTest, APlayerWhoWantsNoMusicHearsNone) {
  player.PlayMusic("menu", 1);
  stage.Seconds(0.5);
  // The change comes in the middle of the fade, whose next steps must not raise the volume again.
  AudioPlayer::SetMusicVolume(0);
  stage.Frames(2);
  EXPECT_EQ(Music(), 0);
  player.PlayMusic("city");
  EXPECT_EQ(Music(), 0);
  player.PlayMusic("menu", 0.1f, 0, 0.1f);
  stage.Seconds(1);
  EXPECT_EQ(Current(), "menu");
  EXPECT_EQ(Music(), 0);
  player.PlaySound("coin", 0.5f, 0.5f, 0.5f);  // there is no music that it could lower
  AudioPlayer::SetMusicVolume(1);
  stage.Seconds(2);
  EXPECT_EQ(Music(), 1);
}

TEST_F(AudioPlayerTest, ManyOfOneSoundAtOnce) {
  const auto playing = [&] {
    int count = 0;
    for (const SoundSource* source : player.GetAllBelow<SoundSource>()) count += source->IsPlaying();
    return count;
  };
  for (int i = 0; i < 25; ++i) player.PlaySound("coin", 1, glm::vec3(0));
  // Of 25 requests, 20 get a source and the other five stay unheard. Once the sounds have ended, a
  // new request is heard again.
  EXPECT_EQ(playing(), 20);
  stage.Seconds(2);
  EXPECT_EQ(playing(), 0);
  player.PlaySound("coin", 1, glm::vec3(0));
  EXPECT_EQ(playing(), 1);
  EXPECT_EQ(stage.Errors(), 0);
  player.PlaySound("nobody", true);
  EXPECT_TRUE(stage.Logged("No sound has the name \"nobody\""));
}

TEST_F(AudioPlayerTest, OneCountTicksAtATime) {
  ScoreCounterSoundPlayer& count = MakeObject("count").Add<ScoreCounterSoundPlayer>(
      [](auto& made) { made.scoreSound = Load<SoundClip>("sounds/coin"); });
  count.PlayCoinSound(0);
  stage.Frames(2);
  count.StopScoreSound();
  count.PlayCoinSound(0);  // another count begins before the last tick of the first one
  int ticks = 0;
  for (int frame = 0; frame < 60; ++frame) {
    const float before = count.Get<SoundSource>()->time();
    stage.Frames(1);
    // The position falls back when the clip starts anew, and the comparison then adds 1. About 15
    // ticks in 60 frames are one every four frames.
    ticks += count.Get<SoundSource>()->time() < before;
  }
  EXPECT_NEAR(ticks, 15, 1);
}

/// Content may have put a "Sound" object below the player, with some of the sources.
TEST_F(AudioPlayerTest, SoundsThatAreThereAlreadyAreUsed) {
  Object& object = MakeObject("Second");
  // The object and its source have to be there before the player is added. It then takes over
  // "coin" and makes the missing source for "cart".
  Object& sounds = MakeObject("Sound", &object);
  SoundSource& own = MakeObject("coin", &sounds).Add<SoundSource>([](SoundSource& made) {
    made.clip = Load<SoundClip>("sounds/coin");
  });
  AudioPlayer& second = object.Add<AudioPlayer>([&](AudioPlayer& made) { made.sounds = player.sounds; });
  EXPECT_EQ(second.GetAudioSource("coin"), &own);
  EXPECT_NE(second.GetAudioSource("cart"), nullptr);
}

}  // namespace
}  // namespace play
