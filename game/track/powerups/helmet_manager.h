#pragma once

#include "engine/core/date_time.h"
#include "engine/core/event.h"
#include "engine/core/global.h"
#include "game/data/helm_type.h"

namespace play {

/// Which boards the player owns, is offered and rides. All is read afresh from the profile, the table and the season.
struct HelmetManager {
  static bool isHelmetUnlocked(HelmType type);  // he owns it
  static bool isHelmActive(HelmType type);      // it is on offer now

  // The window in which the boards of a season are on offer, in local time; it is the same for all.
  static DateTime HelmtStartAvailabilityDate(HelmType type);
  static DateTime HelmetExpirationDate(HelmType type);
  static Span HelmetExpirationTimespan(HelmType type);  // negative when it has closed
  static DateTime DefaultExpirationDateForHelmet(HelmType type);

  static HelmType CurrentlyEquippedHelmet();  // that a run uses: the one to try out, else the selected one
  static bool Wedn();                         // the day brings a trial board, and the player rides it

  // ---- the board screen
  static HelmType CurrentlyDisplayedHelmet() { return *currentlyDisplayedHelmet_; }
  static void ChangedDisplayedHelmet(HelmType type) { *currentlyDisplayedHelmet_ = type; }
  static void SelectHelmet();  // the displayed one has been chosen
  static inline Global<Event<>> OnDisplayedHelmetChange;

 private:
  static inline Global<HelmType> currentlyDisplayedHelmet_;
};

}  // namespace play
