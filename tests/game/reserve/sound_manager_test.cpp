/*
 * Drives the sound manager through its three jobs: handing out players for short sounds, starting
 * and stopping the loop that is currently chosen, and fading the music around it. Loops are put on
 * child objects of the manager. SetLoopState only chooses a loop; BackgroundSoundChange then
 * starts it with false and stops it with true, so the two are called in that order. Volumes and
 * clips change over time, which is why the tests wait before they look.
 */
#include "game/reserve/sound_manager.h"

#include <gtest/gtest.h>

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "game/reserve/chest_sounds.h"
#include "tests/support/stage.h"

namespace play {
namespace {

class SoundManagerTest : public testing::Test {
 protected:
  Stage stage;
  SoundManager& manager = MakeObject("sounds").Add<SoundManager>();

  static AudioClipInfo Of(const char* clip) {
    AudioClipInfo info;
    info.Clip = Load<SoundClip>(clip);
    return info;
  }
  template <class Loop> Loop& Put(const char* name) { return MakeObject(name, &manager.object()).Add<Loop>(); }
};

TEST_F(SoundManagerTest, PlayersKeepTheirClips) {
  SoundInfo* coin = manager.PlayAudioClip(Of("sounds/coin"));
  SoundInfo* jump = manager.PlayAudioClip(Of("sounds/jump"));
  EXPECT_NE(coin, jump);
  // A busy player isn't interrupted, so the same clip gets another one. After three seconds the
  // jump sound is over, and its old player is found again by its clip.
  EXPECT_NE(manager.PlayAudioClip(Of("sounds/coin")), coin);  // the first player is still busy
  stage.Seconds(3);
  EXPECT_EQ(manager.PlayAudioClip(Of("sounds/jump")), jump);
  // Info without a clip gets no player, so callers have to expect null.
  EXPECT_EQ(manager.PlayAudioClip({}), nullptr);
}

TEST_F(SoundManagerTest, JinglesLowerTheMusicAndLeaveItAsItWas) {
  IngameLoop& music = Put<IngameLoop>("music");
  Put<FlybackLoop>("flight");
  // Reads the volume afresh at each call, since it fades while the stage runs.
  const auto volume = [&] { return music.backgroundMusic().volume(); };
  manager.SetLoopState(LoopType::flypack);
  manager.BackgroundSoundChange(false);
  stage.Seconds(1.5);
  EXPECT_EQ(volume(), 0);
  stage.Seconds(5);
  // The music first falls silent under the jingle, then comes back at half its volume while the
  // loop goes on. Only stopping the loop restores the full 0.3.
  EXPECT_FLOAT_EQ(volume(), 0.15f);
  manager.BackgroundSoundChange(true);
  stage.Seconds(4);
  EXPECT_FLOAT_EQ(volume(), 0.3f);
}

TEST_F(SoundManagerTest, EachKindOfLoopIsTheOneThatPlays) {
  using enum LoopType;
  IngameLoop& music = Put<IngameLoop>("music");
  const std::pair<LoopType, OwnSound*> loops[] = {{chestshow, &Put<ChestShowSound>("show")},
                                                  {chestopen, &Put<ChestOpenSound>("open")},
                                                  {magnet, &Put<MagnetLoop>("magnet")},
                                                  {start, &Put<StartSound>("start")},
                                                  {unlock, &Put<UnlockSound>("unlock")}};
  for (const auto& [type, loop] : loops) {
    // These loops get a clip by hand, so that their sources have something to play.
    loop->source().clip = Load<SoundClip>("sounds/coin");
    manager.SetLoopState(type);
    // The flag means stop: false has to start the source, true has to silence it.
    for (const bool stop : {false, true}) {
      manager.BackgroundSoundChange(stop);
      EXPECT_EQ(loop->source().IsPlaying(), !stop) << ToString(type);
    }
  }

  Put<TopMenuLoop>("menu").topmenuLoop = Load<SoundClip>("sounds/menu");
  stage.Seconds(8);
  manager.SetLoopState(topmenu);
  // The top menu loop stays chosen, so the next call still starts it. It doesn't play on a source
  // of its own but puts its clip into the background music.
  manager.SetLoopState(none);  // changes nothing
  manager.BackgroundSoundChange(false);
  EXPECT_EQ(music.backgroundMusic().clip, Load<SoundClip>("sounds/menu"));
}

TEST_F(SoundManagerTest, AnotherClipWaitsForTheSilence) {
  IngameLoop& music = Put<IngameLoop>("music");
  music.Play();
  ReviveLoop& revive = Put<ReviveLoop>("revive");
  revive.Play();
  stage.Seconds(0.2);
  music.ChangeAudioClip(Load<SoundClip>("sounds/city"));
  // The second request replaces the first one while that is still waiting. At 0.2 seconds no clip
  // has been set yet; later it is "menu", and "city" is skipped.
  music.ChangeAudioClip(Load<SoundClip>("sounds/menu"));
  EXPECT_FALSE(music.backgroundMusic().clip);
  stage.Seconds(1.6);
  EXPECT_EQ(music.backgroundMusic().clip->name, "menu");
}

}  // namespace
}  // namespace play
