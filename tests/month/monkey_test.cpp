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
#include "tests/month/simulated_player.h"
#include "tests/support/environment.h"

namespace play {
namespace {

struct Trouble {
  const char* name;
  const char* commands;     // the early commands of a story
  const char* mishap = "";  // what happens to about half of all requests
};

constexpr Trouble troubles[] = {{"Untroubled", ""},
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

std::string DisturbedRequests(const Trouble& trouble, Random& chance) {
  std::string story;
  for (const char* request : GameSession::requests)
    if (*trouble.mishap && chance.Below(2) == 0) story += Format("; server next {0} {1}", request, trouble.mishap);
  return story;
}

void CauseMishap(GameSession& session, const Trouble& trouble) {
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
  session.Play(session.chance.OneOf(mishaps));
  if (*trouble.mishap && session.chance.Below(5) == 0)
    session.Play("wait 0" + DisturbedRequests(trouble, session.chance));
}

/// Gives the run something that its result has to show: a chest, the day's word, a best score, coins or a new level.
void AddReward(GameSession& session) {
  PlayerInfo& player = PlayerInfo::Instance();
  if (!Game::Instance()->IsInRunningMode()) return;
  switch (session.chance.Below(8)) {
    case 0: return player.owedWordChests.raw().push_back(1);
    case 1: return session.Play(Format("score {0}", player.highestScore() + 1));
    case 2: return player.AddExp(static_cast<int>(LevelExpManager::GetNeededExp(player.amountOfLevel())));
    case 3: return session.Play("coins 150");
    case 4:
    case 5: return session.Play("pickup Chest");
  }
}

/// Taps at random, but rather on targets that were tapped less often, so that the monkey gets around. Often the next
/// tap follows at once. A `runner` soon leaves the menu for a run, and so spends its time with pauses, revive offers,
/// results and whatever follows them.
void TapAtRandom(GameSession& session, const Trouble& trouble, bool runner) {
  std::map<std::string, int> taps;
  for (int i = 0; i < 250; ++i) {
    if (runner && session.Front() == "FrontUI" && session.chance.Below(3) != 0) session.Tap("FrontUI/goBtn");
    if (runner && session.IsRunning()) AddReward(session);
    std::vector<GameSession::Target> targets = session.Targets();
    std::erase_if(targets, EndsTheGame);
    if (targets.empty() || session.chance.Below(7) == 0) {
      CauseMishap(session, trouble);
    } else {
      const GameSession::Target &one = session.chance.OneOf(targets), &other = session.chance.OneOf(targets);
      const GameSession::Target& target = taps[one.name] <= taps[other.name] ? one : other;
      ++taps[target.name];
      if (session.chance.Below(2) == 0) session.Tap(target);
      else session.TapTwice(target);
    }
    session.Frames(session.chance.Below(3) * session.chance.Below(40));
    if (session.IsRunning()) session.Seconds(3);
  }
}

/// Whatever the monkey has left behind, the next run has to be settled and paid.
void RunOnceMore(GameSession& session) {
  SimulatedPlayer bot(session);
  bot.skill = 3;
  bot.Run();
  const PlayerInfo& player = PlayerInfo::Instance();
  const GameStats& run = GameStats::Instance();
  if (bot.secondsRun == 0 || !run.settled) session.ReportFault("the run has had no result");
  if (player.unclaimedCoins() != 0 || run.chestPickups() != 0) session.ReportFault("the run hasn't been paid");
  if (clock.timeScale != 1) session.ReportFault("time doesn't run as usual");
}

class Monkey : public testing::TestWithParam<Trouble> {};

TEST_P(Monkey, CausesNoErrorAndLeavesAWayToTheMenu) {
  const Trouble& trouble = GetParam();
  for (int seed = 1; seed <= EnvironmentNumber("MONKEYS", 1); ++seed) {
    const std::filesystem::path folder = GameSession::FreshFolder(Format("{0}{1}", trouble.name, seed));
    Random chance(seed * 131 + *trouble.name);
    for (int start = 0; start < 3; ++start) {
      const auto play = [&](GameSession& session) {
        if (start == 0) session.Play(players[(seed - 1) % std::size(players)]);
        TapAtRandom(session, trouble, start == 2);
        if (start == 0) session.Kill();
        SimulatedPlayer(session).Explore(SimulatedPlayer::Mood::Hurried);
        RunOnceMore(session);
        session.Quit();
      };
      GameSession::Run({.folder = folder,
                        .time = {DateTime(2030, 1, 2) + Duration::Hours(chance.Below(28 * 24)),
                                 Duration::Hours(chance.Below(24) - 11)},
                        .seed = static_cast<std::uint64_t>(chance.Below(1'000'000)),
                        .conditions = trouble.commands + DisturbedRequests(trouble, chance),
                        .pays = true},
                       play);
    }
    GameSession::FailOnFaults(folder);
  }
}

INSTANTIATE_TEST_SUITE_P(Troubles, Monkey, testing::ValuesIn(troubles),
                         [](const auto& each) { return each.param.name; });

}  // namespace
}  // namespace play
