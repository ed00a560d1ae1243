/*
 * Checks playback in two ways: by the position that a source reports, and by the 16-bit stereo
 * samples that a recording writes to a file. A test with a Recording changes something, lets a few
 * frames pass, then reads back just the samples of the next frames and compares their level, or
 * compares two recordings value by value. Tests advance time in frames: 60 of them are one second,
 * or 48,000 samples for each ear. The clips are tones with a known level or sounds loaded by name.
 */
#include <AL/al.h>
#include <gtest/gtest.h>

#include <cmath>
#include <fstream>
#include <numbers>

#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/device/application.h"
#include "engine/sound/low_pass.h"
#include "engine/sound/sound_listener.h"
#include "engine/sound/sound_source.h"
#include "engine/sound/sound_system.h"
#include "tests/support/allocations.h"
#include "tests/support/logged_errors.h"
#include "tests/support/stage.h"

namespace play {
namespace {

/// A steady tone; `seconds` long when it doesn't loop.
Asset<SoundClip> Tone(float seconds, float hertz = 440, int channels = 1) {
  auto clip = std::make_shared<SoundClip>();
  clip->name = "tone";
  clip->channels = channels;
  // Counts the samples of one channel, while `decoded` gets a value per channel for each of them:
  // Tone(1, 440, 2) has a sampleCount of 48000 and 96000 values. With 0 hertz the sine stays at 0,
  // which makes a silent clip.
  clip->sampleCount = std::lround(seconds * 48000);
  for (int i = 0; i < clip->sampleCount; ++i)
    for (int channel = 0; channel < channels; ++channel)
      clip->decoded.push_back(static_cast<std::int16_t>(16000 * std::sin(2 * std::numbers::pi * hertz * i / 48000)));
  return {clip};
}

SoundSource& Source(const Asset<SoundClip>& clip, const glm::vec3& position = {0, 0, 0}) {
  // Each source gets an object of its own, so a test can move it, switch it off or add a filter
  // through source.object() without touching the other sources. An empty asset as the clip makes a
  // source that has nothing to play.
  Object& object = MakeObject("source");
  object.SetPosition(position);
  return object.Add<SoundSource>([&](SoundSource& source) { source.clip = clip; });
}

TEST(Sound, ADeviceThatComesAfterTheStartIsUsed) {
  Stage stage;
  // ALSA's settings. Without a device named "default" in them, the machine has no sound.
  const std::string file = stage.folder / "asound.conf";
  // Both variables must be set before OpenDevice, or the first attempt would go by the machine's
  // own sound settings.
  setenv("ALSOFT_DRIVERS", "alsa", 1);
  setenv("ALSA_CONFIG_PATH", file.c_str(), 1);
  std::ofstream(file) << "";
  // Dates the empty file a minute back, so that the write further down is sure to give it another
  // modification time, by which ALSA notices that its settings have changed.
  std::filesystem::last_write_time(file, std::filesystem::file_time_type::clock::now() - std::chrono::minutes(1));
  soundSystem->OpenDevice();
  stage.Frames(6 * 60);
  EXPECT_FALSE(stage.Logged("Found a sound device"));

  std::ofstream(file) << "pcm.default { type null }";
  // Nobody calls OpenDevice again: the search has to be repeated by the frames themselves, within
  // these five seconds.
  stage.Frames(5 * 60);
  EXPECT_TRUE(stage.Logged("Found a sound device"));
}

/// Records the sound in a file and measures it.
class Recording {
 public:
  Recording() { soundSystem->RecordTo(path); }

