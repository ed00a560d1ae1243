#pragma once

#include <optional>

#include "engine/core/global.h"
#include "game/modes/worlds/special_mode.h"

namespace play {

/// What a run brings its player is his from the frame in which it ends, whatever becomes of the program and of the
/// screens that follow. While it only halts, that holds for its coins and chests.
struct RunSettlement {
  static void KeepSoFar();    // the run halts and may never go on; replaces what the last halt has kept
  static void Settle();       // it is over. Once for each run, however often it is called
  static void TellServers();  // of its score, when its result opens
  static void TellAgain();    // each frame: what no server has confirmed, as soon as there is a network
};

/// What the result shows of the last run. Before the first one it is empty.
struct RunResult {
  int score = 0, coins = 0;                // with all that was added
  int scoreBond = 0, coinBond = 0;         // by bonds between runners, percent
  bool isBest = false;                     // of all his runs; the first one is none
  std::optional<ModeProgress> modeBefore;  // the special mode's, until the way from there has been shown
  bool isShown = false;
};
inline Global<RunResult> runResult;

}  // namespace play
