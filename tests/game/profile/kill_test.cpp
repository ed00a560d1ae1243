/*
 * Forks a child that plays and saves without pause, kills it after a random wait, and starts the
 * game again in the parent on the files the child left behind. The child sends a number through a
 * pipe once the save that holds it has finished, so the last number read is the least that the
 * files must give back. The first test follows coins through the profile alone. The second raises
 * a count in the preferences together with the coins and demands that both agree after each kill.
 */
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <thread>

#include "dev/stories/belongings.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "game/profile/save_together.h"
#include "tests/game/profile/player.h"

namespace play {
namespace {

/// Plays on in a process of its own, and reports each finished save through the pipe.
[[noreturn]] void PlayAndSave(int output) {
  PlayerInfo& player = PlayerInfo::Instance();
  for (;;) {
    player.Add(Currency::Coins, 1);
    player.Save();
    const int coins = player.amountOfCoins();
    if (write(output, &coins, sizeof coins) != sizeof coins) _exit(1);
  }
}

TEST(Kill, AtAnyMomentLosesNoFinishedSave) {
  PlayerStage stage;
  SetLogQuiet(true);
  SetBalance(Currency::Coins, 100'000);
  stage.player().Save();
  int saved = 100'000;
  Random chance(3);
  for (int round = 0; round < 200; ++round) {
    stage.RestartGame();
    int pipes[2];
    ASSERT_EQ(pipe2(pipes, O_CLOEXEC), 0);
    const pid_t child = fork();
    if (child == 0) PlayAndSave(pipes[1]);
    // The parent gives up its copy of the write end, or the reading loop below would wait forever
    // instead of ending with the child.
    close(pipes[1]);
    std::this_thread::sleep_for(std::chrono::microseconds(chance.Below(6000)));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    for (int coins; read(pipes[0], &coins, sizeof coins) == sizeof coins;) saved = coins;
    close(pipes[0]);

    const int found = stage.RestartGame().amountOfCoins();
    ASSERT_GE(found, saved) << "in round " << round;
    ASSERT_LE(found, saved + 1) << "in round " << round;  // the interrupted save may already have been complete
    saved = found;
  }
}

constexpr Preference claims{"claims"};

[[noreturn]] void ClaimAndPay(int output) {
  preferences->Open();
  PlayerInfo& player = PlayerInfo::Instance();
  for (;;) {
    claims.Add(1);
    player.Add(Currency::Coins, 1);
    // The claim is copied when SaveTogether is called, so the number reported belongs to this turn
    // of the loop.
    SaveTogether([output, claim = claims()] {
      if (write(output, &claim, sizeof claim) != sizeof claim) _exit(1);
    });
    frame->end();
  }
}

TEST(Kill, BetweenTheTwoFilesPaysNeitherTwiceNorLess) {
  PlayerStage stage;
  SetLogQuiet(true);
  const int coins = stage.player().amountOfCoins();
  Random chance(3);
  for (int round = 0; round < 40; ++round) {
    stage.RestartGame();  // without the preferences' worker: a child process wouldn't inherit it
    int pipes[2];
    ASSERT_EQ(pipe2(pipes, O_CLOEXEC), 0);
    const pid_t child = fork();
    if (child == 0) ClaimAndPay(pipes[1]);
    close(pipes[1]);
    int finished = 0;
    // Waits for the first finished pair, so the kill can't come before the child has opened its
    // preferences.
    ASSERT_EQ(read(pipes[0], &finished, sizeof finished), static_cast<ssize_t>(sizeof finished));
    std::this_thread::sleep_for(std::chrono::microseconds(chance.Below(6000)));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    for (int claim; read(pipes[0], &claim, sizeof claim) == sizeof claim;) finished = claim;
    close(pipes[0]);

    const int paid = stage.RestartGame(true).amountOfCoins() - coins;
    ASSERT_EQ(claims(), paid) << "in round " << round;
    ASSERT_GE(paid, finished) << "in round " << round;
  }
}

}  // namespace
}  // namespace play
