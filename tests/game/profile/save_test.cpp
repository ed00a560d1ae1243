/*
 * Saves the profile, then ages, damages or removes its files and starts the game again to see what
 * comes back. A save goes into two numbered files at once, and the next save takes the other pair,
 * so an older copy remains to fall back on. Each file holds the length of its digest, a SHA-1
 * digest over the secret and the payload, the payload's length, and the payload from byte 28 on.
 * Tests that change bytes in place break the digest and make the file unreadable, while those that
 * save a changed payload again give it a valid digest and so reach the readers of the single
 * values.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "dev/stories/belongings.h"
#include "engine/content/settings.h"
#include "engine/core/hash.h"
#include "engine/core/random.h"
#include "game/profile/file_util.h"
#include "tests/game/profile/player.h"
#include "tests/support/logged_errors.h"

namespace play {
namespace {

std::string Bytes(std::string_view name) {
  // The type needs its namespace here, because the plain name means this function. A file that
  // can't be read gives an empty string.
  const std::optional<play::Bytes> bytes = files->ReadBytes(name);
  return bytes ? std::string(reinterpret_cast<const char*>(bytes->data()), bytes->size()) : std::string();
}
// Changes the content but keeps the time of writing, so that a damaged file doesn't also look
// newer. The time is read before writing, and the file must already exist.
void Put(const std::string& name, const std::string& bytes) {
  const DateTime time = *files->WriteTime(name);
  std::ofstream(files->Resolve(name), std::ios::binary) << bytes;
  files->SetWriteTime(name, time);
}

TEST(Save, ANewPlayerBeginsWithWhatTheGameGives) {
  PlayerStage stage;
  const PlayerInfo& player = stage.player();
  EXPECT_EQ(player.amountOfCoins(), 3000);
  EXPECT_EQ(player.amountOfKeys(), 10);
  EXPECT_EQ(player.amountOfLevel(), 1);
  EXPECT_EQ(player.GetUpgradeAmount(PropType::helmet), 3);
  EXPECT_EQ(player.currentHelmet(), HelmType::normal);
  EXPECT_TRUE(player.onTryingHelmet());
  EXPECT_FALSE(player.dirty);
  // Starting the game writes nothing by itself; files appear with the first save.
  EXPECT_TRUE(files->List().empty());
}

TEST(Save, KeepsEverythingOverARestart) {
  PlayerStage stage;
  PlayerInfo& player = stage.player();
  SetBalance(Currency::Coins, 12345);
  player.SetAmountOfLevel(35);
  player.InitCurrentTaskSet(2, 3, true);
  player.SetCurrentTaskProgress(1, 7);
  player.UnlockTheme(CharacterType::courier, 1);
  player.SetLastSelectedTheme(CharacterType::courier, 1);
  player.UnlockHelmet(HelmType::racer);
  player.currentHelmet.Set(HelmType::racer);
  player.AddWallWalkingTutorial("Mine");
  player.stats.Add(Stat::KeysCollected, 3);
  player.dailyTaskScore.Set({1000.75f, 20});
  player.AddPendingReward({.origin = CelebrationRewardOrigin::HelmetUnlock,
                           .rewardType = CelebrationRewardType::specialHelm,
                           .helmType = HelmType::racer,
                           .Uid = 7});
  player.IncreasePowerupTier(PropType::flypack);
  player.SaveIfDirty();

  PlayerInfo& again = stage.RestartGame();
  EXPECT_EQ(again.amountOfCoins(), 12345);
  // 30 is the top level, so the 35 set above comes back as 30.
  EXPECT_EQ(again.amountOfLevel(), 30);
  EXPECT_EQ(again.currentTaskSet(), 2);
  EXPECT_EQ(again.GetCurrentTaskProgress(1), 7);
  EXPECT_EQ(again.GetIndexForLastSelectedTheme(CharacterType::courier), 1);
  EXPECT_TRUE(again.IsThemeUnlockedForCharacter(CharacterType::courier, 1));
  EXPECT_EQ(again.currentHelmet(), HelmType::racer);
  EXPECT_EQ(again.wallWalkTutorialCount().at("Mine"), 1);
  EXPECT_EQ(again.stats[Stat::KeysCollected], 3);
  // The score is kept in whole points: 1000.75 comes back as 1000.
  EXPECT_EQ(again.dailyTaskScore(), (Scores{1000, 20}));
  ASSERT_EQ(again.pendingRewards().size(), 1u);
  EXPECT_EQ(again.pendingRewards()[0].helmType, HelmType::racer);
  EXPECT_EQ(again.GetCurrentTier(PropType::flypack), 1);
  EXPECT_FALSE(again.dirty);
}

TEST(Save, WritesTheBytesThatOtherVersionsRead) {
  PlayerStage stage;
  stage.player().InitCurrentTaskSet(0, 3, true);
  stage.player().Save();
  const std::string file = Bytes("playerdata.0");
  // 0x14 is 20, the length of a SHA-1 digest, with the lowest byte first. Those 4 bytes, the
  // digest and 4 bytes for the payload's length make the 28 skipped below.
  EXPECT_EQ(file.substr(0, 4), std::string("\x14\0\0\0", 4));
  const std::string payload = file.substr(28);
  // Two ints take 8 bytes, then come the name after its length of 13, and the value after its
  // length of 1: 8 + 1 + 13 + 1 + 1 = 24. The size is passed because the text contains zero bytes.
  // The literal is split because the A would otherwise be read as part of the hex escape before
  // it.
  EXPECT_EQ(payload.substr(0, 24), std::string("\1\0\0\0\x6F\0\0\0\x0D"
                                               "AmountOfDaibi\1"
                                               "0",
                                               24));
  EXPECT_EQ(Bytes("playerdata.1"), file);
}

TEST(Save, WritesAtMostOnceASecondAndNotInTheFirstThree) {
  PlayerStage stage;
  PlayerInfo& player = stage.player();
  // Plays at 60 frames a second and asks after each frame whether a save is due, as CheckSave
  // depends on being called regularly.
  const auto run = [&](double seconds) {
    for (int i = 0; i < static_cast<int>(seconds * 60); ++i) {
      stage.Frames();
      player.CheckSave();
    }
  };
  player.SaveIfImmediatelyDirty();
  run(2.9);
  EXPECT_TRUE(files->List().empty());
  run(2);
  // Each save writes two files, so two of them mean that one save has gone through, and the next
  // one adds the other pair.
  EXPECT_EQ(files->List().size(), 2u);
  SetBalance(Currency::Coins, 1);
  SetBalance(Currency::Coins, 2);
  run(5);
  EXPECT_EQ(files->List().size(), 4u);
}

TEST(Save, TurnsThroughItsSlotsAndSurvivesAClockSetBack) {
  PlayerStage stage;
  std::vector<int> newest;
  for (int i = 0; i < 4; ++i) {
    // From here on the saves are made at an earlier date than the two before, and must still count
    // as the newer ones.
    if (i == 2) clock.SetUtc(clock.utc() - Duration::Days(400));
    SetBalance(Currency::Coins, 100 + i);
    stage.player().Save();
    newest.push_back(FileUtil::GetMostRecentSlot("playerdata", false));
  }
  // Slots 0 and 1 form one pair, 2 and 3 the other, so the saves take turns and the last one
  // always survives the writing of the next.
  EXPECT_EQ(newest, (std::vector<int>{1, 3, 0, 2}));
  EXPECT_EQ(stage.RestartGame().amountOfCoins(), 103);
}

TEST(Save, TheNumberOfTheSaveDecidesWhichIsNewerNotTheTimesOfItsFiles) {
  PlayerStage stage;
  for (const int coins : {111, 222}) {
    SetBalance(Currency::Coins, coins);
    stage.player().Save();
  }
  for (const std::string name : {"playerdata.2", "playerdata.3"}) files->SetWriteTime(name, DateTime(2020, 1, 1));
  EXPECT_EQ(stage.RestartGame().amountOfCoins(), 222) << "the folder was copied without its files' times";

  // An older version of the game writes no save number, so the times of the files decide.
  const std::string payload = *FileUtil::TryLoadFile("playerdata.0", Setting("saveSecret"));
  // Lays out the old format by hand, with a valid digest. It repeats the payload of playerdata.0,
  // so a balance of 111 shows that this file was chosen and 222 that it wasn't.
  BinaryWriter old;
  old.WriteInt(20);
  old.WriteBytes(Sha1(Setting("saveSecret") + payload));
  old.WriteInt(static_cast<int>(payload.size()));
  old.WriteBytes(payload);
  files->Write("playerdata.4", old.bytes());
  EXPECT_EQ(stage.RestartGame().amountOfCoins(), 111);
  // Now older than the 2020 given to the newest numbered save, so that one wins again.
  files->SetWriteTime("playerdata.4", DateTime(2019, 1, 1));
  EXPECT_EQ(stage.RestartGame().amountOfCoins(), 222);
}

TEST(Save, FallsBackOnAnAlternatePathAndOnFilesWithoutASlot) {
  PlayerStage stage;
  BinaryWriter writer;
  FileUtil::WriteStringStringDictionary(writer, {{"town", "Harbour"}});
  FileUtil::Save({"main", 0, 2}, writer.bytes(), "secret", FileUtil::SaveTarget{"spare", 0, 2});
  FileUtil::Save({"main"}, "plain", "secret");
  // Four bytes can't hold the header, so this file is unreadable and the loader has to look
  // elsewhere.
  files->Write("main.0", "torn");

  const std::string payload = FileUtil::Load("main", "secret", "spare");
  BinaryReader reader(payload);
  EXPECT_EQ(FileUtil::ReadStringStringDictionary(reader).at("town"), "Harbour");
  // The copy under the other path normally comes before the file without a slot. With false as the
  // last argument, the file without a slot is taken even though the other copy can be read.
  EXPECT_EQ(FileUtil::Load("main", "secret", "spare", false), "plain");
  files->Delete("spare.0");
  EXPECT_EQ(FileUtil::Load("main", "secret", "spare"), "plain");
}

TEST(Save, OneBadTextCostsOneValue) {
  ExpectError("AmountOfKeys can't be read");
  ExpectError("TopRunData can't be read");
  PlayerStage stage;
  SetBalance(Currency::Coins, 777);
  SetBalance(Currency::Keys, 25);
  stage.player().InitCurrentTaskSet(1, 3, true);
  stage.player().SetCurrentTaskProgress(0, 4);
  stage.player().Save();
  std::string payload = Bytes("playerdata.1").substr(28);
  // Replacements must be as long as what they replace, because the length in front of each text
  // stays the same. A different length would shift all that follows and spoil more than one value.
  const auto replace = [&](std::string_view from, std::string_view to) {
    const std::size_t at = payload.find(from);
    ASSERT_NE(at, std::string::npos) << from;
    payload.replace(at, from.size(), to);
  };
  replace("CurrentMissionSetProgress\x05"
          "4,0,0",
          "CurrentMissionSetProgress\x05"
          "4,x,0");
  replace("AmountOfKeys\x02"
          "25",
          "AmountOfKeys\x02"
          "zz");
  replace("{\"playerName\"", "{!playerName\"");
  // Saving computes a new digest, so the file passes as intact and the bad texts reach the values
  // that have to read them.
  FileUtil::Save({"playerdata", 0, 5}, payload, Setting("saveSecret"));
  const PlayerInfo& again = stage.RestartGame();
  EXPECT_EQ(again.amountOfCoins(), 777);
  EXPECT_EQ(again.amountOfKeys(), 10);
  EXPECT_EQ(again.currentTaskSet(), 1);
  // One bad number costs the whole list, so the 4 is gone too, but the mission set next to it
  // stays.
  EXPECT_EQ(again.GetCurrentTaskProgress(0), 0);
  EXPECT_TRUE(again.HasTaskProgress());
  EXPECT_TRUE(stage.Logged("the saved value of CurrentMissionSetProgress can't be read"));
}

TEST(Save, AMapLosesOnlyThePairThatCantBeRead) {
  PlayerStage stage;
  auto& outfits = stage.player().lastSelectedThemes;
  // An unknown name is passed over without an error, while a number that can't be read is logged.
  // In both cases the call succeeds and the pairs around it are kept.
  ASSERT_TRUE(outfits.FromText("courier,2,nobody,1,diver,1"));
  EXPECT_EQ(stage.Errors(), 0) << "A later version may know this runner.";
  ASSERT_TRUE(outfits.FromText("courier,2,baker,x,diver,1"));
  EXPECT_EQ(outfits.ToText(), "courier,2,diver,1");
  EXPECT_TRUE(stage.Logged("Source string could not parse int"));
}

TEST(Save, DamagedCopiesGiveWayToOlderOnesAndAreNeverWrittenOver) {
  ExpectError("The saved profile can't be read");
  PlayerStage stage;
  SetBalance(Currency::Coins, 111);
  stage.player().Save();
  SetBalance(Currency::Coins, 222);
  stage.player().Save();
  // Byte 60 lies in the payload, so the digest no longer fits. Both copies of the second save are
  // hit, which leaves the first save with its 111 coins.
  for (const std::string newer : {"playerdata.3", "playerdata.2"}) Put(newer, Bytes(newer).replace(60, 1, "#"));
  EXPECT_EQ(stage.RestartGame().amountOfCoins(), 111);

  // Cut to 100 bytes, the files are shorter than their stored length claims. With no readable copy
  // left, the player starts anew with 3000 coins.
  for (const std::string older : {"playerdata.0", "playerdata.1"}) Put(older, Bytes(older).substr(0, 100));
  EXPECT_EQ(stage.RestartGame().amountOfCoins(), 3000);
  // All four damaged files have been put aside in a folder of their own, where later saves don't
  // reach them.
  EXPECT_EQ(files->List("damaged").size(), 4u);
}

// Overwrites a few random bytes and, in every third round, also cuts the text to a random shorter
// length, which may be 0. The text must not be empty, since an index is drawn from its size.
void Damage(std::string& bytes, Random& chance, int round) {
  const auto randomIndex = [&] { return static_cast<std::size_t>(chance.Below(static_cast<int>(bytes.size()))); };
  for (int i = chance.From(1).UpTo(4); i > 0; --i) bytes[randomIndex()] = static_cast<char>(chance.Below(256));
  if (round % 3 == 0) bytes.resize(randomIndex());
}

/// Damages the file at random. The game must neither crash nor allocate memory for a length that isn't true.
TEST(Save, SurvivesAnyDamage) {
  PlayerStage stage;
  SetBalance(Currency::Coins, 5);
  stage.player().Save();
  const std::string original = Bytes("playerdata.0");
  const auto read = [] { return FileUtil::TryLoadFile("playerdata.0", Setting("saveSecret")); };
  // Makes sure that the untouched file can be read, or the loop would pass on refusals that have
  // nothing to do with the damage.
  ASSERT_TRUE(read());
  Random chance(7);
  for (int round = 0; round < 2000; ++round) {
    std::string damaged = original;
    Damage(damaged, chance, round);
    // Bytes 24 to 27 hold the payload's length. These four make it 2,147,483,647, the largest int,
    // which a reader must compare with the file's real size before it allocates. The size check
    // makes sure that the bytes are there to replace.
    if (round % 5 == 0 && damaged.size() > 30) damaged.replace(24, 4, "\xFF\xFF\xFF\x7F");
    Put("playerdata.0", damaged);
    ASSERT_EQ(read().has_value(), damaged == original)
        << "round " << round;  // the damage may write the same byte again
  }
}

/// Damages the data, but gives it a valid digest, as a faulty version of the game might.
TEST(Save, MakesTheBestOfWhateverItReads) {
  ExpectError("can't be read");
  PlayerStage stage;
  stage.player().InitCurrentTaskSet(2, 3, true);
  stage.player().UnlockTheme(CharacterType::courier, 1);
  stage.player().AddPendingReward(
      {.origin = CelebrationRewardOrigin::NewHighScore, .rewardType = CelebrationRewardType::highscore, .Uid = 7});
  stage.player().Save();
  const std::string original = Bytes("playerdata.0").substr(28);
  Random chance(8);
  for (int round = 0; round < 100; ++round) {
    std::string damaged = original;
    Damage(damaged, chance, round);
    FileUtil::Save({"playerdata", 0, 5}, damaged, Setting("saveSecret"));
    PlayerInfo& player = stage.player();
    player.Load();
    player.GetAllAchievementAward();
    player.multiplier();
    // The three missions of a set are looked up by index, so the list must be filled up to three
    // whatever the file said.
    EXPECT_GE(player.taskRewardPayedOut().size(), 3u);
  }
  stage.player().Save();
  EXPECT_FALSE(stage.player().dirty);
}

TEST(Save, KeepsWhatALargerTableKnew) {
  PlayerStage stage;
  // 0x10000 marks a runner as owned and the 5 are tokens, in an entry beyond the end of the
  // characters table.
  stage.player().collectedCharacterTokens.raw().push_back(0x10005);
  stage.player().currentCharacter.Set(static_cast<int>(Characters::characterData().size()));
  stage.player().Save();
  // The longer list is loaded and written once more before it is checked, since an entry dropped
  // on loading would be lost for good with the next save.
  stage.RestartGame().Save();
  EXPECT_EQ(stage.RestartGame().collectedCharacterTokens().back(), 0x10005);
  EXPECT_EQ(stage.player().currentCharacter(), 0) << "nobody can run as somebody who isn't there";
}

TEST(Save, ARunnerWhoWasBoughtForLessThanTheCurrentPriceStays) {
  PlayerStage stage;
  constexpr auto type = static_cast<std::size_t>(CharacterType::weatherman);
  constexpr int formerPrice = 4'000, owned = 0x10000;
  ASSERT_GT(Characters::characterData().at(CharacterType::weatherman).Price, formerPrice);
  // The entry is 65,536 + 4,001 = 69,537. The 4,001 tokens alone are fewer than the present price,
  // so the owned bit has to decide, not a comparison with the price.
  stage.player().collectedCharacterTokens.raw().at(type) = owned + formerPrice + 1;  // as the purchase has stored it
  stage.player().Save();
  EXPECT_TRUE(stage.RestartGame().IsUnlockCharacterType(CharacterType::weatherman));
}

}  // namespace
}  // namespace play
