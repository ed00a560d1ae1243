#pragma once

#include <vector>

#include "game/progression/chests/chests_data.h"

namespace play {

/// The word whose letters are collected on the track, anew each day.
struct DailyWordsData {
  static DailyWordsData& Instance();

  struct Reward {
    ChestType reward = ChestType::Normal;
    int num = 0;  // of chests
  };
  bool HasLetterLeft() const { return false; }  // to collect today
  bool isDailyWordComplete() const { return !HasLetterLeft(); }
  std::vector<Reward> WordsReward;  // for each further day in a row
  int current_dayRewardID = 0;      // how many days there were
  bool GameOverGetChest = false;    // the run has completed the word
};

}  // namespace play
