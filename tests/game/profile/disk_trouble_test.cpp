// These tests check what a player finds after the disk has refused something, the game was killed, or both.
#include <gtest/gtest.h>

#include <cerrno>
#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

#include "dev/stories/belongings.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/weak_callback.h"
#include "engine/device/disk.h"
#include "engine/device/system_info.h"
#include "game/profile/save_together.h"
#include "game/run/game_stats.h"
#include "game/shop/purchases/billing.h"
#include "tests/game/profile/on_disk.h"
#include "tests/game/profile/player.h"
#include "tests/support/logged_errors.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

// Counts the claims in the preferences. Each claim also adds one event token to the profile, which
// is another file, so equal numbers show that the two were saved in step.
constexpr Preference claims{"claims"};

// Reading and listing leave the disk as it is. Every other call counts as a change, and only
// changes are numbered, failed or recorded in these tests.
bool Changes(DiskCall call) { return call != DiskCall::Read && call != DiskCall::List; }

/// Now and then claims a reward: notes the claim in the preferences, and adds the goods to the profile. Only some
/// claims call SaveTogether(). In between, it changes other values that have to be saved.
struct Earner : RefTarget {
  explicit Earner(unsigned seed) : chance(seed) { frame->animation.Add(this, &Earner::Act); }
  void Act() {
    PlayerInfo& player = PlayerInfo::Instance();
    // Five of the sixty values lead to a claim, about five claims a second. With 0 and 1, another
    // value changes just before it, and only 2 asks for a common save.
    const int what = chance.Below(60);
    if (what == 0) preferences->Write("volume", chance.Below(100));
    if (what == 1) SetBalance(Currency::Coins, chance.Below(100));
    if (what > 4) return;
    claims.Add(1);
    SetBalance(Currency::EventTokens, player.amountOfDaibi() + 1);
    // Captures the count of this moment, because more claims may follow before the save is done.
    // The weak callback is dropped if the earner is gone by then.
    if (what == 2) SaveTogether(WeakCallback(this, [this, claim = claims()] { acknowledged = claim; }));
  }
  Random chance;
  // The highest claim that was confirmed as saved. A kill must not take it back.
  int acknowledged = 0;
};

/// From call `from` on, `length` calls of the disk fail with `error`. At call `kill` the game is killed.
struct Trouble {
  // Calls are counted from 1, so a `kill` of 0 means that no kill happens.
  int from = 0, length = 0, error = 0, kill = 0;
  int calls = 0;
  bool killed = false;

  int operator()(DiskCall call) {
    if (!Changes(call)) return 0;
    ++calls;
    killed = killed || calls == kill;
    if (killed) return EIO;  // after the kill, nothing reaches the disk any more
    // With `from` 5 and `length` 3, the calls 5, 6 and 7 fail, and call 8 works again.
    return calls >= from && calls < from + length ? error : 0;
  }
};

// Each round goes on with what the previous one left on the disk, so damage from one kill would
// also show up later. The seeds are fixed, which makes a failing round repeatable.
TEST(DiskTrouble, NeitherLosesNorDoublesARewardWhereverAKillComes) {
  SetLogQuiet(true);
  PlayerStage stage;
  Random chance(5);
  int kills = 0;
  for (int from = 1; from <= 120; ++from) {
    stage.RestartGame(true);
    const int before = claims();
    ASSERT_EQ(stage.player().amountOfDaibi(), before);
    // Every third round fails a single call, the others up to 29 in a row. A length of 0 is
    // possible too and leaves only the kill.
    Trouble trouble{from, from % 3 == 0 ? 1 : chance.Below(30), from % 2 == 0 ? ENOSPC : EACCES};
    // The kill comes up to 39 calls after the first failure, so it can hit the failures
    // themselves, the new attempts or the time after them.
    trouble.kill = from + chance.Below(40);
    InjectDiskFaults([&](DiskCall call, const std::string&) { return trouble(call); });
    int acknowledged = 0;
    {
      Earner earner(static_cast<unsigned>(from));
      for (int i = 0; i < 20 * 60 && !trouble.killed; ++i) stage.Frames();
      acknowledged = earner.acknowledged;
    }
    kills += trouble.killed;
    // The disk has to work again before the restart, which stands for starting the game anew after
    // the kill.
    InjectDiskFaults({});
    const int goods = stage.RestartGame(true).amountOfDaibi();
    // More goods than claims would be a doubled reward, and fewer a lost one.
    ASSERT_EQ(claims(), goods) << "in round " << from;
    ASSERT_GE(goods, std::max(before, acknowledged)) << "in round " << from;
  }
  // Makes sure that the kill was reached in most rounds. Otherwise, the checks above would prove
  // little.
  EXPECT_GT(kills, 100);
  AcceptErrors();
}

