#pragma once

#include "engine/core/date_time.h"
#include "engine/core/event.h"
#include "engine/core/global.h"
#include "game/data/helm_type.h"

namespace play {

/// Which boards the player owns, is offered and rides. Each call reads the profile, the table of boards and the season.
struct HelmetManager {
  static bool isHelmetUnlocked(HelmType type);  // the player owns the board
  static bool isHelmActive(HelmType type);      // the board is on offer now

  // When the boards of a season are on offer, in local time. It is the same time for all boards.
  static DateTime HelmtStartAvailabilityDate(HelmType type);
  static DateTime HelmetExpirationDate(HelmType type);
  static Duration HelmetExpirationTimespan(HelmType type);  // negative when that time is over
  static DateTime DefaultExpirationDateForHelmet(HelmType type);

  static HelmType TrialBoard();               // the board that can be tried out this week
  static HelmType CurrentlyEquippedHelmet();  // the board that a run uses: today's trial board or the selected one
  static bool Wedn();                         // there is a trial board today, and the player uses it

  // ---- the board screen
  static HelmType CurrentlyDisplayedHelmet() { return *currentlyDisplayedHelmet_; }
  static void ChangedDisplayedHelmet(HelmType type) { *currentlyDisplayedHelmet_ = type; }  // raises no event
  static void SelectHelmet();  // called when the player has chosen the displayed board
  static inline Global<Event<>> OnDisplayedHelmetChange;

 private:
  static inline Global<HelmType> currentlyDisplayedHelmet_;
};

}  // namespace play