  struct Level {
    double left = 0, right = 0;  // from 0 to 1
  };
  /// The level of the next frames.
  Level MeasureLevel(int frames) {
    // The samples alternate between left and right. Each side gets the root of its mean square: a
    // sine with a peak of 16000 at full volume measures 16000 / 32768 / √2, about 0.345. The
    // frames must yield at least one pair, because without samples the division of 0 by 0 gives
    // NaN.
    const std::vector<std::int16_t> samples = Record(frames);
    Level level;
    for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
      level.left += std::pow(samples[i] / 32768.0, 2);
      level.right += std::pow(samples[i + 1] / 32768.0, 2);
    }
    const auto count = static_cast<double>(samples.size() / 2);
    return {std::sqrt(level.left / count), std::sqrt(level.right / count)};
  }
  std::vector<std::int16_t> Record(int frames) {
    // The recording is written through buffered streams. Flushing them all before the size is read
    // keeps the samples of earlier frames out of the result, and flushing again after the frames
    // brings in the last ones.
    std::fflush(nullptr);
    const std::size_t before = Size();
    stage.Frames(frames);
    std::fflush(nullptr);
    std::vector<std::int16_t> samples((Size() - before) / 2);
    std::ifstream file(path, std::ios::binary);
    // Skips the file's header and whatever was recorded before this call.
    file.seekg(static_cast<std::streamoff>(before));
    file.read(reinterpret_cast<char*>(samples.data()), static_cast<std::streamsize>(samples.size() * 2));
    return samples;
  }
  std::size_t Size() const { return std::filesystem::file_size(path); }