/// The player's folder just before a call of the disk, which is what a kill at this moment would leave.
struct Snapshot {
  std::map<std::string, std::string> files;
  // Tells whether the store had already been told that the purchase is complete. From then on, it
  // must not be missing from the save.
  bool paymentIsFinished = false;

  explicit Snapshot(const Stage& stage)
      : paymentIsFinished(std::ranges::count(stage.sdk.calls, std::string("finishPurchase p1")) > 0) {
    for (const auto& entry : std::filesystem::directory_iterator(stage.folder)) {
      std::stringstream bytes;
      bytes << std::ifstream(entry.path(), std::ios::binary).rdbuf();
      if (entry.is_regular_file()) files[entry.path().filename()] = bytes.str();
    }
  }
  void PutInto(const std::filesystem::path& folder) const {
    // Empties the folder first, so that files from another snapshot cannot mix with these.
    for (const auto& entry : std::filesystem::directory_iterator(folder)) std::filesystem::remove_all(entry);
    for (const auto& [name, bytes] : files) std::ofstream(folder / name, std::ios::binary) << bytes;
  }
};

/// Ends a run, collects its coins and the day's keys, and buys a pack for money. Returns the snapshots before each
/// change on the disk, and the last one.
std::vector<Snapshot> PlayAndPay() {
  std::vector<Snapshot> snapshots;
  RunScreens run;
  run.sdk.answers["buy"] = run.sdk.answers["hasRewardAd"] = true;
  systemInfo->network = true;
  preferences->Open();
  Billing::Init();
  PlayerInfo& player = run.player();
  player.tutorialStep.Set(6);
  SetBalance(Currency::Coins, 1000);
  SetBalance(Currency::Keys, 0);
  SetStock(PropType::helmet, 0);
  player.Save();
  // The snapshot is taken before the call goes through, and 0 lets the call succeed. The state
  // after the last call is therefore added separately at the end.
  InjectDiskFaults([&](DiskCall call, const std::string&) {
    if (Changes(call)) snapshots.emplace_back(run);
    return 0;
  });
  GameStats::Instance().coins.Set(150);
  run.Crash();
  EXPECT_EQ(run.Play("wait 1.1; tap SaveMePopup/closeBtn; wait active GameoverUI/noThanks within 12; wait 0.6"), "");
  EXPECT_EQ(run.Play("tap GameoverUI/noThanks; wait 1.2; tap GameoverUI/gemsBtn; wait 0.5"), "");
  run.sdk.Send("onReceiveReward", "0|20|custom");
  run.Seconds(2);
  EXPECT_TRUE(Billing::Buy({.billId = 38}));
  run.Frames(2);
  run.sdk.Send("onPurchase", "0|38|p1");
  run.Seconds(2);
  // The callback refers to local variables, so it has to be removed before this function returns.
  InjectDiskFaults({});
  snapshots.emplace_back(run);
  return snapshots;
}

