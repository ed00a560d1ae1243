#pragma once

#include "engine/core/global.h"
#include "game/data/prop_type.h"

namespace play {

/// What a revive costs in this run, in keys. Each one that is paid for doubles the price.
class SaveMeManager {
 public:
  static int GetNumberOfKeysToSaveMe();                                // the next one's price, which a bond lowers
  static int numberOfUsedKeysInCurrentRun() { return revives->keys; }  // without the bond
  static int numberOfViewInCurrentRun() { return revives->videos; }    // revives that a video has paid for
  static void IncrementNumberOfUsedKeys();
  static void CountVideo() { ++revives->videos; }
  static void ResetSaveMeForNewRun();

  static inline Global<bool> IS_PURCHASE_RUNNING_INGAME;  // an offer is open, and the run's clocks stand still
  static inline Global<PropType> propType;                // comes with a revive for a video, once the runner runs again

 private:
  struct Revives {
    int keys = 2;
    int videos = 0;
  };
  static inline Global<Revives> revives;
};

}  // namespace play
