// Monkeys are players who tap without a plan, while the server, the network or the SDK causes trouble. MONKEYS=N plays
// with N of them for each kind of trouble.
#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "game/profile/player_info.h"
#include "game/progression/levels/level_exp_manager.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/month/visitor.h"
#include "tests/support/from_outside.h"

namespace play {
namespace {

struct World {
  const char* name;
  const char* head;         // the early commands of a story
  const char* spoils = "";  // what happens to about half of all requests
};

constexpr World worlds[] = {{"Kind", ""},
                            {"LateServer", "", "late 12"},
                            {"GarbledServer", "", "garbled"},
                            {"SilentServer", "", "silent"},
                            {"NoServer", "server absent"},
                            {"NoNetwork", "network off"},
                            {"NoSdk", "sdk absent"}};

/// The seeds take them in turn: a rich player, one who is short of everything, and one in the middle of the
/// introduction.
constexpr const char* players[] = {
    ("introduced; profile AmountOfLevel 8; profile AmountOfCoins 90000; profile AmountOfKeys 300; "
     "profile AmountOfDaibi 5000"),
    "introduced; profile AmountOfLevel 8; profile AmountOfKeys 0", "profile TutorialStep 1"};

std::string SpoiledRequests(const World& world, Random& chance) {
  std::string story;
  for (const char* request : Sitting::requests)
    if (*world.spoils && chance.Below(2) == 0) story += Format("; server next {0} {1}", request, world.spoils);
  return story;
}

void Misbehave(Sitting& sitting, const World& world) {
  static constexpr const char* mishaps[] = {"back",
                                            "wait 4",
                                            "focus off; wait 0.1; focus on",
                                            "pause; wait 2; resume",
                                            "pause; clock +9h; resume",
                                            "clock +3d",
                                            "clock -30h",
                                            "swipe left",
                                            "swipe up",
                                            "sdk next video silent",
                                            "sdk next video closed",
                                            "sdk next video finished after 9",
                                            "sdk next full failed",
                                            "sdk next purchase finished after 5"};
  sitting.Play(sitting.chance.OneOf(mishaps));
  if (*world.spoils && sitting.chance.Below(5) == 0) sitting.Play("wait 0" + SpoiledRequests(world, sitting.chance));
}

/// Gives the run something that its result has to show: a chest, the day's word, a best score, coins or a new level.
void HaveLuck(Sitting& sitting) {
  PlayerInfo& player = PlayerInfo::Instance();
  if (!Game::Instance()->IsInRunningMode()) return;
  switch (sitting.chance.Below(8)) {
    case 0: return player.owedWordChests.quiet().push_back(1);
    case 1: return sitting.Play(Format("score {0}", player.highestScore() + 1));
    case 2: return player.GiveExp(static_cast<int>(LevelExpManager::GetNeededExp(player.amountOfLevel())));
    case 3: return sitting.Play("coins 150");
    case 4:
    case 5: return sitting.Play("pickup Chest");
  }
}

/// Taps at random, but rather on targets that were tapped less often, so that the monkey gets around. Often the next
/// tap follows at once. A `runner` soon leaves the menu for a run, and so spends its time with pauses, revive offers,
/// results and whatever follows them.
void Romp(Sitting& sitting, const World& world, bool runner) {
  std::map<std::string, int> taps;
  for (int i = 0; i < 250; ++i) {
    if (runner && sitting.Front() == "FrontUI" && sitting.chance.Below(3) != 0) sitting.Tap("FrontUI/goBtn");
    if (runner && sitting.IsRunning()) HaveLuck(sitting);
    std::vector<Sitting::Target> targets = sitting.Targets();
    std::erase_if(targets, EndsTheGame);
    if (targets.empty() || sitting.chance.Below(7) == 0) {
      Misbehave(sitting, world);
    } else {
      const Sitting::Target &one = sitting.chance.OneOf(targets), &other = sitting.chance.OneOf(targets);
      const Sitting::Target& target = taps[one.name] <= taps[other.name] ? one : other;
      ++taps[target.name];
      if (sitting.chance.Below(2) == 0) sitting.Tap(target);
      else sitting.TapTwice(target);
    }
    sitting.Frames(sitting.chance.Below(3) * sitting.chance.Below(40));
    if (sitting.IsRunning()) sitting.Seconds(3);
  }
}

/// Whatever the monkey has left behind, the next run has to be settled and paid.
void RunOnceMore(Sitting& sitting) {
  Visitor visitor(sitting);
  visitor.skill = 3;
  visitor.Run();
  const PlayerInfo& player = PlayerInfo::Instance();
  const GameStats& run = GameStats::Instance();
  if (visitor.secondsRun == 0 || !run.settled) sitting.Fault("the run has had no result");
  if (player.unclaimedCoins() != 0 || run.chestPickups() != 0) sitting.Fault("the run hasn't been paid");
  if (clock.timeScale != 1) sitting.Fault("time doesn't run as usual");
}

class Monkey : public testing::TestWithParam<World> {};

TEST_P(Monkey, CausesNoErrorAndLeavesAWayToTheMenu) {
  const World& world = GetParam();
  for (int seed = 1; seed <= FromOutside("MONKEYS", 1); ++seed) {
    const std::filesystem::path folder = Sitting::FreshFolder(Format("{0}{1}", world.name, seed));
    Random chance(seed * 131 + *world.name);
    for (int start = 0; start < 3; ++start)
      Sitting::Hold(
          {.folder = folder,
           .time = {DateTime(2030, 1, 2) + Span::Hours(chance.Below(28 * 24)), Span::Hours(chance.Below(24) - 11)},
           .seed = static_cast<std::uint64_t>(chance.Below(1'000'000)),
           .world = world.head + SpoiledRequests(world, chance),
           .pays = true},
          [&](Sitting& sitting) {
            if (start == 0) sitting.Play(players[(seed - 1) % std::size(players)]);
            Romp(sitting, world, start == 2);
            if (start == 0) sitting.Kill();
            Visitor(sitting).Stroll(Visitor::Mood::Hurried);
            RunOnceMore(sitting);
            sitting.Quit();
          });
    Sitting::Judge(folder);
  }
}

INSTANTIATE_TEST_SUITE_P(Worlds, Monkey, testing::ValuesIn(worlds), [](const auto& each) { return each.param.name; });

}  // namespace
}  // namespace play
