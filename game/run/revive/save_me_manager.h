#pragma once

#include "engine/core/global.h"
#include "game/data/prop_type.h"

namespace play {

/// The price of a revive in keys. It doubles with each revive that the player pays with keys during a run.
class SaveMeManager {
 public:
  static int GetNumberOfKeysToSaveMe();  // the price of the next revive; a bond between runners lowers it
  static int numberOfUsedKeysInCurrentRun() { return revives->price; }  // the price without the bond
  static int numberOfViewInCurrentRun() { return revives->videos; }     // how many revives were paid with a video
  static void IncrementNumberOfUsedKeys();                              // doubles the price
  static void CountVideo() { ++revives->videos; }
  static void ResetSaveMeForNewRun();

  static inline Global<bool> IS_PURCHASE_RUNNING_INGAME;  // a revive offer is open, and the run's clocks are stopped
  static inline Global<PropType> propType;                // the power-up that comes with a revive for a video

 private:
  struct Revives {
    int price = 2;   // of the next revive, in keys
    int videos = 0;  // revives that were paid with a video
  };
  static inline Global<Revives> revives;
};

}  // namespace play