  // Must stay above `path`, which is built from the stage's folder. Both are ready when the
  // constructor's body starts the recording.
  Stage stage;
  const std::string path = (stage.folder / "recording.wav").string();
};

TEST(Sound, SourcesFollowTheClockWithoutADevice) {
  Stage stage;
  SoundSource& source = Source(Tone(0.5f));
  EXPECT_FALSE(source.IsPlaying());
  source.Play();
  EXPECT_TRUE(source.IsPlaying());
  clock.timeScale = 0;  // pausing the game doesn't pause the sound …
  // The frame that starts the sound doesn't move it yet, so 16 frames give 15 / 60 = 0.25 seconds.
  // The single frame after Resume adds the 16th step, 0.267, and the 30 frames in between add
  // nothing.
  stage.Frames(16);
  EXPECT_NEAR(source.time(), 0.25, 0.001);

  application->Suspend();  // … but leaving the game does
  stage.Frames(30);
  application->Resume();
  stage.Frames(1);
  EXPECT_NEAR(source.time(), 0.267, 0.001);

  source.Pause();
  stage.Frames(30);
  EXPECT_FALSE(source.IsPlaying());
  source.Play();
  EXPECT_NEAR(source.time(), 0.267, 0.001) << "goes on after a pause";
  source.Play();
  EXPECT_EQ(source.sample(), 0) << "played while it plays, it begins again";

  source.SetPitch(2);
  // The clip lasts 0.5 seconds, so at double pitch it takes 0.25 seconds or 15 frames. It still
  // plays after 14 and has ended after 17, with its position back at 0.
  stage.Frames(14);
  EXPECT_TRUE(source.IsPlaying());
  stage.Frames(3);
  EXPECT_FALSE(source.IsPlaying()) << "twice as high is half as long";
  EXPECT_EQ(source.time(), 0);

  source.SetPitch(1);
  source.SetSample(12000);
  source.Play();
  EXPECT_EQ(source.sample(), 12000) << "a stopped source begins where it was set to";
  source.Stop();
  EXPECT_EQ(source.sample(), 0);

  source.loop = true;
  source.Play();
  // 45 steps are 0.75 seconds: one whole round of 0.5 seconds and 0.25 of the next.
  stage.Frames(46);
  EXPECT_NEAR(source.time(), 0.25, 0.001);
  source.clip = Tone(1);
  EXPECT_FALSE(source.IsPlaying()) << "the other clip hasn't begun";
  source.Play();
  // Switching the object off stops the source for good; switching it on again doesn't resume it.
  source.object().SetActive(false);
  source.object().SetActive(true);
  EXPECT_FALSE(source.IsPlaying());
}

TEST(Sound, WrongValuesAndMissingClipsAreHarmless) {
  ExpectError("sounds/nowhere");
  Stage stage;
  SoundSource& source = Source({});
  source.Play();
  source.SetTime(3);
  EXPECT_FALSE(source.IsPlaying());
  EXPECT_EQ(source.length(), 0);
  // A volume above the range is cut to 1, but NaN is refused: the previous 0.5 stays and the log
  // mentions it.
  source.SetVolume(3);
  EXPECT_EQ(source.volume(), 1);
  source.SetVolume(0.5f);
  source.SetVolume(NAN);
  EXPECT_EQ(source.volume(), 0.5f);
  EXPECT_TRUE(stage.Logged("volume"));

  EXPECT_FALSE(Load<SoundClip>("sounds/nowhere"));
  // Begins with the four letters that open an Ogg page, so a check of the signature alone wouldn't
  // notice that the rest is no sound.
  const std::string text = "OggS, but no more";
  AssetSource broken{"sounds/broken.ogg", "", Bytes(text.size())};
  std::memcpy(broken.bytes.data(), text.data(), text.size());
  EXPECT_THROW(SoundClip::Read(broken), std::runtime_error);
}

TEST(Sound, AFileGetsEachFrameAndIsTheSameEachTime) {
  std::vector<std::int16_t> first;
  // Each round starts over with a new stage and file. The rounds must agree in every value, so
  // nothing random or dependent on real time may reach the mix.
  for (int round = 0; round < 2; ++round) {
    Recording recording;
    SoundSource& coin = Source(Load<SoundClip>("sounds/coin"));
    SoundSource& music = Source(Load<SoundClip>("sounds/city"));
    music.Play();
    recording.stage.Frames(2);
    coin.Play();
    coin.Play();  // played twice in one frame, it sounds once
    const std::vector<std::int16_t> samples = recording.Record(60);
    // 60 frames give 48,000 pairs of samples, with no frame missing or written twice.
    ASSERT_EQ(samples.size(), 2u * 48000);
    if (round == 0) first = samples;
    else EXPECT_TRUE(samples == first);
  }
  // Two silent recordings would be equal as well, so the first one has to contain something
  // audible.
  EXPECT_GT(*std::max_element(first.begin(), first.end()), 500);
}

TEST(Sound, MusicPlaysOnAfterAPauseAsIfThereHadBeenNone) {
  std::vector<std::int16_t> uninterrupted;
  for (const bool pauses : {false, true}) {
    Recording recording;
    SoundSource& music = Source(Load<SoundClip>("sounds/city"));
    // The game decides what a pause means for its music. Here Suspend pauses it and Resume plays
    // it on, as the engine's callback reports them.
    application->pauseChanged.Add(&music, [&](bool paused) { paused ? music.Pause() : music.Play(); });
    music.SetTime(20);
    music.Play();
    recording.stage.Frames(10);
    // The 30 paused frames run before Record notes the size of the file, so they aren't compared.
    // What follows must match the round without a pause to the last bit.
    if (pauses) {
      application->Suspend();
      recording.stage.Frames(30);
      application->Resume();
    }
    const std::vector<std::int16_t> samples = recording.Record(10);
    if (!pauses) uninterrupted = samples;
    else EXPECT_TRUE(samples == uninterrupted);
  }
}

TEST(Sound, AnotherClipReplacesTheOldOne) {
  Recording recording;
  SoundSource& source = Source(Tone(1));
  source.loop = true;
  source.Play();
  recording.stage.Frames(5);
  // A sine of 0 hertz has only zeros, so whatever is still measured would come from the old clip,
  // whose level is about 0.345.
  source.clip = Tone(1, 0);  // silence
  source.Play();
  recording.stage.Frames(5);
  EXPECT_LT(recording.MeasureLevel(10).left, 0.001);
}

TEST(Sound, LongClipsLoopWithoutAGap) {
  Recording recording;
  const Asset<SoundClip> tune = Load<SoundClip>("sounds/city");
  ASSERT_GT(tune->loopStart, 0);
  ASSERT_TRUE(tune->decoded.empty()) << "A long clip is decoded in slices.";
  SoundSource& music = Source(tune);
  music.loop = true;
  // Starts half a second before the end. The 61 frames move it by 60 steps, 48,000 samples: 24,000
  // up to the end and 24,000 on from loopStart, not from the beginning of the clip.
  music.SetSample(static_cast<int>(tune->sampleCount - 48000 / 2));
  music.Play();
  recording.stage.Frames(61);
  EXPECT_NEAR(music.sample(), static_cast<double>(tune->loopStart + 48000 / 2), 2);
  const std::vector<std::int16_t> looped = recording.Record(120);
  // Jumps to the place that the looping source had reached when its recording began, to compare
  // the music after a loop with the same passage played directly.
  music.SetSample(static_cast<int>(tune->loopStart + 48000 / 2));
  recording.stage.Frames(1);
  const std::vector<std::int16_t> direct = recording.Record(120);
  double difference = 0, level = 0;
  // Leaves out the first 10,000 pairs, about 0.2 seconds, so that the moments right after the jump
  // don't count. Both recordings have 120 frames and thus the same length.
  for (std::size_t i = 20000; i < looped.size(); ++i) {
    difference += std::abs(looped[i] - direct[i]);
    level += std::abs(direct[i]);
  }
  EXPECT_GT(level / static_cast<double>(looped.size()), 100);
  EXPECT_LT(difference, level * 0.02);
}

TEST(Sound, SpatialBlendMovesTheSoundToItsPosition) {
  for (const int channels : {1, 2}) {
    Recording recording;
    Object& listener = MakeObject("listener");
    listener.Add<SoundListener>();
    SoundSource& source = Source(Tone(1, 440, channels), {100, 0, 0});
    // The source is 100 away, beyond this distance, so the level depends on how far it is.
    source.minDistance = 50;
    source.loop = true;
    source.Play();
    recording.stage.Frames(10);
    const Recording::Level flat = recording.MeasureLevel(20);
    EXPECT_NEAR(flat.left, flat.right, flat.left * 0.02) << channels;

    source.SetSpatialBlend(1);
    recording.stage.Frames(10);
    const Recording::Level spatial = recording.MeasureLevel(20);
    EXPECT_GT(spatial.right, spatial.left * 4) << channels;
    // Halfway, the right side is still louder, but the left one gets more than it did at full
    // blend.
    source.SetSpatialBlend(0.5f);
    recording.stage.Frames(10);
    const Recording::Level half = recording.MeasureLevel(20);
    EXPECT_GT(half.right, half.left * 1.5) << channels;
    EXPECT_GT(half.left, spatial.left * 1.5) << channels;

    source.SetSpatialBlend(1);
    listener.SetAngles({0, 180, 0});
    recording.stage.Frames(10);
    EXPECT_GT(recording.MeasureLevel(20).left, spatial.left * 4) << "the listener turned round";
    // With the listener turned by 180 degrees, negative x is on the right. At 400 instead of 100,
    // a level that falls with the inverse of the distance is a quarter of the earlier one.
    source.object().SetPosition({-400, 0, 0});
    recording.stage.Frames(10);
    EXPECT_NEAR(recording.MeasureLevel(20).right, spatial.right / 4, spatial.right / 20) << "four times as far";

    SoundListener::SetVolume(0);
    recording.stage.Frames(10);
    EXPECT_LT(recording.MeasureLevel(20).right, 0.0001);
  }
}

TEST(Sound, LowPassMufflesWhatDoesNotBypassIt) {
  // Frequencies well below, at and well above the cutoff of 800, with the range that the filtered
  // level may have in proportion to the unfiltered one. At the cutoff, about 0.7 is left.
  for (const auto& [hertz, min, max] : {std::tuple{200.0f, 0.8, 1.1}, {800.0f, 0.6, 0.8}, {4000.0f, 0.0, 0.1}}) {
    Recording recording;
    SoundSource& source = Source(Tone(1, hertz));
    source.loop = true;
    source.bypassEffects = true;
    source.object().Add<LowPass>().cutoff = 800;
    source.Play();
    recording.stage.Frames(10);
    // Measuring the same source with the filter bypassed gives the reference, so the volume of the
    // tone cancels out.
    const double clear = recording.MeasureLevel(20).left;
    source.bypassEffects = false;
    recording.stage.Frames(10);
    const double muffled = recording.MeasureLevel(20).left / clear;
    EXPECT_GE(muffled, min) << hertz;
    EXPECT_LE(muffled, max) << hertz;
  }
}

TEST(Sound, OfHundredsTheLoudestAreHeardAndLoopsKeepTheirVoices) {
  Recording recording;
  // The test runs for 60 frames, one second, so the crowd's clip of 4 seconds doesn't end although
  // it isn't looped.
  const Asset<SoundClip> tone = Tone(4), loop = Tone(1, 300);
  SoundSource& quiet = Source(loop, {-50, 0, 0});
  quiet.SetSpatialBlend(1);
  quiet.loop = true;
  quiet.SetVolume(0.2f);
  quiet.Play();
  std::vector<SoundSource*> crowd;
  for (int i = 0; i < 200; ++i) {
    crowd.push_back(&Source(tone, {50, 0, 0}));
    crowd.back()->SetSpatialBlend(1);
    crowd.back()->SetVolume(0.01f);
    crowd.back()->Play();
  }
  recording.stage.Frames(10);
  // The loop is the only source on the left. Its level shows that the 200 that started later
  // haven't pushed it out.
  EXPECT_GT(recording.MeasureLevel(20).left, 0.03);
  for (SoundSource* source : crowd) source->SetVolume(0);
  crowd.back()->SetVolume(0.5f);  // had no voice and is now the loudest
  recording.stage.Frames(10);
  EXPECT_GT(recording.MeasureLevel(20).right, 0.1);
  // A source without a voice still moves on in time, so it joins in at the right place when it
  // gets one.
  EXPECT_NEAR(crowd.back()->time(), crowd.front()->time(), 0.001);
}

/// How often OpenAL itself allocates memory when a source changes its buffer: 6 times since version 1.24, never before.
std::size_t AllocationsOfOpenAl() {
  ALuint source = 0, buffer = 0;
  alGenSources(1, &source);
  alGenBuffers(1, &buffer);
  // Counted only after the source and the buffer exist, so that making them isn't included. OpenAL
  // needs a current context here, which is why the caller starts a Recording first.
  const std::size_t before = Allocations();
  alSourcei(source, AL_BUFFER, 0);
  alSourcei(source, AL_BUFFER, static_cast<ALint>(buffer));
  const std::size_t allocated = Allocations() - before;
  // The source goes first, because OpenAL refuses to delete a buffer that a source still uses.
  alDeleteSources(1, &source);
  alDeleteBuffers(1, &buffer);
  return allocated;
}

TEST(Sound, AStartAllocatesNothingAfterTheFirstTime) {
  Recording recording;
  SoundSource& coin = Source(Load<SoundClip>("sounds/coin"));
  const auto play = [&] {
    coin.Play();
    recording.stage.Frames(1);
    coin.Stop();
    recording.stage.Frames(1);
  };
  // Lets whatever is created once and then reused come into being before anything is counted.
  for (int i = 0; i < 5; ++i) play();
  recording.stage.Frames(2);  // the last one fades out
  // The order matters: the probe allocates too, so it has to be finished before `before` is read.
  const std::size_t ofOpenAl = AllocationsOfOpenAl(), before = Allocations();
  recording.stage.Frames(2);
  const std::size_t idle = Allocations() - before;
  play();
  // Since `before`, two idle frames and the two frames of play() have passed, hence idle twice. If
  // two idle frames made 4 allocations and OpenAL 6, the sum would have to be 4 + 4 + 6 = 14.
  EXPECT_EQ(Allocations() - before, idle * 2 + ofOpenAl);
}

}  // namespace
}  // namespace play