TEST(DiskTrouble, WhatWasClaimedIsOwnedWhereverAKillComes) {
  const std::vector<Snapshot> snapshots = PlayAndPay();
  EXPECT_GT(snapshots.size(), 50u);
  PlayerStage stage;
  int coinsBefore = 1000;
  for (const Snapshot& snapshot : snapshots) {
    SCOPED_TRACE(&snapshot - snapshots.data());
    snapshot.PutInto(stage.folder);
    const PlayerInfo& player = stage.RestartGame(true);
    const bool hasPack = preferences->Has("OnePaymentResult_38");
    ASSERT_EQ(player.GetUpgradeAmount(PropType::helmet), hasPack ? 10 : 0);
    // The purchase may only be finished after the pack is recorded. In the other order, a kill in
    // between would lose what was paid for.
    ASSERT_TRUE(hasPack || !snapshot.paymentIsFinished);
    // The day's reward is three keys and the pack holds ten, so with both there are 13. The
    // preferences say what was claimed, and the profile must match.
    ASSERT_EQ(player.amountOfKeys(), 3 * preferences->ReadInt("GetGameOverDailyGem") + (hasPack ? 10 : 0));
    const int coins = player.amountOfCoins() - (hasPack ? 10'000 : 0);
    // The coins of the run arrive in one step, so no snapshot may hold an amount in between.
    ASSERT_TRUE(coins == 1000 || coins == 1300) << coins;
    ASSERT_GE(coins, coinsBefore) << "an older save";
    coinsBefore = coins;
  }
  EXPECT_EQ(coinsBefore, 1300);
  EXPECT_TRUE(preferences->Has("OnePaymentResult_38"));
}

TEST(DiskTrouble, EndsWithAllOnTheDisk) {
  SetLogQuiet(true);
  PlayerStage stage;
  for (int from = 1; from <= 40; ++from) {
    stage.RestartGame(true);
    Trouble trouble{from, 25, ENOSPC};
    InjectDiskFaults([&](DiskCall call, const std::string&) { return trouble(call); });
    {
      Earner earner(static_cast<unsigned>(from));
      stage.Seconds(10);
    }
    // Nothing new is earned in this time. What the failures held up has to reach the disk through
    // new attempts alone.
    stage.Seconds(40);
    // The last failing call is number from + 24, so at least one more was made after the disk had
    // recovered.
    ASSERT_GE(trouble.calls, from + 25) << "they are tried again";
    const int earned = claims();
    ASSERT_EQ(stage.RestartGame(true).amountOfDaibi(), earned) << "in round " << from;
    ASSERT_EQ(claims(), earned) << "in round " << from;
  }
  AcceptErrors();
}

TEST(DiskTrouble, IsReportedOnceAMinute) {
  PlayerStage stage;
  stage.RestartGame(true);
  // Static, so that the listener needs no capture and stays valid after the test. It is set back
  // to 0 in case the test runs again in the same process.
  static int reports;
  reports = 0;
  cannotSave->Add([] { ++reports; });
  InjectDiskFaults([](DiskCall call, const std::string&) { return call == DiskCall::Write ? ENOSPC : 0; });
  SetBalance(Currency::Coins, 1);
  SaveTogether();
  // After 50 seconds of failures there is one report, and after 70, past the minute, there are
  // two. Once the disk works, the number stays the same.
  stage.Seconds(50);
  EXPECT_EQ(reports, 1);
  stage.Seconds(20);
  EXPECT_EQ(reports, 2);
  InjectDiskFaults({});
  stage.Seconds(100);
  EXPECT_EQ(reports, 2);
  EXPECT_TRUE(stage.Logged("Error saving player info"));
}

TEST(DiskTrouble, WhatCantBeReadIsNeverWrittenOver) {
  PlayerStage stage;
  stage.RestartGame(true);
  for (const int coins : {111, 222}) {  // slots 0 and 1, then 2 and 3
    claims.Set(coins);
    SetBalance(Currency::Coins, coins);
    stage.player().Save();
  }
  const auto unreadable = [](std::vector<std::string> names, DiskCall what = DiskCall::Read) {
    return [=](DiskCall call, const std::string& path) {
      const bool named = std::ranges::any_of(names, [&](const std::string& name) { return path.ends_with(name); });
      // While something cannot be read, any change to the disk fails the test, since it could
      // replace data that is still good.
      EXPECT_FALSE(Changes(call)) << path;
      return call == what && named ? EACCES : 0;
    };
  };
  InjectDiskFaults(unreadable({"playerdata.3"}));
  EXPECT_NO_THROW(RequireReadableSaves()) << "the other copy is there";
  // Three cases: both copies of the newest save, the journal of the preferences, and the list of
  // files in the folder.
  for (const auto& trouble : {unreadable({"playerdata.3", "playerdata.2"}), unreadable({"preferences.journal"}),
                              unreadable({files->Resolve(".")}, DiskCall::List)}) {
    InjectDiskFaults(trouble);
    EXPECT_THROW(RequireReadableSaves(), DiskError);
    // Loading must fail here instead of falling back to the older slots, which still hold 111
    // coins.
    EXPECT_THROW(PlayerInfo().Load(), DiskError);
  }
  InjectDiskFaults(unreadable({"preferences"}));
  EXPECT_THROW(Preferences().Open(), DiskError);

  InjectDiskFaults({});
  EXPECT_EQ(stage.RestartGame(true).amountOfCoins(), 222);
  EXPECT_EQ(claims(), 222);
}

/// As in the real game, where no frame waits for the disk.
TEST(DiskTrouble, TheWorkerWritesBothFilesWhileTheGameRuns) {
  PlayerStage stage;
  stage.RestartGame(true);
  diskWorker->synchronous = false;
  Earner earner(3);
  for (int second = 1; second <= 8; ++second) {
    stage.Seconds(1);
    // Waits for the worker, so that the files are not read in the middle of a save.
    diskWorker->WaitUntilDone();
    const OnDisk found;
    // The files may lag behind the game, but they have to agree with each other.
    EXPECT_EQ(found.preferences.ReadInt("claims"), found.player.amountOfDaibi());
    // Without this, the test would also pass if nothing were written at all, since 0 equals 0.
    if (second > 4) EXPECT_GT(found.player.amountOfDaibi(), 0);
  }
}

}  // namespace
}  // namespace play
